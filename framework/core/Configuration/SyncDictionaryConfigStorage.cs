using System.Reflection;
using Newtonsoft.Json;
using Vek.Core.Json;
using Vek.Core.Logging;

namespace Vek.Core.Configuration;

/// <summary>Keyed config objects with one default entry. Lookups return the stored instances, not copies.</summary>
public class SyncDictionaryConfigStorage<K, V> : IConfigStorage where K : notnull where V : class
{
    private static readonly FieldInfo? KeyField = ConfigFields.KeyOf(typeof(V));

    // Re-entered on the same thread by the lookups and hooks of derived storages.
    private readonly Lock _sync = new();
    private CollectionModel<K, V>? _configCollection = new();
    private bool _inited;

    public delegate bool ConfigPredicate(V config);

    public virtual int ConfigVersion { get; private set; }

    /// <summary>True after the first successful load.</summary>
    public virtual bool ConfigInited => _inited && _configCollection != null;

    public int Count => _configCollection?.Data?.Count ?? 0;

    /// <summary>The live entries, not a copy. Enumerating them is not synchronized with reloads.</summary>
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
    /// Replaces all entries with new objects. Empty input gives an empty table; invalid JSON keeps the old entries but still updates the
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
    /// Reloads in place, so existing references see the new values. Entries keep their types; their lists are replaced by the new ones.
    /// </summary>
    public void ReinitConfigs(string configData, int version)
    {
        try
        {
            lock (_sync)
            {
                var fresh = JsonSettings.ReadContent<CollectionModel<K, V>>(configData);
                if (fresh?.Data == null)
                    throw new JsonSerializationException("the JSON contains no configs");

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

    /// <summary>
    /// Returns the first matching config, or null. The predicate runs under the lock and must not wait for another thread that uses this
    /// storage.
    /// </summary>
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

    /// <summary>Returns a deep copy of a config, which the caller may modify.</summary>
    public V? GetCopyOfConfig(K configId)
    {
        var copy = ObjectCopier.Clone(GetConfig(configId));
        if (copy != null)
            KeyField?.SetValue(copy, configId);

        return copy;
    }

    /// <summary>Runs an action on each config under the lock. The action must not wait for another thread that uses this storage.</summary>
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

    /// <summary>Adds or overwrites an entry. Doesn't set the entry's own key member.</summary>
    public void Replace(K key, V value)
    {
        lock (_sync)
        {
            _configCollection ??= new CollectionModel<K, V>();
            _configCollection.Data ??= [];
            _configCollection.Data[key] = value;
        }
    }

    /// <summary>Serializes the storage to JSON. On failure, prints the exception to the console and returns an empty string.</summary>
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

    /// <summary>Called under the lock after every load. Overrides call the base first, then build their own indexes.</summary>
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
