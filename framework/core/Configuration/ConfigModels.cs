using Newtonsoft.Json;

namespace Vek.Core.Configuration;

/// <summary>A file of entries under keys: {"default_config": key, "data": {key: entry}}.</summary>
[Serializable]
public sealed class CollectionModel<K, V> where K : notnull where V : class
{
    [JsonProperty("default_config")]
    public K? DefaultConfigId;

    [JsonProperty("data")]
    public Dictionary<K, V>? Data = [];

    public V? GetDefaultConfig() => DefaultConfigId != null ? Data?.GetValueOrDefault(DefaultConfigId) : null;
}

/// <summary>A file of one object: {"data": object}.</summary>
[Serializable]
public sealed class SingleModel<T>
{
    [JsonProperty("data")]
    public T? Data;

    public T? GetConfig() => Data;
}
