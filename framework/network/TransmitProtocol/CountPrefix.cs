namespace Vek.Network.TransmitProtocol;

/// <summary>
/// Serializes an element count as a byte, int16 or int32, whichever is the smallest that fits the declared maximum. The maximum is
/// therefore part of the wire format.
/// </summary>
internal readonly struct CountPrefix(int maximum)
{
    private readonly bool _isByte = maximum <= byte.MaxValue;
    private readonly bool _isShort = maximum <= short.MaxValue;

    public void Write(IWriter writer, int count)
    {
        if (count > (_isByte ? byte.MaxValue : _isShort ? short.MaxValue : int.MaxValue))
            throw new ArgumentOutOfRangeException(nameof(count), count, $"The count prefix for a maximum of {maximum} is too small.");

        if (_isByte)
            writer.Write((byte)count);
        else if (_isShort)
            writer.Write((short)count);
        else
            writer.Write(count);
    }

    /// <summary>Reads the count without validation. It may be negative.</summary>
    public int Read(IReader reader)
    {
        byte small = 0;
        short medium = 0;
        var large = 0;
        if (_isByte)
        {
            reader.Read(ref small);
            return small;
        }

        if (_isShort)
        {
            reader.Read(ref medium);
            return medium;
        }

        reader.Read(ref large);
        return large;
    }

    /// <summary>
    /// Reads the count, and throws if the remaining data can't hold that many elements of <paramref name="minElementSize"/> bytes.
    /// </summary>
    public int Read(IReader reader, int minElementSize)
    {
        var count = Read(reader);
        return count <= reader.Remaining / minElementSize
            ? count
            : throw new EndOfStreamException($"{count} elements were announced, {reader.Remaining} bytes are left.");
    }
}
