using Newtonsoft.Json;
using Vek.Cloud.Service.Cache;
using Vek.Cloud.Service.Context;
using Vek.Core.Json;
using Vek.Core.Logging;
using static Vek.Cloud.Service.Cache.CacheServerDelegate;

namespace Grimtread.Server.Unplaced;

/// <summary>
/// Gives a service context the shared key-value cache, with JSON conversion. Results arrive on the context's fiber, or at once (null or
/// false) while the cache is not connected. A time to live is in seconds; below 1 the value never expires.
/// </summary>
public class CacheComponent(ICacheServer cache) : IContextComponent
{
    private const int TransactionAttempts = 5;

    private BaseContext _context = null!;

    public bool IsUsable => cache.IsConnected;

    public virtual void Init(BaseContext context) => _context = context;

    public void Get(string key, Action<string?> callback) => Ask(answer => cache.Get(key, answer), callback);

    public void Get<T>(string key, Action<T?> callback) => Get(key, text => callback(Parse<T>(text, () => default)));

    /// <summary>Calls back with one entry for each key.</summary>
    public void GetBatch(IReadOnlyList<string> keys, Action<IReadOnlyList<string?>?> callback) =>
        Ask(answer => cache.Get(keys, answer), callback);

    /// <param name="defaultCallback">Supplies the value for the index of a key whose entry is missing or unreadable.</param>
    public void GetBatch<T>(IReadOnlyList<string> keys, Func<int, T?>? defaultCallback, Action<List<T?>?> callback) =>
        GetBatch(keys, texts => callback(
            texts?.Select((text, index) => Parse(text, () => defaultCallback == null ? default : defaultCallback(index))).ToList()));

    /// <summary>
    /// Updates a key atomically. The delegates run on the cache's thread, and again after a conflicting write. Creating null deletes the
    /// key.
    /// </summary>
    public void SetTransaction(
        string key, int ttl, ValueJsonCheck? checker, ValueJsonCreate creator, Action<bool> callback) =>
        Ask(answer => cache.Transaction(key, ttl, TransactionAttempts, checker, creator, answer), callback);

    /// <inheritdoc cref="SetTransaction(string, int, ValueJsonCheck, ValueJsonCreate, Action{bool})"/>
    public void SetTransaction<T>(
        string key, int ttl, ValueObjectCheck<T> checker, ValueObjectCreate<T> creator, Action<bool> callback) =>
        SetTransaction(
            key,
            ttl,
            text => checker(Parse<T>(text, () => default)),
            text => creator(Parse<T>(text, () => default)) is { } value ? Write(value) : null,
            callback);

    public void SetTransaction(string key, string value, int ttl, Action<bool> callback) =>
        Ask(answer => cache.Transaction(key, value, ttl, TransactionAttempts, answer), callback);

    /// <summary>Writes a string unchanged and anything else as JSON, without waiting for the result.</summary>
    public void Set(string key, object value, int ttl)
    {
        if (IsUsable)
            cache.Set(key, value as string ?? Write(value), ttl);
    }

    private static string Write(object value) => JsonConvert.SerializeObject(value, JsonConverters.Settings);

    private static T? Parse<T>(string? text, Func<T?> fallback)
    {
        try
        {
            return string.IsNullOrEmpty(text) ? fallback() : JsonConvert.DeserializeObject<T>(text, JsonConverters.Settings);
        }
        catch (JsonException)
        {
            Log.Info("cache component :: can not deserialize json = " + text);
            return fallback();
        }
    }

    private void Ask<T>(Action<Action<T?>> operation, Action<T?> callback)
    {
        if (IsUsable)
            operation(answer => _context.Schedule(() => callback(answer)));
        else
            callback(default);
    }
}
