/*
 * Sends a bool by handing Stored to the writer, and receives one through a local that it passes to
 * Store.
 */
namespace Vek.Network.TransmitProtocol;

public sealed class BoolParam(bool isOptional) : ValueParam<bool>(false, isOptional)
{
    public BoolParam()
        : this(false)
    {
    }

    public override void Write(IWriter writer) => writer.Write(Stored);

    public override void Read(IReader reader)
    {
        var value = false;
        reader.Read(ref value);
        Store(value);
    }
}
