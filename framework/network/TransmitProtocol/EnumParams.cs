/*
 * Transmits enums as one, two or four bytes, depending on the class chosen and not on the enum's
 * underlying type. EnumParam holds the value and marks it as set, and the derived classes pass it
 * through a pair of Convert methods, which by default go through a long with NumberOf and ValueOf.
 * Overrides of the two must mirror each other for values to survive the round trip. Received
 * numbers aren't compared with the enum's defined members.
 */
using System.Runtime.CompilerServices;

namespace Vek.Network.TransmitProtocol;

/// <summary>An enum, serialized as its numeric value.</summary>
/// <param name="defaultValue">The initial value. <see cref="Cleanup"/> resets it to 0 instead.</param>
public abstract class EnumParam<T>(T defaultValue, bool isOptional) : BaseParam(isOptional), IObjectParam
    where T : struct, Enum
{
    protected T _value = defaultValue;

    public virtual T Value
    {
        get
        {
            CheckInitialized();
            return _value;
        }

        set
        {
            _value = value;
            IsInitialized = true;
        }
    }

    /// <summary>
    /// Goes through the virtual Value, so overrides apply here too. Null can't be unboxed to T and
    /// throws.
    /// </summary>
    object? IObjectParam.Value
    {
        get => Value;
        set => Value = (T)value!;
    }

    public override void Cleanup()
    {
        _value = default;
        base.Cleanup();
    }

    /// <summary>
    /// Chosen by type rather than size because the sign matters: the bits 0xFF are 255 in a byte
    /// enum and -1 in an sbyte enum. BitCast also requires both types to have the same size.
    /// </summary>
    private protected static long NumberOf(T value) => Type.GetTypeCode(typeof(T)) switch
    {
        TypeCode.Byte => Unsafe.BitCast<T, byte>(value),
        TypeCode.SByte => Unsafe.BitCast<T, sbyte>(value),
        TypeCode.Int16 => Unsafe.BitCast<T, short>(value),
        TypeCode.UInt16 => Unsafe.BitCast<T, ushort>(value),
        TypeCode.Int32 => Unsafe.BitCast<T, int>(value),
        TypeCode.UInt32 => Unsafe.BitCast<T, uint>(value),
        _ => Unsafe.BitCast<T, long>(value),
    };

    /// <summary>Converts a number to the enum, truncating it to the underlying type.</summary>
    private protected static T ValueOf(long number) => Unsafe.SizeOf<T>() switch
    {
        sizeof(byte) => Unsafe.BitCast<byte, T>((byte)number),
        sizeof(short) => Unsafe.BitCast<short, T>((short)number),
        sizeof(int) => Unsafe.BitCast<int, T>((int)number),
        _ => Unsafe.BitCast<long, T>(number),
    };
}

/// <summary>An enum serialized as one byte. Override the conversions if the wire values differ from the enum's.</summary>
public class GenericByteParam<T>(T defaultValue, bool isOptional = false) : EnumParam<T>(defaultValue, isOptional)
    where T : struct, Enum
{
    /// <summary>The value. Reading it throws if it is unset.</summary>
    public override T Value
    {
        get => IsInitialized ? base.Value : throw NotInitialized();
        set => base.Value = value;
    }

    /// <summary>
    /// Uses the field because the Value getter throws when unset; an unset parameter sends its
    /// current default.
    /// </summary>
    public override void Write(IWriter writer) => writer.Write(Convert(_value));

    public override void Read(IReader reader)
    {
        byte number = 0;
        reader.Read(ref number);
        // The base setter also marks the parameter as set.
        base.Value = Convert(number);
    }

    protected virtual byte Convert(T value) => (byte)NumberOf(value);

    /// <summary>
    /// The byte arrives unsigned. A -1 goes out as 255 and comes back as -1 in an sbyte enum, but
    /// as 255 in an int enum.
    /// </summary>
    protected virtual T Convert(byte value) => ValueOf(value);

    private InvalidOperationException NotInitialized()
    {
        // Logs the parameter's owner and description, which the exception doesn't carry.
        CheckInitialized();
        return new InvalidOperationException("Not initialized");
    }
}

/// <summary>An enum serialized as an int16.</summary>
public class GenericShortParam<T>(T defaultValue, bool isOptional = false) : EnumParam<T>(defaultValue, isOptional)
    where T : struct, Enum
{
    public override void Write(IWriter writer) => writer.Write(Convert(_value));

    public override void Read(IReader reader)
    {
        short number = 0;
        reader.Read(ref number);
        Value = Convert(number);
    }

    protected virtual short Convert(T value) => (short)NumberOf(value);

    /// <summary>
    /// The int16 keeps its sign, so -1 survives in an int enum, while 40000 comes back as -25536.
    /// </summary>
    protected virtual T Convert(short value) => ValueOf(value);
}

/// <summary>An enum serialized as an int32.</summary>
public class GenericIntParam<T>(T defaultValue, bool isOptional = false) : EnumParam<T>(defaultValue, isOptional)
    where T : struct, Enum
{
    public override void Write(IWriter writer) => writer.Write(Convert(_value));

    public override void Read(IReader reader)
    {
        var number = 0;
        reader.Read(ref number);
        Value = Convert(number);
    }

    /// <summary>
    /// Keeps the low 32 bits. A uint enum survives that through ValueOf, but a long enum loses its
    /// upper half.
    /// </summary>
    protected virtual int Convert(T value) => (int)NumberOf(value);

    protected virtual T Convert(int value) => ValueOf(value);
}
