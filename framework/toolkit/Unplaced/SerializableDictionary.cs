using Newtonsoft.Json;
using System.Runtime.Serialization;

namespace Vek.Toolkit.Unplaced;

/// <summary>A dictionary that is serialized as parallel key and value arrays, so it supports any key type.</summary>
[JsonObject(MemberSerialization.OptIn)]
public class SerializableDictionary<TKey, TValue> : Dictionary<TKey, TValue> where TKey : notnull
{
    [JsonProperty]
    private TKey[]? _keys;

    [JsonProperty]
    private TValue?[]? _values;

    public SerializableDictionary()
    {
    }

    public SerializableDictionary(IEqualityComparer<TKey>? comparer)
        : base(comparer)
    {
    }

    [OnSerializing]
    internal void BeforeSaving(StreamingContext context) =>
        (_keys, _values) = Count == 0 ? (null, null) : (Keys.ToArray(), Values.ToArray());

    [OnSerialized]
    internal void AfterSaving(StreamingContext context) => (_keys, _values) = (null, null);

    /// <summary>Rebuilds the dictionary. A missing value becomes the default, and the last of any duplicate keys wins.</summary>
    [OnDeserialized]
    internal void AfterLoading(StreamingContext context)
    {
        if (_keys != null && _values != null)
        {
            Clear();
            for (var i = 0; i < _keys.Length; i++)
                this[_keys[i]] = (i < _values.Length ? _values[i] : default)!;
        }

        (_keys, _values) = (null, null);
    }
}
