/*
 * Serializes arrays of primitives or strings as a count followed by the elements, and byte blocks
 * of an agreed size without a count. In ArrayValueParam, Write checks the length, writes the count
 * and hands over to WriteElements, while ReadValue checks the count and lets ReadElements build
 * the array. Subclasses supply the code for one element and its minimum size; ByteArrayParam also
 * replaces both loops with block operations. FixedByteArrayParam builds on BaseParam directly,
 * since its constructor already fixes the length.
 */
using System.Diagnostics.CodeAnalysis;

namespace Vek.Network.TransmitProtocol;

/// <summary>A count-prefixed array of primitive values. Null is stored as an empty array.</summary>
/// <param name="maxSize">Maximum number of elements. It selects the width of the count, so it must match on both sides.</param>
/// <param name="minElementSize">Minimum serialized size of an element, in bytes.</param>
public abstract class ArrayValueParam<T>(int maxSize, int minElementSize, bool isOptional) : ValueParam<T[]>([], isOptional)
{
    private readonly CountPrefix _count = new(maxSize);

    public override void Write(IWriter writer)
    {
        // The prefix alone wouldn't enforce the maximum: for a maxSize of 10 it is a byte and
        // takes counts up to 255. Throwing before the count is written leaves the writer
        // untouched.
        if (_value.Length > maxSize)
            throw new InvalidOperationException("Wrong array size");

        _count.Write(writer, _value.Length);
        WriteElements(writer);
    }

    protected override void ReadValue(IReader reader)
    {
        // Bounds the count by the remaining data before anything is allocated. With 8 bytes left,
        // an int array of 3 is refused, because 8 / 4 = 2.
        var count = _count.Read(reader, minElementSize);
        // The int16 and int32 prefixes are signed, and a count of -1 passes the comparison with
        // the remaining data.
        if (count < 0)
            throw new EndOfStreamException($"An array cannot have {count} elements.");

        _value = ReadElements(reader, count);
    }

    protected virtual void WriteElements(IWriter writer)
    {
        foreach (var element in _value)
            WriteElement(writer, element);
    }

    protected virtual T[] ReadElements(IReader reader, int count)
    {
        var elements = new T[count];
        // Iterating by ref lets ReadElement fill the array's own slots. A string slot is null
        // until then.
        foreach (ref var element in elements.AsSpan())
            ReadElement(reader, ref element);

        return elements;
    }

    protected abstract void WriteElement(IWriter writer, T element);

    protected abstract void ReadElement(IReader reader, ref T element);
}

public sealed class ByteArrayParam(int maxSize, bool isOptional = false) : ArrayValueParam<byte>(maxSize, sizeof(byte), isOptional)
{
    protected override void WriteElements(IWriter writer) => writer.Write(_value);

    protected override byte[] ReadElements(IReader reader, int count)
    {
        byte[] block = [];
        // The reader may return fewer bytes than asked for, but ReadValue has already checked that
        // count bytes remain.
        reader.Read(ref block, count);
        return block;
    }

    protected override void WriteElement(IWriter writer, byte element) => writer.Write(element);

    protected override void ReadElement(IReader reader, ref byte element) => reader.Read(ref element);
}

public sealed class IntArrayParam(int maxSize, bool isOptional = false) : ArrayValueParam<int>(maxSize, sizeof(int), isOptional)
{
    protected override void WriteElement(IWriter writer, int element) => writer.Write(element);

    protected override void ReadElement(IReader reader, ref int element) => reader.Read(ref element);
}

public sealed class ShortArrayParam(int maxSize, bool isOptional = false) : ArrayValueParam<short>(maxSize, sizeof(short), isOptional)
{
    protected override void WriteElement(IWriter writer, short element) => writer.Write(element);

    protected override void ReadElement(IReader reader, ref short element) => reader.Read(ref element);
}

public sealed class FloatArrayParam(int maxSize, bool isOptional = false) : ArrayValueParam<float>(maxSize, sizeof(float), isOptional)
{
    protected override void WriteElement(IWriter writer, float element) => writer.Write(element);

    protected override void ReadElement(IReader reader, ref float element) => reader.Read(ref element);
}

/// <summary>
/// The minimum is one byte because even an empty string takes up its length prefix.
/// </summary>
public sealed class StringArrayParam(int maxSize, bool isOptional = false) : ArrayValueParam<string>(maxSize, sizeof(byte), isOptional)
{
    protected override void WriteElement(IWriter writer, string element) => writer.Write(element);

    protected override void ReadElement(IReader reader, ref string element) => reader.Read(ref element);
}

/// <summary>A byte array of a fixed size that both sides know. Sent as zeros unless a value of that size was set.</summary>
public sealed class FixedByteArrayParam(int size, bool isOptional = false) : BaseParam(isOptional)
{
    /// <summary>
    /// The setter, Read and Cleanup keep this at size bytes, so Write needs no count. The setter
    /// stores the caller's array itself, so later changes to that array are sent too.
    /// </summary>
    private byte[] _value = new byte[size];

    /// <summary>The bytes. A value of the wrong size is ignored, but still marks the parameter as set.</summary>
    [AllowNull]
    public byte[] Value
    {
        get
        {
            CheckInitialized();
            return _value;
        }

        set
        {
            // A null has no length to match, so it is ignored like a wrong size.
            if (value?.Length == size)
                _value = value;

            IsInitialized = true;
        }
    }

    public override void Write(IWriter writer) => writer.Write(_value);

    public override void Read(IReader reader)
    {
        // Needed because BinaryCacheReader returns a shorter block when data runs out, which would
        // break the fixed length.
        if (reader.Remaining < size)
            throw new EndOfStreamException($"A block of {size} bytes was expected, {reader.Remaining} are left.");

        reader.Read(ref _value, size);
        IsInitialized = true;
    }

    public override void Cleanup()
    {
        // A new array, because callers may still hold the old one through Value.
        _value = new byte[size];
        base.Cleanup();
    }
}
