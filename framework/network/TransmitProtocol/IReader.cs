namespace Vek.Network.TransmitProtocol;

/// <summary>Reads what an <see cref="IWriter"/> wrote. Reading a value past the end throws <see cref="EndOfStreamException"/>.</summary>
public interface IReader
{
    long Position { get; set; }

    /// <summary>The position at which the data ends for this reader. Lowering it confines reading to one frame.</summary>
    long Limit { get; set; }

    bool IsEndOfData { get; }

    /// <summary>How many bytes are left. A count that a peer sent is held against it before memory is taken.</summary>
    int Remaining { get; }

    void Read(ref bool value);

    void Read(ref long value);

    void Read(ref double value);

    void Read(ref float value);

    void Read(ref int value);

    void Read(ref short value);

    void Read(ref byte value);

    void Read(ref string value);

    /// <summary>A new array with the next <paramref name="size"/> bytes, or with those that are left when there are fewer.</summary>
    void Read(ref byte[] value, int size);

    void Reset();
}
