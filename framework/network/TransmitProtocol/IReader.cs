namespace Vek.Network.TransmitProtocol;

/// <summary>Reads what an <see cref="IWriter"/> wrote. Reading a value past the end throws <see cref="EndOfStreamException"/>.</summary>
public interface IReader
{
    long Position { get; set; }

    /// <summary>The position at which reading ends. Lower it to confine reading to one frame.</summary>
    long Limit { get; set; }

    bool IsEndOfData { get; }

    /// <summary>The number of bytes left. Validate received counts against it before allocating.</summary>
    int Remaining { get; }

    void Read(ref bool value);

    void Read(ref long value);

    void Read(ref double value);

    void Read(ref float value);

    void Read(ref int value);

    void Read(ref short value);

    void Read(ref byte value);

    void Read(ref string value);

    /// <summary>Reads up to <paramref name="size"/> bytes into a new array.</summary>
    void Read(ref byte[] value, int size);

    void Reset();
}
