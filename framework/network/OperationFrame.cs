using System.Runtime.CompilerServices;
using Vek.Core.Logging;
using Vek.Network.TransmitProtocol;

namespace Vek.Network;

/// <summary>
/// The frame around every operation: an int32 with the number of bytes after it; a byte with the kind in its low three bits and a check of
/// that number in the others; then the operation code, what the protocol in question adds, and the body.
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

    /// <summary>Leaves room for length and kind. The result goes to <see cref="TryFinish"/>.</summary>
    public static long Begin(IWriter writer)
    {
        var start = writer.Position;
        writer.Write(0);
        writer.Write((byte)0);
        return start;
    }

    /// <summary>
    /// Fills in length and kind. When the operation did not fit, nothing of it stays in the writer and the result is false.
    /// </summary>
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
    /// Reads length and kind. A length that cannot be true leaves no way to find the next frame either, so the rest of the data is given
    /// up.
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

        Log.Error($"NetworkOperationFactory: Invalid checksum when deserialing. Operation type ( possible ) = {frame.Kind}");
        reader.Position += reader.Remaining;
        return false;
    }

    /// <summary>Keeps the reader inside this frame until the result is disposed of: a body must never read the frames after it.</summary>
    public Confinement Confine(IReader reader)
    {
        var confinement = new Confinement(reader, reader.Limit);
        reader.Limit = _end;
        return confinement;
    }

    /// <summary>Goes on to the next frame.</summary>
    public void Skip(IReader reader) => reader.Position = _end;

    /// <summary>
    /// True when the body ended where the frame ends. Otherwise it was not understood: that is reported and the frame skipped.
    /// </summary>
    public bool IsReadToEnd(IReader reader, byte operationCode)
    {
        if (reader.Position == _end)
            return true;

        var read = reader.Position - (_end - _length);
        Log.Error($"NetworkOperationFactory: Operation length ( {read} ) is not equal to expected length ( {_length} ). "
            + $"Operation type ( possible ) = {Kind}Operation code ( possible ) = {operationCode}");
        Skip(reader);
        return false;
    }

    public readonly struct Confinement(IReader reader, long outerLimit) : IDisposable
    {
        public void Dispose() => reader.Limit = outerLimit;
    }
}
