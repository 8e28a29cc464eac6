using System.Diagnostics.CodeAnalysis;

namespace Vek.Network.TransmitProtocol;

/// <summary>An array of plain values behind its count. No array is kept as an empty one.</summary>
/// <param name="maxSize">The most elements that are sent. It decides how wide the count is, so both ends must declare the same.</param>
/// <param name="minElementSize">The fewest bytes that an element takes.</param>
public abstract class ArrayValueParam<T>(int maxSize, int minElementSize, bool isOptional) : ValueParam<T[]>([], isOptional)
{
    private readonly CountPrefix _count = new(maxSize);

    public override void Write(IWriter writer)
    {
        if (_value.Length > maxSize)
            throw new InvalidOperationException("Wrong array size");

        _count.Write(writer, _value.Length);
        WriteElements(writer);
    }

    protected override void ReadValue(IReader reader)
    {
        var count = _count.Read(reader, minElementSize);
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

public sealed class StringArrayParam(int maxSize, bool isOptional = false) : ArrayValueParam<string>(maxSize, sizeof(byte), isOptional)
{
    protected override void WriteElement(IWriter writer, string element) => writer.Write(element);

    protected override void ReadElement(IReader reader, ref string element) => reader.Read(ref element);
}

/// <summary>A block whose size both ends know. Without a value of that size it is sent as zeros.</summary>
public sealed class FixedByteArrayParam(int size, bool isOptional = false) : BaseParam(isOptional)
{
    private byte[] _value = new byte[size];

    /// <summary>A value of another size is not taken over, though the parameter counts as set.</summary>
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
            if (value?.Length == size)
                _value = value;

            IsInitialized = true;
        }
    }

    public override void Write(IWriter writer) => writer.Write(_value);

    public override void Read(IReader reader)
    {
        if (reader.Remaining < size)
            throw new EndOfStreamException($"A block of {size} bytes was expected, {reader.Remaining} are left.");

        reader.Read(ref _value, size);
        IsInitialized = true;
    }

    public override void Cleanup()
    {
        _value = new byte[size];
        base.Cleanup();
    }
}
