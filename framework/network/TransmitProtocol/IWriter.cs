namespace Vek.Network.TransmitProtocol;

/// <summary>
/// Writes little-endian values into a buffer of limited size. A value that doesn't fit is dropped and sets <see cref="HasOverflowed"/>, so
/// that the caller can avoid sending a truncated message.
/// </summary>
public interface IWriter
{
    /// <summary>The write position. Move it back to overwrite bytes, for example to fill in a length.</summary>
    long Position { get; set; }

    /// <summary>True if a value was dropped since the last <see cref="Reset"/> or <see cref="Rewind"/>.</summary>
    bool HasOverflowed { get; }

    /// <summary>The bytes up to <see cref="Position"/>, without copying. Valid until the next write.</summary>
    ReadOnlySpan<byte> Written { get; }

    /// <summary>A copy of the bytes up to <see cref="Position"/>.</summary>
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

    /// <summary>Writes a length-prefixed UTF-8 string. Null is written as an empty string.</summary>
    void Write(string? value);

    /// <summary>Writes raw bytes, without a length prefix.</summary>
    void Write(byte[] value);

    /// <summary>Discards everything written and clears the overflow flag.</summary>
    void Reset();

    /// <summary>Discards everything from this position on and clears the overflow flag.</summary>
    void Rewind(long position);
}
