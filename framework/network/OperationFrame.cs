using System.Runtime.CompilerServices;
using Vek.Core.Logging;
using Vek.Network.TransmitProtocol;

namespace Vek.Network;

/// <summary>
/// The frame around every operation. Wire format: an int32 with the number of bytes that follow; a byte with the kind in its low three bits
/// and a checksum of the length in the rest; the operation code; protocol-specific fields; the body.
/// </summary>
internal readonly struct OperationFrame<TKind>
    where TKind : struct, Enum
{
    private const int KindBits = 3;
    private const int KindMask = (1 << KindBits) - 1;
    private const int CheckModulus = 31;

    private readonly long _end;
    private readonly int _length;

    private OperationFrame(TKind kind, int length, long end)
    {
        Kind = kind;
        _length = length;
        _end = end;
    }

    public TKind Kind { get; }

    /// <summary>The number of bytes after the length itself.</summary>
    public int Length => _length;

    /// <summary>Reserves space for the length and kind. Pass the result to <see cref="TryFinish"/>.</summary>
    public static long Begin(IWriter writer)
    {
        var start = writer.Position;
        writer.Write(0);
        writer.Write((byte)0);
        return start;
    }

    /// <summary>Fills in the length and kind. If the operation didn't fit, rewinds the writer and returns false.</summary>
    public static bool TryFinish(IWriter writer, long start, TKind kind)
    {
        if (writer.HasOverflowed)
        {
            writer.Rewind(start);
            return false;
        }

        var end = writer.Position;
        var length = (int)(end - start) - sizeof(int);
        writer.Position = start;
        writer.Write(length);
        writer.Write((byte)(Unsafe.BitCast<TKind, byte>(kind) | length % CheckModulus << KindBits));
        writer.Position = end;
        return true;
    }

    /// <summary>
    /// Reads the length and kind. After an invalid length the next frame can't be located, so the remaining data is skipped.
    /// </summary>
    public static bool TryRead(IReader reader, int minLength, out OperationFrame<TKind> frame)
    {
        var length = 0;
        byte kindAndCheck = 0;
        reader.Read(ref length);
        var available = reader.Remaining;
        var end = reader.Position + length;
        reader.Read(ref kindAndCheck);

        var kind = (byte)(kindAndCheck & KindMask);
        frame = new OperationFrame<TKind>(Unsafe.BitCast<byte, TKind>(kind), length, end);
        if (length >= minLength && length <= available && length % CheckModulus == kindAndCheck >> KindBits)
            return true;

        Log.PeerError($"NetworkOperationFactory: Invalid checksum when deserialing. Operation type ( possible ) = {frame.Kind}");
        reader.Position += reader.Remaining;
        return false;
    }

    /// <summary>Limits the reader to this frame until the result is disposed, so that a body can't read into later frames.</summary>
    public Confinement Confine(IReader reader)
    {
        var confinement = new Confinement(reader, reader.Limit);
        reader.Limit = _end;
        return confinement;
    }

    /// <summary>Moves the reader to the next frame.</summary>
    public void Skip(IReader reader) => reader.Position = _end;

    /// <summary>Checks that the body ended exactly at the end of the frame. If not, logs an error and skips the frame.</summary>
    public bool IsReadToEnd(IReader reader, byte operationCode)
    {
        if (reader.Position == _end)
            return true;

        var read = reader.Position - (_end - _length);
        Log.PeerError($"NetworkOperationFactory: Operation length ( {read} ) is not equal to expected length ( {_length} ). "
            + $"Operation type ( possible ) = {Kind}Operation code ( possible ) = {operationCode}");
        Skip(reader);
        return false;
    }

    public readonly struct Confinement(IReader reader, long outerLimit) : IDisposable
    {
        public void Dispose() => reader.Limit = outerLimit;
    }
}
