namespace Vek.Cloud.Service.Cache;

/// <summary>
/// Texts that all server processes share, under keys, for some time. Nobody waits here: results come through callbacks, each exactly once,
/// on any thread and perhaps before the call returns. What takes longer than a second counts as failed.
/// </summary>
public interface ICacheServer
{
    bool IsStarted { get; }

    bool IsConnected { get; }

    /// <summary>Connects, and connects again whenever the connection is lost.</summary>
    void Start(CacheServerConfig config);

    /// <param name="ttl">Seconds; below 1 the value stays.</param>
    void Set(string key, string value, int ttl);

    /// <summary>The value; nothing when there is none or when it failed.</summary>
    void Get(string key, Action<string?>? callback);

    /// <summary>A value, or nothing, for each key; nothing at all when it failed.</summary>
    void Get(IReadOnlyList<string> keys, Action<IReadOnlyList<string?>?>? callback);

    /// <summary>Writes the value. True when that was done.</summary>
    void Transaction(string key, string value, int ttl, int attempts, Action<bool>? callback);

    /// <summary>
    /// Writes what is made from the current value, unless somebody else changes that meanwhile; then it starts again.
    /// </summary>
    /// <param name="ttl">Seconds; below 1 the value stays.</param>
    /// <param name="attempts">How often it is tried.</param>
    /// <param name="checker">May refuse; then nothing is written.</param>
    /// <param name="creator">Makes the new value; nothing deletes the key.</param>
    /// <param name="callback">True when a value was written.</param>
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
    /// <summary>Whether the current value, if there is one, may be replaced.</summary>
    public delegate bool ValueJsonCheck(string? json);

    /// <summary>The new value for the current one.</summary>
    public delegate string? ValueJsonCreate(string? json);

    /// <summary>The same for who keeps objects as JSON.</summary>
    public delegate bool ValueObjectCheck<in T>(T? value);

    /// <summary>The same for who keeps objects as JSON.</summary>
    public delegate T? ValueObjectCreate<T>(T? value);
}

/// <summary>Where the cache is: a Redis server, or the <see cref="DataServer"/> inside the backend process.</summary>
public sealed class CacheServerConfig(string gate, int port)
{
    public string ConfigurationGate => gate;

    public int Port => port;

    /// <summary>Empty when the server asks for none.</summary>
    public string Password { get; init; } = string.Empty;
}
