namespace Vek.Network.TransmitProtocol;

/// <summary>
/// Writes values one after the other, little-endian, into a buffer of fixed size. What does not fit is left out and remembered in
/// <see cref="HasOverflowed"/>, so that nobody sends half a message.
/// </summary>
public interface IWriter
{
    /// <summary>
    /// Where the next value goes. Moving back and writing again overwrites bytes in place: so lengths are filled in afterwards.
    /// </summary>
    long Position { get; set; }

    /// <summary>A value was left out since the last <see cref="Reset"/> or <see cref="Rewind"/>.</summary>
    bool HasOverflowed { get; }

    /// <summary>The bytes up to the position, in the writer's own buffer: valid until the next write.</summary>
    ReadOnlySpan<byte> Written { get; }

    /// <summary>A copy of the bytes up to the position.</summary>
    byte[]? Data { get; }

    string DataString { get; }

    int Size { get; }

    void Write(bool value);

    void Write(float value);

    void Write(double value);

    void Write(long value);

    void Write(int value);

    void Write(short value);

    void Write(byte value);

    /// <summary>The length in bytes, then UTF-8. No text is written like an empty one.</summary>
    void Write(string? value);

    /// <summary>The bytes as they are, without a length.</summary>
    void Write(byte[] value);

    /// <summary>Starts anew.</summary>
    void Reset();

    /// <summary>Takes back everything from this position on, an overflow included.</summary>
    void Rewind(long position);
}
