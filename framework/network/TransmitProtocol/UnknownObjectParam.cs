namespace Vek.Network.TransmitProtocol;

/// <summary>The raw tag and bytes of a received value whose type this process doesn't know.</summary>
public sealed class UnknownObject
{
    public byte[] Data { get; init; } = [];
}

/// <summary>Preserves raw bytes so that they can be forwarded unchanged.</summary>
/// <param name="size">The number of bytes to read.</param>
public sealed class UnknownObjectParam(int size, bool isOptional = false) : ValueParam<UnknownObject>(new UnknownObject(), isOptional)
{
    public override void Write(IWriter writer) => writer.Write(_value.Data);

    protected override void ReadValue(IReader reader)
    {
        byte[] data = [];
        reader.Read(ref data, size);
        _value = new UnknownObject { Data = data };
    }
}
