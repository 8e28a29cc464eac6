/*
 * Gives the process asynchronous access to a Redis cache. Each public operation is wrapped as a
 * function on the database and passed to Do, which queues it on a ConnectionKeeper and reports the
 * result through a TimedCallback. If the client is not started or not connected, the callback gets
 * the default value at once: null, or false for transactions. The lock serializes Start and
 * Dispose, while operations read the volatile connection field without it.
 */
using StackExchange.Redis;
using Vek.Core.Logging;
using Vek.Core.Threading;

namespace Vek.Cloud.Service.Cache;

/// <summary>The process's cache client. Inactive until started. Operations run sequentially on one thread.</summary>
public sealed class CacheServerEngine : ICacheServer, IDisposable
{
    private readonly Lock _lock = new();
    private volatile ConnectionKeeper<RedisConnection, Action<IDatabase?>>? _connection;

    public bool IsStarted => _connection != null;

    public bool IsConnected => _connection is { IsConnected: true };

    public void Start(CacheServerConfig config)
    {
        lock (_lock)
        {
            if (_connection != null)
            {
                Log.Info("cache :: already started, ignoring");
                return;
            }

            var server = $"{config.ConfigurationGate}:{config.Port}";
            _connection = new ConnectionKeeper<RedisConnection, Action<IDatabase?>>(
                "cache",
                server,
                connect: () => new RedisConnection(server, user: null, config.Password),
                work: (connection, operation) => operation(connection?.Database),
                onDisconnected: () => { });
            ApplicationExit.OnExit += Dispose;
        }
    }

    public void Set(string key, string value, int ttl) => Do(database => database.StringSet(key, value, Lifetime(ttl)), callback: null);

    public void Get(string key, Action<string?>? callback) => Do(database => (string?)database.StringGet(key), callback);

    public void Get(IReadOnlyList<string> keys, Action<IReadOnlyList<string?>?>? callback) =>
        Do(database => database.StringGet([.. keys.Select(key => (RedisKey)key)]).ToStringArray(), callback);

    /// <summary>
    /// Ignores the current value when creating the new one, but still retries if another writer
    /// changes the key between the read and the write.
    /// </summary>
    public void Transaction(string key, string value, int ttl, int attempts, Action<bool>? callback) =>
        Transaction(key, ttl, attempts, checker: null, _ => value, callback);

    public void Transaction(
        string key,
        int ttl,
        int attempts,
        CacheServerDelegate.ValueJsonCheck? checker,
        CacheServerDelegate.ValueJsonCreate creator,
        Action<bool>? callback) =>
        Do(database => Replace(database, key, ttl, attempts, checker, creator), callback);

    /// <summary>Completes the pending operations and disconnects. The client can be started again afterwards.</summary>
    public void Dispose()
    {
        IDisposable? keeper;
        lock (_lock)
        {
            keeper = _connection;
            _connection = null;
            ApplicationExit.OnExit -= Dispose;
        }

        keeper?.Dispose();
    }

    /// <summary>
    /// A ttl of 0 sets no expiry, and 30 means thirty seconds.
    /// </summary>
    private static Expiration Lifetime(int ttl) => ttl < 1 ? Expiration.Default : TimeSpan.FromSeconds(ttl);

    /// <summary>
    /// Optimistic replacement: reads the value, computes a new one and commits only if the key
    /// still holds what was read. The checker and creator run again on each attempt, on the
    /// connection's thread. With zero attempts nothing is read and the result is false.
    /// </summary>
    private static bool Replace(
        IDatabase database,
        string key,
        int ttl,
        int attempts,
        CacheServerDelegate.ValueJsonCheck? checker,
        CacheServerDelegate.ValueJsonCreate creator)
    {
        for (; attempts > 0; attempts--)
        {
            var current = database.StringGet(key);
            if (checker != null && !checker(current))
                return false;

            var created = creator(current);
            var transaction = database.CreateTransaction();
            // If "a" was read and another process stores "b" before Execute, the condition fails,
            // nothing is written, and the next attempt starts from "b". A key that was missing
            // must still be missing.
            transaction.AddCondition(current.IsNull ? Condition.KeyNotExists(key) : Condition.StringEqual(key, current));
            // The task is discarded because the command is only queued until Execute; waiting for
            // it here would never finish.
            _ = created == null ? transaction.KeyDeleteAsync(key) : transaction.StringSetAsync(key, created, Lifetime(ttl));
            // A committed deletion also ends the loop but returns false, because no value was
            // written.
            if (transaction.Execute())
                return created != null;
        }

        return false;
    }

    private void Do<T>(Func<IDatabase, T> operation, Action<T?>? callback)
    {
        // The one-second timeout starts here, so it includes time spent in the queue. It completes
        // only the callback: the operation may still run later, so a false result does not prove
        // that nothing was written.
        var completion = new TimedCallback<T>(callback);
        // True both when there is no connection object and when the keeper refuses the work.
        if (_connection?.TryAdd(Run) != true)
            completion.Complete(default);

        // Receives null if the connection was lost while the operation waited; the result then
        // stays at its default. Exceptions are caught here because the keeper would close the
        // connection on one.
        void Run(IDatabase? database)
        {
            T? result = default;
            try
            {
                if (database != null)
                    result = operation(database);
            }
            catch (Exception exception)
            {
                Log.Error("cache :: operation error");
                Log.Error(exception);
            }

            completion.Complete(result);
        }
    }
}
