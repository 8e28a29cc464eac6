namespace Vek.Network.TransmitProtocol;

/// <summary>
/// Sender side of a value that a relay forwards without decoding: the wrapped parameter, prefixed with its size in bytes. The relay copies
/// the raw bytes into a <see cref="FromByteArrayParam"/>, from which the receiver reads the original parameter.
/// </summary>
public class ToByteArrayParam(BaseParam source, int maxSizeInBytes) : BaseParam(source.IsOptional)
{
    private readonly CountPrefix _size = new(maxSizeInBytes);
    private byte[]? _data;

    public BaseParam Param => source;

    /// <summary>The raw bytes that were received.</summary>
    public byte[] Data => _data ?? throw new InvalidOperationException("Didn't read any data before, _data is invalid");

    public override bool IsInitialized => source.IsInitialized || _data is { Length: > 0 };

    public override bool IsValid => source.IsValid;

    public void WriteSize(IWriter writer, int arraySize) => _size.Write(writer, arraySize);

    public override void Write(IWriter writer)
    {
        var sizePosition = writer.Position;
        WriteSize(writer, 0);
        var start = writer.Position;
        source.Write(writer);
        var end = writer.Position;
        if (end - start > maxSizeInBytes)
            throw new InvalidOperationException("Wrong array size");

        writer.Position = sizePosition;
        WriteSize(writer, (int)(end - start));
        writer.Position = end;
    }

    public override void Read(IReader reader)
    {
        var size = _size.Read(reader, minElementSize: 1);
        var data = Array.Empty<byte>();
        reader.Read(ref data, size);
        _data = data;
    }

    public override void Cleanup()
    {
        _data = null;
        source.Cleanup();
    }
}

/// <summary>
/// Receiver side of a <see cref="ToByteArrayParam"/>. Writes raw bytes on the relay, and reads the wrapped parameter on the receiver.
/// </summary>
public class FromByteArrayParam(BaseParam destination) : BaseParam(destination.IsOptional)
{
    private byte[] _data = [];

    public BaseParam Param
    {
        get
        {
            CheckInitialized();
            return destination;
        }
    }

    /// <summary>The bytes to forward. They must be exactly one encoded value, because no length is sent.</summary>
    public byte[] Data
    {
        set => _data = value;
    }

    public override bool IsInitialized => destination.IsInitialized || _data.Length > 0;

    public override bool IsValid => IsOptional || _data.Length > 0;

    public override void Write(IWriter writer) => writer.Write(_data);

    public override void Read(IReader reader) => destination.Read(reader);

    public override void Cleanup()
    {
        _data = [];
        destination.Cleanup();
    }
}
