using System.Runtime.InteropServices;
using Vek.Core.Logging;

namespace Vek.Network.TransmitProtocol;

/// <summary>A list of parameters of one kind behind their count. Its elements come from the network pool and go back there.</summary>
/// <param name="maxParamsAmount">
/// Decides how wide the count is: up to 255, 32,767 or more elements. Both ends must declare the same.
/// </param>
/// <param name="creator">Makes the elements that a plain constructor cannot make.</param>
public sealed class ArrayParam<T>(int maxParamsAmount, bool isOptional = false, ArrayParam<T>.CreateDelegate? creator = null)
    : BaseParam(isOptional)
    where T : BaseParam, new()
{
    private readonly CountPrefix _count = new(maxParamsAmount);
    private readonly List<T> _params = [];

    public delegate T CreateDelegate();

    public List<T> Params => _params;

    /// <summary>Every element is; so an empty list counts as set and is always sent.</summary>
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

    /// <summary>Appends an element that has its value already.</summary>
    public void Add(T param)
    {
        if (param == null)
            throw Refusal("Param is null", "Array param added param is null");

        if (!param.IsInitialized)
        {
            var name = $"{param.GetType().Name} {param.DebugData}";
            throw Refusal("Param is not initialized " + name, "Array param added param is not initialized " + name);
        }

        _params.Add(param);
    }

    public void Add(IEnumerable<T> parameters)
    {
        foreach (var param in parameters)
            Add(param);
    }

    /// <summary>Empties the list. The elements stay with whoever still holds them.</summary>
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

        // One after the other, so that a false count takes no more memory than the data can fill.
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
            if (creator == null || param.IsPoolElement) // what a creator made need not come from the pool
                param.Release();
        }

        _params.Clear();
    }

    private static ArgumentException Refusal(string message, string report)
    {
        Log.Error(report);
        return new ArgumentException(message);
    }
}
