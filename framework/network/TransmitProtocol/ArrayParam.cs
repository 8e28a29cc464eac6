using System.Runtime.InteropServices;
using Vek.Core.Logging;

namespace Vek.Network.TransmitProtocol;

/// <summary>
/// A count-prefixed list of parameters of one type. Elements are taken from and returned to the <see cref="NetworkPool"/>.
/// </summary>
/// <param name="maxParamsAmount">
/// Selects the width of the count: a byte up to 255, an int16 up to 32,767, otherwise an int32. Must match on both sides.
/// </param>
/// <param name="creator">Factory for elements that need more than a parameterless constructor.</param>
public sealed class ArrayParam<T>(int maxParamsAmount, bool isOptional = false, ArrayParam<T>.CreateDelegate? creator = null)
    : BaseParam(isOptional)
    where T : BaseParam, new()
{
    private readonly CountPrefix _count = new(maxParamsAmount);
    private readonly List<T> _params = [];

    public delegate T CreateDelegate();

    public List<T> Params => _params;

    /// <summary>True if all elements are initialized. An empty list therefore counts as set and is always sent.</summary>
    public override bool IsInitialized
    {
        get
        {
            foreach (var param in Elements)
            {
                if (param.IsInitialized)
                    continue;

                Log.Error($"DynamicTypedArrayParam: Param is not initialized {param.GetType().Name} data = {param.DebugData}");
                return false;
            }

            return true;
        }
    }

    public override bool IsValid
    {
        get
        {
            foreach (var param in Elements)
            {
                if (!param.IsValid)
                    return false;
            }

            return true;
        }
    }

    private ReadOnlySpan<T> Elements => CollectionsMarshal.AsSpan(_params);

    /// <summary>Appends an element, which must already be initialized.</summary>
    public void Add(T param)
    {
        if (param == null)
            throw LogAndCreateException("Param is null", "Array param added param is null");

        if (!param.IsInitialized)
        {
            var name = $"{param.GetType().Name} {param.DebugData}";
            throw LogAndCreateException("Param is not initialized " + name, "Array param added param is not initialized " + name);
        }

        _params.Add(param);
    }

    public void Add(IEnumerable<T> parameters)
    {
        foreach (var param in parameters)
            Add(param);
    }

    /// <summary>Clears the list without cleaning or releasing the elements.</summary>
    public void Clear() => _params.Clear();

    public bool Contains(T p) => _params.Contains(p);

    public T CreateItem() => creator == null ? NetworkPool.GetParam<T>() : creator();

    public override void Write(IWriter writer)
    {
        _count.Write(writer, _params.Count);
        foreach (var param in Elements)
            param.Write(writer);
    }

    public override void Read(IReader reader)
    {
        _params.Clear();

        // Create the elements one by one, so that a forged count can't allocate more than the data can fill.
        var count = _count.Read(reader, minElementSize: 1);
        for (var i = 0; i < count; i++)
        {
            var param = CreateItem();
            _params.Add(param);
            param.Read(reader);
        }
    }

    public override void Cleanup()
    {
        foreach (var param in Elements)
        {
            param.Cleanup();
            if (creator == null || param.IsPoolElement) // elements from a custom creator may not be pooled
                param.Release();
        }

        _params.Clear();
    }

    private static ArgumentException LogAndCreateException(string message, string report)
    {
        Log.Error(report);
        return new ArgumentException(message);
    }
}
