/*
 * Encodes numbers in little-endian order, UTF-8 strings and byte blocks into one growing buffer.
 * The writes reserve their bytes through TryTake, which checks the limit, grows the buffer and
 * advances the position. A value that doesn't fit is dropped whole and sets HasOverflowed instead
 * of throwing, so callers have to look at that flag. Rewind returns to an earlier position and
 * clears it. After Dispose, writes are refused in the same way.
 */
using System.Buffers.Binary;
using System.Text;

namespace Vek.Network.TransmitProtocol;

/// <summary>
/// Writes messages into a buffer that is reused after each <see cref="Reset"/>. The buffer grows on demand up to its capacity, because a
/// server has one writer per peer and large messages are rare.
/// </summary>
public sealed class BinaryCacheWriter(int maxSizeInBytes) : IWriter, IDisposable
{
    // The last two bytes stay unused: receivers rely on a batch being at most the capacity minus two.
    private const int Reserve = 2;
    private const int InitialSize = 512;

    // Throws on invalid UTF-16 instead of substituting replacement characters.
    private static readonly UTF8Encoding Utf8 = new(encoderShouldEmitUTF8Identifier: false, throwOnInvalidBytes: true);

    private readonly int _limit = maxSizeInBytes - Reserve;
    /// <summary>
    /// Null once disposed, which CanWrite and the Position setter check for.
    /// </summary>
    private byte[]? _buffer = new byte[Math.Min(maxSizeInBytes, InitialSize)];
    private int _position;

    public long Position
    {
        get => _position;
        set
        {
            if (_buffer == null)
                return;

            ArgumentOutOfRangeException.ThrowIfNegative(value);
            ArgumentOutOfRangeException.ThrowIfGreaterThan(value, maxSizeInBytes);
            _position = (int)value;
            // Moving forward may pass the end of the current buffer, and Written slices up to the
            // position.
            Grow(_position);
        }
    }

    /// <summary>
    /// Stays set even if a later, smaller value fits, so the output may lack a value in the middle
    /// until Rewind or Reset.
    /// </summary>
    public bool HasOverflowed { get; private set; }

    /// <summary>
    /// A view of the live buffer, which later writes may overwrite or leave behind by growing. Data
    /// returns a copy instead.
    /// </summary>
    public ReadOnlySpan<byte> Written => _buffer.AsSpan(0, _position);

    public byte[]? Data => _buffer?.AsSpan(0, _position).ToArray();

    public string DataString => "DONT USE IT";

    public int Size => _position;

    /// <summary>Checks whether <paramref name="size"/> more bytes fit.</summary>
    public bool CanWrite(int size) => _buffer != null && size <= _limit - _position;

    public void Write(bool value) => Write(value ? (byte)1 : (byte)0);

    public void Write(float value) => Write(BitConverter.SingleToInt32Bits(value));

    public void Write(double value) => Write(BitConverter.DoubleToInt64Bits(value));

    public void Write(long value)
    {
        if (TryTake(sizeof(long), out var span))
            BinaryPrimitives.WriteInt64LittleEndian(span, value);
    }

    public void Write(int value)
    {
        if (TryTake(sizeof(int), out var span))
            BinaryPrimitives.WriteInt32LittleEndian(span, value);
    }

    public void Write(short value)
    {
        if (TryTake(sizeof(short), out var span))
            BinaryPrimitives.WriteInt16LittleEndian(span, value);
    }

    public void Write(byte value)
    {
        if (TryTake(sizeof(byte), out var span))
            span[0] = value;
    }

    public void Write(string? value)
    {
        // Null is written as an empty string, so the reader can't tell them apart. Prefix and text
        // are reserved together, so an overflow never leaves a prefix without its text.
        var length = value == null ? 0 : Utf8.GetByteCount(value);
        if (!TryTake(PrefixSize(length) + length, out var span))
            return;

        var rest = (uint)length;
        // The counterpart of ReadLength in BinaryCacheReader. A length of 300 gives 0xAC, the low
        // seven bits plus the continuation bit, and then 0x02.
        for (; rest > 0x7F; rest >>= 7)
        {
            span[0] = (byte)(rest | 0x80);
            span = span[1..];
        }

        span[0] = (byte)rest;
        Utf8.GetBytes(value, span[1..]);
    }

    public void Write(byte[] value) => Write(value.AsSpan());

    public void Write(ReadOnlySpan<byte> value)
    {
        if (TryTake(value.Length, out var span))
            value.CopyTo(span);
    }

    /// <summary>Writes a string as an int16 byte length followed by UTF-8.</summary>
    public void WriteUTF8(string str)
    {
        // More than 32767 bytes throw an OverflowException here instead of setting HasOverflowed.
        var length = checked((short)Utf8.GetByteCount(str));
        if (!TryTake(sizeof(short) + length, out var span))
            return;

        BinaryPrimitives.WriteInt16LittleEndian(span, length);
        Utf8.GetBytes(str, span[sizeof(short)..]);
    }

    public void Reset() => Rewind(0);

    public void Rewind(long position)
    {
        // Comes first, so that a position out of range throws before the flag is cleared.
        Position = position;
        HasOverflowed = false;
    }

    public void Dispose()
    {
        _buffer = null;
        _position = 0;
    }

    /// <summary>
    /// Must agree with the loop in Write(string): 127 needs one byte, 128 two and 16384 three.
    /// </summary>
    private static int PrefixSize(int length)
    {
        var size = 1;
        for (var rest = (uint)length; rest > 0x7F; rest >>= 7)
            size++;

        return size;
    }

    private bool TryTake(int size, out Span<byte> span)
    {
        if (!CanWrite(size))
        {
            HasOverflowed = true;
            span = default;
            return false;
        }

        // Must precede the slice, because growing replaces the array and an earlier span would
        // point into the old one.
        Grow(_position + size);
        span = _buffer.AsSpan(_position, size);
        _position += size;
        return true;
    }

    private void Grow(int size)
    {
        // Doubling keeps copies rare. With a maximum of 1500, a 512-byte buffer that needs 600
        // grows to 1024, and one that then needs 1100 to 1500.
        if (size > _buffer!.Length)
            Array.Resize(ref _buffer, Math.Min(maxSizeInBytes, Math.Max(size, _buffer.Length * 2)));
    }
}
