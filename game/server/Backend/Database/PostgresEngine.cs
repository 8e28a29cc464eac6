using System.Data.Common;
using Dapper;
using Npgsql;

namespace Grimtread.Server.Backend.Database;

/// <summary>A PostgreSQL database, held through a session-level advisory lock.</summary>
public sealed class PostgresEngine(string connectionString) : IDatabaseEngine
{
    private const long LockKey = 0x6772_696D_7472_6561;

    private readonly NpgsqlConnectionStringBuilder _settings = new(connectionString) { Pooling = false, MaxAutoPrepare = 64 };

    public string Description => $"{_settings.Database} on {_settings.Host}:{_settings.Port}";

    public DbConnection Connect()
    {
        var connection = new NpgsqlConnection(_settings.ToString());
        try
        {
            connection.Open();
            return connection.ExecuteScalar<bool>("SELECT pg_try_advisory_lock(@LockKey)", new { LockKey })
                ? connection
                : throw new DatabaseException($"Another backend is using the database {Description}.");
        }
        catch
        {
            connection.Dispose();
            throw;
        }
    }

    public void Dispose()
    {
    }
}
