using Vek.Core.Logging;

namespace Vek.Network.TransmitProtocol;

/// <summary>A count-prefixed list of key-value parameters, in insertion order.</summary>
/// <param name="maxParamsAmount">Selects the width of the count, as in <see cref="ArrayParam{T}"/>.</param>
public sealed class DictionaryParam<TKey, TValue>(int maxParamsAmount, bool isOptional = false) : BaseParam(isOptional)
    where TKey : BaseParam, new()
    where TValue : BaseParam, new()
{
    private readonly CountPrefix _count = new(maxParamsAmount);
    private readonly OrderedDictionary<TKey, TValue> _params = [];

    public OrderedDictionary<TKey, TValue> Params => _params;

    /// <summary>True if all keys and values are initialized. An empty dictionary therefore counts as set and is always sent.</summary>
    public override bool IsInitialized
    {
        get
        {
            foreach (var pair in _params)
            {
                var unset = !pair.Key.IsInitialized ? pair.Key : !pair.Value.IsInitialized ? (BaseParam)pair.Value : null;
                if (unset == null)
                    continue;

                Log.Error($"DynamicTypedDictionaryParam: Param is not initialized {pair.GetType().Name} data = {unset.DebugData}");
                return false;
            }

            return true;
        }
    }

    /// <summary>Appends a pair, both of which must be initialized. The same key instance can't be added twice.</summary>
    public void Add(TKey key, TValue value)
    {
        ThrowIfUnset(key, nameof(key));
        ThrowIfUnset(value, nameof(value));
        _params.Add(key, value);
    }

    public override void Write(IWriter writer)
    {
        _count.Write(writer, _params.Count);
        foreach (var (key, value) in _params)
        {
            key.Write(writer);
            value.Write(writer);
        }
    }

    public override void Read(IReader reader)
    {
        _params.Clear();
        var count = _count.Read(reader, minElementSize: 1);
        for (var i = 0; i < count; i++)
        {
            var key = new TKey();
            var value = new TValue();
            _params.Add(key, value);
            key.Read(reader);
            value.Read(reader);
        }
    }

    public override void Cleanup()
    {
        foreach (var (key, value) in _params)
        {
            key.Cleanup();
            value.Cleanup();
        }

        _params.Clear();
    }

    private static void ThrowIfUnset(BaseParam? param, string name)
    {
        if (param is { IsInitialized: true })
            return;

        var message = param == null ? name + " is null" : $"{name} is not initialized {param.GetType().Name} {param.DebugData}";
        Log.Error(message);
        throw new ArgumentException(message);
    }
}
