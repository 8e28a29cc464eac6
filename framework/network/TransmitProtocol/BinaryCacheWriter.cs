using System.Buffers.Binary;
using System.Text;

namespace Vek.Network.TransmitProtocol;

/// <summary>
/// The writer of messages: one buffer, used again after every <see cref="Reset"/>. It grows up to its capacity with what is written,
/// because a server has a writer for every peer and few of them ever see a large message.
/// </summary>
public sealed class BinaryCacheWriter(int maxSizeInBytes) : IWriter, IDisposable
{
    // The last two bytes stay free: receivers count on batches of at most the capacity less two.
    private const int Reserve = 2;
    private const int FirstSize = 512;

    // Refuses text that is not valid UTF-16 instead of sending something else.
    private static readonly UTF8Encoding Utf8 = new(encoderShouldEmitUTF8Identifier: false, throwOnInvalidBytes: true);

    private readonly int _limit = maxSizeInBytes - Reserve;
    private byte[]? _buffer = new byte[Math.Min(maxSizeInBytes, FirstSize)];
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
            Grow(_position);
        }
    }

    public bool HasOverflowed { get; private set; }

    public ReadOnlySpan<byte> Written => _buffer.AsSpan(0, _position);

    public byte[]? Data => _buffer?.AsSpan(0, _position).ToArray();

    public string DataString => "DONT USE IT";

    public int Size => _position;

    /// <summary>True when this many more bytes fit.</summary>
    public bool CanWrite(int size) => _buffer != null && size <= _limit - _position;

    public void Write(bool value) => Write(value ? (byte)1 : (byte)0);

    public void Write(float value) => Write(BitConverter.SingleToInt32Bits(value));

    public void Write(double value) => Write(BitConverter.DoubleToInt64Bits(value));

    public void Write(long value)
    {
        if (TryTake(sizeof(long), out var place))
            BinaryPrimitives.WriteInt64LittleEndian(place, value);
    }

    public void Write(int value)
    {
        if (TryTake(sizeof(int), out var place))
            BinaryPrimitives.WriteInt32LittleEndian(place, value);
    }

    public void Write(short value)
    {
        if (TryTake(sizeof(short), out var place))
            BinaryPrimitives.WriteInt16LittleEndian(place, value);
    }

    public void Write(byte value)
    {
        if (TryTake(sizeof(byte), out var place))
            place[0] = value;
    }

    public void Write(string? value)
    {
        var length = value == null ? 0 : Utf8.GetByteCount(value);
        if (!TryTake(PrefixSize(length) + length, out var place))
            return;

        var rest = (uint)length;
        for (; rest > 0x7F; rest >>= 7)
        {
            place[0] = (byte)(rest | 0x80);
            place = place[1..];
        }

        place[0] = (byte)rest;
        Utf8.GetBytes(value, place[1..]);
    }

    public void Write(byte[] value)
    {
        if (TryTake(value.Length, out var place))
            value.CopyTo(place);
    }

    /// <summary>The length in bytes as an int16, then UTF-8.</summary>
    public void WriteUTF8(string str)
    {
        var length = checked((short)Utf8.GetByteCount(str));
        if (!TryTake(sizeof(short) + length, out var place))
            return;

        BinaryPrimitives.WriteInt16LittleEndian(place, length);
        Utf8.GetBytes(str, place[sizeof(short)..]);
    }

    public void Reset() => Rewind(0);

    public void Rewind(long position)
    {
        Position = position;
        HasOverflowed = false;
    }

    public void Dispose()
    {
        _buffer = null;
        _position = 0;
    }

    private static int PrefixSize(int length)
    {
        var size = 1;
        for (var rest = (uint)length; rest > 0x7F; rest >>= 7)
            size++;

        return size;
    }

    private bool TryTake(int size, out Span<byte> place)
    {
        if (!CanWrite(size))
        {
            HasOverflowed = true;
            place = default;
            return false;
        }

        Grow(_position + size);
        place = _buffer.AsSpan(_position, size);
        _position += size;
        return true;
    }

    private void Grow(int size)
    {
        if (size > _buffer!.Length)
            Array.Resize(ref _buffer, Math.Min(maxSizeInBytes, Math.Max(size, _buffer.Length * 2)));
    }
}
