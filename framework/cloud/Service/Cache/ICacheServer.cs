namespace Vek.Cloud.Service.Cache;

/// <summary>
/// An expiring key-value store of strings, shared by all server processes. Calls never block: each callback is invoked exactly once, on any
/// thread and possibly before the call returns. An operation fails after a one-second timeout.
/// </summary>
public interface ICacheServer
{
    bool IsStarted { get; }

    bool IsConnected { get; }

    /// <summary>Connects, and reconnects whenever the connection is lost.</summary>
    void Start(CacheServerConfig config);

    /// <param name="ttl">Time to live in seconds. Below 1, the value never expires.</param>
    void Set(string key, string value, int ttl);

    /// <summary>Gets a value. The callback receives null if the key is missing or the operation failed.</summary>
    void Get(string key, Action<string?>? callback);

    /// <summary>Gets several values, with null for each missing key. The callback receives a null list if the operation failed.</summary>
    void Get(IReadOnlyList<string> keys, Action<IReadOnlyList<string?>?>? callback);

    /// <summary>Writes a value. The callback receives true on success.</summary>
    void Transaction(string key, string value, int ttl, int attempts, Action<bool>? callback);

    /// <summary>Replaces a value with one computed from it, retrying if it is modified concurrently.</summary>
    /// <param name="ttl">Time to live in seconds. Below 1, the value never expires.</param>
    /// <param name="attempts">The maximum number of attempts.</param>
    /// <param name="checker">Validates the current value. Returning false cancels the write.</param>
    /// <param name="creator">Computes the new value. Returning null deletes the key.</param>
    /// <param name="callback">Receives true if a value was written.</param>
    void Transaction(
        string key,
        int ttl,
        int attempts,
        CacheServerDelegate.ValueJsonCheck? checker,
        CacheServerDelegate.ValueJsonCreate creator,
        Action<bool>? callback);
}

public static class CacheServerDelegate
{
    /// <summary>Returns whether the current value, which is null for a missing key, may be replaced.</summary>
    public delegate bool ValueJsonCheck(string? json);

    /// <summary>Computes the new value from the current one.</summary>
    public delegate string? ValueJsonCreate(string? json);

    /// <summary>Returns whether the current object, stored as JSON, may be replaced.</summary>
    public delegate bool ValueObjectCheck<in T>(T? value);

    /// <summary>Computes the new object from the current one, stored as JSON.</summary>
    public delegate T? ValueObjectCreate<T>(T? value);
}

/// <summary>The address of the cache: a Redis server, or the <see cref="DataServer"/> inside the backend process.</summary>
public sealed class CacheServerConfig(string gate, int port)
{
    public string ConfigurationGate => gate;

    public int Port => port;

    /// <summary>The cache server's password, or empty if it requires none.</summary>
    public string Password { get; init; } = string.Empty;
}
