namespace Vek.Network.TransmitProtocol;

/// <summary>
/// The sending end of a value that a relay passes on without understanding it: the wrapped parameter behind its size in bytes. The relay
/// reads only the bytes, hands them to a <see cref="FromByteArrayParam"/>, and so the receiver gets the parameter itself.
/// </summary>
public class ToByteArrayParam(BaseParam source, int maxSizeInBytes) : BaseParam(source.IsOptional)
{
    private readonly CountPrefix _size = new(maxSizeInBytes);
    private byte[]? _data;

    public BaseParam Param => source;

    /// <summary>The bytes as they were received.</summary>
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
/// The receiving end of what a <see cref="ToByteArrayParam"/> sent: writes bytes as they are and reads the wrapped parameter.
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

    /// <summary>
    /// What the relay received. They must be exactly one encoded value: nothing tells the receiver where they end.
    /// </summary>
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
