using System.Data.Common;
using Dapper;
using Npgsql;

namespace Grimtread.Server.Backend.Database;

/// <summary>A PostgreSQL database, held through a session-level advisory lock.</summary>
public sealed class PostgresEngine(string connectionString) : IDatabaseEngine
{
    /// <summary>
    /// Lets the database notice within about 20 seconds that the network to this connection is cut. Until then it keeps the session and its
    /// lock, by default for two hours. Settings that an older server doesn't have are skipped.
    /// </summary>
    private const string ShortenKeepalives = """
        SELECT set_config(name, value, false)
        FROM (VALUES ('tcp_keepalives_idle', '10'), ('tcp_keepalives_interval', '3'), ('tcp_keepalives_count', '3'),
            ('tcp_user_timeout', '20000')) AS wanted (name, value)
        JOIN pg_settings USING (name)
        """;

    private const long LockKey = 0x6772_696D_7472_6561;

    private readonly NpgsqlConnectionStringBuilder _settings = new(connectionString) { Pooling = false, MaxAutoPrepare = 64 };

    public string Description => $"{_settings.Database} on {_settings.Host}:{_settings.Port}";

    public DbConnection Connect()
    {
        var connection = new NpgsqlConnection(_settings.ToString());
        try
        {
            connection.Open();
            connection.Execute(ShortenKeepalives);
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
