using Vek.Network.TransmitProtocol;

namespace Vek.Cloud.Messages;

/// <summary>A port number, serialized as two bytes.</summary>
public sealed class PortParam() : ValueParam<int>(0, isOptional: false)
{
    public override void Write(IWriter writer) => writer.Write((short)_value);

    protected override void ReadValue(IReader reader)
    {
        short bits = 0;
        reader.Read(ref bits);
        _value = (ushort)bits; // ports above 32767 are negative as a short
    }

    protected override void Check(int value)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(value, ushort.MinValue);
        ArgumentOutOfRangeException.ThrowIfGreaterThan(value, ushort.MaxValue);
    }
}
