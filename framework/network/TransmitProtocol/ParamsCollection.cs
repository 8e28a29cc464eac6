using System.Runtime.InteropServices;
using Vek.Core.Logging;

namespace Vek.Network.TransmitProtocol;

/// <summary>
/// An ordered group of parameters: the body of every message and record.
/// <para>
/// A record class only declares its parameters as readonly fields. Their order in the class is their order on the wire, a base class
/// before the class that derives from it:
/// <code>
/// public sealed class PlayerParam : ParamsCollection
/// {
///     public readonly IntParam PlayerIdentifier = new();
///     public readonly StringParam Name = new(isOptional: true);
/// }
/// </code>
/// Private fields are serialized too, so a property can give a parameter another type. A record that may be left out of its message is
/// declared there as <c>new PlayerParam { IsOptional = true }</c>.
/// </para>
/// <para>A leading bit mask marks which optional parameters are present; unset ones are not written.</para>
/// </summary>
public class ParamsCollection : BaseParam
{
    private readonly List<BaseParam> _params = [];
    private string? _ownerData;

    public ParamsCollection(bool isOptional = false)
        : base(isOptional) => DeclaredParams.AddTo(this, this, typeof(ParamsCollection));

    public IReadOnlyList<BaseParam> Params => _params;

    public int OptionalParamsCount { get; private set; }

    public override string? OwnerData
    {
        get => _ownerData;
        set
        {
            _ownerData = value;
            foreach (var param in _params)
                param.OwnerData = value;
        }
    }

    /// <summary>True if all required parameters are set, so always true for a collection without any.</summary>
    public override bool IsInitialized
    {
        get
        {
            foreach (var param in Children)
            {
                if (!param.IsOptional && !param.IsInitialized)
                    return false;
            }

            return true;
        }
    }

    public override bool IsValid
    {
        get
        {
            if (IsOptional)
                return true;

            foreach (var param in Children)
            {
                if (param.IsValid)
                    continue;

                Log.Error($"Param is invalid {param.GetType().Name} owner = {OwnerData} data = {param.DebugData}");
                return false;
            }

            return true;
        }
    }

    private ReadOnlySpan<BaseParam> Children => CollectionsMarshal.AsSpan(_params);

    internal void EnsureCapacity(int count) => _params.EnsureCapacity(count);

    public void Add(BaseParam param)
    {
        param.OwnerData = OwnerData;
        _params.Add(param);
        if (param.IsOptional)
            OptionalParamsCount++;
    }

    public void Remove(BaseParam param)
    {
        if (_params.Remove(param) && param.IsOptional)
            OptionalParamsCount--;
    }

    public override void Write(IWriter writer)
    {
        if (OptionalParamsCount > 0)
            WriteMask(writer);

        foreach (var param in Children)
        {
            if (param.IsInitialized)
                param.Write(writer);
            else if (!param.IsOptional)
                WriteUnset(param, writer);
        }
    }

    public override void Read(IReader reader)
    {
        Span<byte> mask = stackalloc byte[(OptionalParamsCount + 7) / 8];
        foreach (ref var bits in mask)
            reader.Read(ref bits);

        var optionalIndex = 0;
        foreach (var param in Children)
        {
            if (param.IsOptional)
            {
                var isPresent = (mask[optionalIndex / 8] & 1 << optionalIndex % 8) != 0;
                optionalIndex++;
                if (!isPresent)
                    continue;
            }

            param.Read(reader);
        }
    }

    public override void Cleanup()
    {
        foreach (var param in Children)
            param.Cleanup();
    }

    private void WriteMask(IWriter writer)
    {
        var bits = 0;
        var optionalIndex = 0;
        foreach (var param in Children)
        {
            if (!param.IsOptional)
                continue;

            if (param.IsInitialized)
                bits |= 1 << optionalIndex % 8;

            if (++optionalIndex % 8 != 0)
                continue;

            writer.Write((byte)bits);
            bits = 0;
        }

        if (optionalIndex % 8 != 0)
            writer.Write((byte)bits);
    }

    // Write the unset parameter anyway, or the reader would misread all later values.
    private void WriteUnset(BaseParam param, IWriter writer)
    {
        var data = string.IsNullOrEmpty(param.DebugData) ? "<unknown>" : param.DebugData;
        Log.Error($"Param is not initialized in {OwnerData}; type = {param.GetType()}; data = {data}");
        param.Write(writer);
    }
}
