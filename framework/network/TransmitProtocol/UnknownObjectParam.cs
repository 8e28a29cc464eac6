namespace Vek.Network.TransmitProtocol;

/// <summary>A value of a type that this process does not know, as it was received: its tag and its bytes.</summary>
public sealed class UnknownObject
{
    public byte[] Data { get; init; } = [];
}

/// <summary>Keeps bytes so that they can be sent on unchanged.</summary>
/// <param name="size">How many bytes are read.</param>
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
