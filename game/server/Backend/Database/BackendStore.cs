using System.Data;
using System.Data.Common;
using System.Runtime.CompilerServices;
using Dapper;
using Vek.Core.Logging;
using Vek.Core.Time;

namespace Grimtread.Server.Backend.Database;

/// <summary>
/// The backend's persistent storage. Thread-safe. A method that writes has committed when it returns; one that fails throws a
/// <see cref="DatabaseException"/> and has changed nothing. The next call reconnects.
/// </summary>
public sealed partial class BackendStore : IDisposable
{
    private readonly Lock _lock = new();
    private readonly IDatabaseEngine _engine;
    private DbConnection? _connection;
    private bool _isDisposed;

    /// <summary>Connects, locks the database and creates its tables. Takes ownership of the engine.</summary>
    public BackendStore(IDatabaseEngine engine)
    {
        _engine = engine;
        try
        {
            Write(Schema.Ensure, "opening");
        }
        catch
        {
            Dispose();
            throw;
        }

        Log.Info("database :: opened " + engine.Description);
    }

    private static long Now => TimeInfo.GlobalTimestamp;

    /// <summary>Reserves a block of a counter that starts at 1, and returns the block's first number.</summary>
    public long ReserveNumbers(string counter, int count) => Write(db => Advance(db, counter, count) - count + 1);

    public void Dispose()
    {
        lock (_lock)
        {
            _isDisposed = true;
            Disconnect();
            _engine.Dispose();
        }
    }

    /// <summary>Whether the text has no NUL. PostgreSQL fails a statement with one, and every failure costs the connection.</summary>
    private static bool IsStorable(string clientText) => !clientText.Contains('\0');

    private static long Advance(DbConnection db, string counter, long count) => db.ExecuteScalar<long>(
        "INSERT INTO counters VALUES (@counter, @count) ON CONFLICT (name) DO UPDATE SET value = counters.value + @count RETURNING value",
        new { counter, count });

    private T Read<T>(Func<DbConnection, T> query, [CallerMemberName] string operation = "")
    {
        lock (_lock)
        {
            ObjectDisposedException.ThrowIf(_isDisposed, this);
            try
            {
                return QueryOrReconnect(query);
            }
            catch (Exception exception) when (exception is DbException or IOException or UnauthorizedAccessException or TimeoutException)
            {
                Disconnect();
                throw new DatabaseException($"database :: {operation} failed on {_engine.Description}: {exception.Message}", exception);
            }
        }
    }

    /// <summary>
    /// Runs a query, and retries it once on a new connection: one that broke while idle only fails in its next statement.
    /// </summary>
    private T QueryOrReconnect<T>(Func<DbConnection, T> query)
    {
        try
        {
            if (_connection != null)
                return query(_connection);
        }
        catch (DbException exception) when (_connection!.State != ConnectionState.Open)
        {
            Log.Warning($"database :: reconnecting to {_engine.Description}: {exception.Message}");
            Disconnect();
        }

        return query(_connection = _engine.Connect());
    }

    private T Write<T>(Func<DbConnection, T> change, [CallerMemberName] string operation = "") => Read(
        db =>
        {
            using var transaction = db.BeginTransaction();
            var result = change(db);
            transaction.Commit();
            return result;
        },
        operation);

    private void Write(Action<DbConnection> change, [CallerMemberName] string operation = "") => Write(
        db =>
        {
            change(db);
            return true;
        },
        operation);

    private void Disconnect()
    {
        _connection?.Dispose();
        _connection = null;
    }
}
