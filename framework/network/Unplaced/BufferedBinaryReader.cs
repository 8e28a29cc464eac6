using System.Buffers.Binary;
using System.Text;

namespace Vek.Network.Unplaced;

/// <summary>
/// Buffered binary reader over a stream. Call <see cref="FillBuffer"/> and check <see cref="NumBytesAvailable"/> before reading: reads
/// never block, and reading past the buffered data throws.
/// </summary>
public sealed class BufferedBinaryReader(Stream stream, int bufferSize) : IDisposable
{
    private readonly byte[] _buffer = new byte[bufferSize];
    private int _bufferOffset;
    private int _numBufferedBytes;

    public int NumBytesAvailable => _numBufferedBytes - _bufferOffset;

    /// <summary>
    /// Refills the buffer. Returns false if the stream ended before it was full, unless nothing was consumed since the last fill.
    /// </summary>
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

    /// <summary>
    /// Reads a variable-length integer: seven bits per byte, lowest first, with the high bit set on all but the last byte.
    /// </summary>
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

        throw new InvalidDataException("A 7-bit encoded integer is longer than five bytes.");
    }

    /// <summary>Reads a UTF-8 string with a 7-bit encoded length prefix.</summary>
    public string ReadString() => Encoding.UTF8.GetString(Take(Read7BitEncodedInt()));

    /// <summary>Reads a UTF-8 string with an int16 length prefix.</summary>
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
