/*
 * Decodes little-endian numbers, UTF-8 strings and byte blocks from an array that it borrows from
 * the caller. Each Read overload gets its bytes from Take, which checks them against Remaining and
 * advances the position. Load, Position and Limit together keep 0 <= _position <= _limit <=
 * _length, and the bounds check in Take relies on that order.
 */
using System.Buffers.Binary;
using System.Text;

namespace Vek.Network.TransmitProtocol;

/// <summary>Reads messages from a byte array without copying it. Can be reused for successive datagrams.</summary>
public sealed class BinaryCacheReader : IReader, IDisposable
{
    private byte[] _data;
    private int _length;
    private int _limit;
    private int _position;

    public BinaryCacheReader(byte[] data) => Load(data, data.Length);

    public BinaryCacheReader(string base64)
        : this(Convert.FromBase64String(base64))
    {
    }

    public long Position
    {
        get => _position;
        set
        {
            // Positions are computed from untrusted lengths.
            if (value < 0 || value > _limit)
                throw new EndOfStreamException($"Position {value} lies outside the data of {_limit} bytes.");

            _position = (int)value;
        }
    }

    public long Limit
    {
        get => _limit;
        // Out-of-range values are clamped, not refused: at position 20 of 100 bytes, 500 becomes
        // 100 and 10 becomes 20.
        set => _limit = (int)Math.Clamp(value, _position, _length);
    }

    public bool IsEndOfData => _position >= _limit;

    public int Remaining => _limit - _position;

    /// <summary>Restarts reading on the first <paramref name="length"/> bytes of another array.</summary>
    [System.Diagnostics.CodeAnalysis.MemberNotNull(nameof(_data))]
    public void Load(byte[] data, int length)
    {
        // As unsigned numbers, negative lengths become huge, so one comparison covers both ends.
        // It precedes the assignments, so a refused call keeps the previous data.
        ArgumentOutOfRangeException.ThrowIfGreaterThan((uint)length, (uint)data.Length);
        _data = data;
        _limit = _length = length;
        _position = 0;
    }

    public void Read(ref bool value) => value = Take(sizeof(byte))[0] != 0;

    public void Read(ref long value) => value = BinaryPrimitives.ReadInt64LittleEndian(Take(sizeof(long)));

    public void Read(ref double value) => value = BinaryPrimitives.ReadDoubleLittleEndian(Take(sizeof(double)));

    public void Read(ref float value) => value = BinaryPrimitives.ReadSingleLittleEndian(Take(sizeof(float)));

    public void Read(ref int value) => value = BinaryPrimitives.ReadInt32LittleEndian(Take(sizeof(int)));

    public void Read(ref short value) => value = BinaryPrimitives.ReadInt16LittleEndian(Take(sizeof(short)));

    public void Read(ref byte value) => value = Take(sizeof(byte))[0];

    public void Read(ref string value) => value = Encoding.UTF8.GetString(Take(ReadLength()));

    /// <summary>
    /// Unlike the other overloads, this returns a shorter array when fewer than size bytes remain.
    /// Callers that need the exact size must check Remaining first.
    /// </summary>
    public void Read(ref byte[] value, int size) => value = Take(Math.Min(size, Remaining)).ToArray();

    public void Reset() => _position = 0;

    public void Dispose() => Load([], 0);

    public override string ToString() => GetType() + " base64 = " + Convert.ToBase64String(_data, 0, _length);

    /// <summary>
    /// Returns a view into _data, not a copy. The unsigned comparison also refuses negative sizes.
    /// </summary>
    private ReadOnlySpan<byte> Take(int size)
    {
        if ((uint)size > (uint)Remaining)
            throw new EndOfStreamException($"{size} bytes were expected, {Remaining} are left.");

        var taken = _data.AsSpan(_position, size);
        _position += size;
        return taken;
    }

    private int ReadLength()
    {
        // Seven bits per byte, lowest group first, with the high bit set while more follow. The
        // bytes 0xAC 0x02 give 44 + (2 << 7) = 300.
        var length = 0u;
        for (var shift = 0; shift < 35; shift += 7)
        {
            var group = Take(sizeof(byte))[0];
            length |= (group & 0x7Fu) << shift;
            if (group < 0x80)
                return (int)length; // Take rejects a negative length
        }

        throw new EndOfStreamException("A string's length prefix is longer than five bytes.");
    }
}
