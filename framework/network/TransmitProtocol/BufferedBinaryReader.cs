using System.Buffers.Binary;
using System.Text;

namespace Vek.Network.TransmitProtocol;

/// <summary>
/// Reads values from a stream through a buffer. The caller fills the buffer and looks at <see cref="NumBytesAvailable"/> before it reads:
/// reading never waits for the stream, and reading more than is there throws.
/// </summary>
public sealed class BufferedBinaryReader(Stream stream, int bufferSize) : IDisposable
{
    private readonly byte[] _buffer = new byte[bufferSize];
    private int _bufferOffset;
    private int _numBufferedBytes;

    public int NumBytesAvailable => _numBufferedBytes - _bufferOffset;

    /// <summary>Tops the buffer up. False when the stream ended before it was full, unless nothing was read since the last time.</summary>
    public bool FillBuffer()
    {
        var isUntouched = _bufferOffset == 0 && _numBufferedBytes > 0;
        var unread = _buffer.AsSpan(_bufferOffset, NumBytesAvailable);
        unread.CopyTo(_buffer);
        _bufferOffset = 0;
        _numBufferedBytes = unread.Length;
        _numBufferedBytes += stream.ReadAtLeast(_buffer.AsSpan(unread.Length), bufferSize - unread.Length, throwOnEndOfStream: false);
        return isUntouched || _numBufferedBytes == bufferSize;
    }

    public byte ReadByte() => Take(sizeof(byte))[0];

    public short ReadInt16() => BinaryPrimitives.ReadInt16LittleEndian(Take(sizeof(short)));

    public int ReadInt32() => BinaryPrimitives.ReadInt32LittleEndian(Take(sizeof(int)));

    public long ReadInt64() => BinaryPrimitives.ReadInt64LittleEndian(Take(sizeof(long)));

    public float ReadSingle() => BinaryPrimitives.ReadSingleLittleEndian(Take(sizeof(float)));

    public byte[] ReadArray(int size) => Take(size).ToArray();

    /// <summary>A number in groups of seven bits, the lowest first; all but the last have their high bit set.</summary>
    public int Read7BitEncodedInt()
    {
        var value = 0;
        for (var shift = 0; shift < 35; shift += 7)
        {
            var group = ReadByte();
            value |= (group & 0x7F) << shift;
            if (group < 0x80)
                return value;
        }

        throw new InvalidDataException("A number has more than five groups.");
    }

    /// <summary>A text behind its length in groups of seven bits.</summary>
    public string ReadString() => Encoding.UTF8.GetString(Take(Read7BitEncodedInt()));

    /// <summary>A text behind its length as an int16.</summary>
    public string ReadUTF8() => Encoding.UTF8.GetString(Take(ReadInt16()));

    public void Dispose() => stream.Dispose();

    private ReadOnlySpan<byte> Take(int size)
    {
        if ((uint)size > (uint)NumBytesAvailable)
            throw new EndOfStreamException($"{size} bytes were expected, {NumBytesAvailable} are buffered.");

        var taken = _buffer.AsSpan(_bufferOffset, size);
        _bufferOffset += size;
        return taken;
    }
}
