namespace Vek.Network.TransmitProtocol;

/// <summary>A text; no text is kept as an empty one.</summary>
public sealed class StringParam(bool isOptional) : ValueParam<string>("", isOptional)
{
    public StringParam()
        : this(false)
    {
    }

    public override void Write(IWriter writer) => writer.Write(Stored);

    public override void Read(IReader reader)
    {
        var value = "";
        reader.Read(ref value);
        Store(value);
    }
}
