using System.Runtime.Serialization;
using Newtonsoft.Json;

namespace Vek.Toolkit.Settings;

/// <summary>A map that can be stored with keys of any kind: as its keys and its values, side by side.</summary>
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

    /// <summary>A key without a value gets the default one; of a key that stands twice the later value counts.</summary>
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
