using Newtonsoft.Json;

namespace Vek.Core.Configuration;

/// <summary>Model of a config file with keyed entries: <c>{"default_config": key, "data": {key: entry}}</c>.</summary>
[Serializable]
public sealed class CollectionModel<K, V> where K : notnull where V : class
{
    [JsonProperty("default_config")]
    public K? DefaultConfigId;

    [JsonProperty("data")]
    public Dictionary<K, V>? Data = [];

    public V? GetDefaultConfig() => DefaultConfigId != null ? Data?.GetValueOrDefault(DefaultConfigId) : null;
}

/// <summary>Model of a config file with a single object: <c>{"data": object}</c>.</summary>
[Serializable]
public sealed class SingleModel<T>
{
    [JsonProperty("data")]
    public T? Data;

    public T? GetConfig() => Data;
}
