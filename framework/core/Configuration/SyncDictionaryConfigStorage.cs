using System.Reflection;
using Newtonsoft.Json;
using Vek.Core.Json;
using Vek.Core.Logging;

namespace Vek.Core.Configuration;

/// <summary>Configuration objects under keys, one of them the default. Whoever reads gets the stored objects themselves.</summary>
public class SyncDictionaryConfigStorage<K, V> : IConfigStorage where K : notnull where V : class
{
    private static readonly FieldInfo? KeyField = ConfigFields.KeyOf(typeof(V));

    // Lookups and hooks of derived storages take it again on the same thread.
    private readonly Lock _sync = new();
    private CollectionModel<K, V>? _configCollection = new();
    private bool _inited;

    public delegate bool ConfigPredicate(V config);

    public virtual int ConfigVersion { get; private set; }

    /// <summary>True from the first good fill on.</summary>
    public virtual bool ConfigInited => _inited && _configCollection != null;

    public int Count => _configCollection?.Data?.Count ?? 0;

    /// <summary>The live entries, not a copy: outside this storage's own operations nothing protects a walk from a change.</summary>
    public IReadOnlyDictionary<K, V> Data
    {
        get
        {
            lock (_sync)
                return Entries;
        }
    }

    protected virtual Formatting DumpFormattingSetting => Formatting.Indented;

    private Dictionary<K, V> Entries => _configCollection?.Data ?? [];

    /// <summary>
    /// Replaces everything by new objects. An empty text gives an empty table; a bad one leaves the old entries but counts as the new
    /// version.
    /// </summary>
    public virtual void InitConfigs(string? configData, int version)
    {
        try
        {
            lock (_sync)
            {
                ConfigVersion = version;
                _configCollection = string.IsNullOrEmpty(configData)
                    ? new CollectionModel<K, V>()
                    : JsonSettings.ReadContent<CollectionModel<K, V>>(configData);
                if (_configCollection != null)
                    OnConfigsInited(_configCollection);

                _inited = true;
            }
        }
        catch (Exception ex)
        {
            Log.Error("Init configs error, json = " + configData);
            Log.Error(ex);
        }
    }

    /// <summary>
    /// Brings the objects that others already hold to the new values. Their classes stay, and lists in them become the new ones.
    /// </summary>
    public void ReinitConfigs(string configData, int version)
    {
        try
        {
            lock (_sync)
            {
                var fresh = JsonSettings.ReadContent<CollectionModel<K, V>>(configData);
                if (fresh?.Data == null)
                    throw new JsonSerializationException("the text holds no configurations");

                ConfigVersion = version;
                _configCollection ??= new CollectionModel<K, V>();
                _configCollection.DefaultConfigId = fresh.DefaultConfigId;
                Refresh(_configCollection.Data ??= [], fresh.Data);
                OnConfigsInited(_configCollection);
            }
        }
        catch (Exception ex)
        {
            Log.Error(ex);
            Log.Info("json = " + configData);
        }
    }

    public string? FindFault(string configData) => ConfigChecks.FindFault<CollectionModel<K, V>>(
        configData, static model => model.Data is { Count: > 0 } ? ConfigChecks.FindNullSection(model.Data) : "it has no entries");

    public virtual V? GetConfig(K configId)
    {
        lock (_sync)
            return Entries.GetValueOrDefault(configId);
    }

    /// <summary>The first that passes. The test runs under the lock and must not wait for another thread that needs this storage.</summary>
    public V? GetConfig(ConfigPredicate condition)
    {
        lock (_sync)
        {
            foreach (var config in Entries.Values)
            {
                if (condition(config))
                    return config;
            }

            return null;
        }
    }

    public V? GetDefaultConfig()
    {
        lock (_sync)
            return _configCollection?.GetDefaultConfig();
    }

    /// <summary>An object of the caller's own, to be changed at will.</summary>
    public V? GetCopyOfConfig(K configId)
    {
        var copy = ObjectCopier.Clone(GetConfig(configId));
        if (copy != null)
            KeyField?.SetValue(copy, configId);

        return copy;
    }

    /// <summary>Walks all entries under the lock: the same care as for a predicate.</summary>
    public void ForEachConfig(Action<V> action)
    {
        lock (_sync)
        {
            foreach (var config in Entries.Values)
                action(config);
        }
    }

    public List<K> GetKeys()
    {
        lock (_sync)
            return [.. Entries.Keys];
    }

    public void Clear()
    {
        lock (_sync)
            Entries.Clear();
    }

    /// <summary>Adds or overwrites; the object's own key is the caller's business.</summary>
    public void Replace(K key, V value)
    {
        lock (_sync)
        {
            _configCollection ??= new CollectionModel<K, V>();
            _configCollection.Data ??= [];
            _configCollection.Data[key] = value;
        }
    }

    /// <summary>The whole file as JSON text; empty, with a line on the console, when it cannot be written.</summary>
    public string Dump()
    {
        try
        {
            lock (_sync)
                return JsonConvert.SerializeObject(_configCollection, DumpFormattingSetting, JsonSettings.AutoSettings);
        }
        catch (Exception ex)
        {
            Console.WriteLine(ex);
            return string.Empty;
        }
    }

    /// <summary>Runs after every fill, under the lock. Derived storages call it first, then build their own indexes.</summary>
    protected virtual void OnConfigsInited(CollectionModel<K, V> configCollection)
    {
        if (KeyField == null || configCollection.Data == null)
            return;

        foreach (var (key, config) in configCollection.Data)
            KeyField.SetValue(config, key);
    }

    private static void Refresh(Dictionary<K, V> existing, Dictionary<K, V> fresh)
    {
        foreach (var key in existing.Keys.Where(key => !fresh.ContainsKey(key)).ToList())
            existing.Remove(key);

        var fields = ConfigFields.Of(typeof(V));
        foreach (var (key, config) in fresh)
        {
            if (!existing.TryAdd(key, config))
                ObjectCopier.CloneFields(existing[key], config, fields);
        }
    }
}
