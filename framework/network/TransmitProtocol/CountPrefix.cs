namespace Vek.Network.TransmitProtocol;

/// <summary>
/// How a count travels in front of what it counts: as a byte, an int16 or an int32, just wide enough for the declared maximum. So the
/// maximum is a part of the wire format.
/// </summary>
internal readonly struct CountPrefix(int maximum)
{
    private readonly bool _isByte = maximum <= byte.MaxValue;
    private readonly bool _isShort = maximum <= short.MaxValue;

    public void Write(IWriter writer, int count)
    {
        if (count > (_isByte ? byte.MaxValue : _isShort ? short.MaxValue : int.MaxValue))
            throw new ArgumentOutOfRangeException(nameof(count), count, $"A maximum of {maximum} leaves no room for the count.");

        if (_isByte)
            writer.Write((byte)count);
        else if (_isShort)
            writer.Write((short)count);
        else
            writer.Write(count);
    }

    /// <summary>The count as it was sent: it may be negative.</summary>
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

    /// <summary>The count of elements that take at least so many bytes each. Refuses one that the data cannot hold.</summary>
    public int Read(IReader reader, int minElementSize)
    {
        var count = Read(reader);
        return count <= reader.Remaining / minElementSize
            ? count
            : throw new EndOfStreamException($"{count} elements were announced, {reader.Remaining} bytes are left.");
    }
}
