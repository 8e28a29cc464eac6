/*
 * Wraps numeric types as message parameters that can be given a range. The generic base keeps the
 * bounds and tests them in Check, while each sealed class picks the reader and writer overload for
 * its number type. Sending and receiving use the _value field directly, so the range guards only
 * what local code sets. The integer types up to 32 bits also offer an int view.
 */
using System.Numerics;

namespace Vek.Network.TransmitProtocol;

/// <summary>A number with optional bounds. They are checked when the value is set, not when it is deserialized.</summary>
public abstract class NumberParam<T> : ValueParam<T>
    where T : struct, INumber<T>
{
    private readonly T _minValue;
    private readonly T _maxValue;
    /// <summary>
    /// Tells "no bounds" from bounds of 0 to 0. Without it, an unbounded parameter would reject
    /// everything but 0, the default of both fields.
    /// </summary>
    private readonly bool _hasBounds;

    private protected NumberParam(bool isOptional)
        : base(default, isOptional)
    {
    }

    /// <summary>
    /// Both ends are inclusive, and minValue must not exceed maxValue, or Check would reject every
    /// number. The initial value is 0 even if the range excludes it, as 1 to 10 does.
    /// </summary>
    private protected NumberParam(T minValue, T maxValue, bool isOptional)
        : base(default, isOptional)
    {
        _minValue = minValue;
        _maxValue = maxValue;
        _hasBounds = true;
    }

    protected sealed override void Check(T value)
    {
        if (_hasBounds && (value < _minValue || value > _maxValue))
            throw new ArgumentOutOfRangeException(nameof(value), value, $"The value must be from {_minValue} to {_maxValue}.");
    }
}

public sealed class ByteParam : NumberParam<byte>, IIntegerParam
{
    public ByteParam()
        : base(false)
    {
    }

    public ByteParam(bool isOptional)
        : base(isOptional)
    {
    }

    public ByteParam(byte minValue, byte maxValue, bool isOptional = false)
        : base(minValue, maxValue, isOptional)
    {
    }

    int IIntegerParam.Value
    {
        get => Value;
        // The test comes before the cast, which could turn 300 into 44. The assignment then
        // applies the parameter's own bounds, so 200 still throws if they are 0 to 100.
        set => Value = value is >= byte.MinValue and <= byte.MaxValue
            ? (byte)value
            : throw new ArgumentOutOfRangeException(nameof(value), value, "The value must fit in one byte.");
    }

    /// <summary>
    /// An unset required parameter initially goes out as 0, because ParamsCollection writes it
    /// anyway to keep the reader aligned.
    /// </summary>
    public override void Write(IWriter writer) => writer.Write(_value);

    protected override void ReadValue(IReader reader) => reader.Read(ref _value);
}

public sealed class ShortParam : NumberParam<short>, IIntegerParam
{
    public ShortParam()
        : base(false)
    {
    }

    public ShortParam(bool isOptional)
        : base(isOptional)
    {
    }

    public ShortParam(short minValue, short maxValue, bool isOptional = false)
        : base(minValue, maxValue, isOptional)
    {
    }

    /// <summary>The value as an int. Setting it truncates to 16 bits.</summary>
    int IIntegerParam.Value
    {
        get => Value;
        // The bounds see the value after the cast: 70,000 becomes 4,464.
        set => Value = (short)value;
    }

    public override void Write(IWriter writer) => writer.Write(_value);

    protected override void ReadValue(IReader reader) => reader.Read(ref _value);
}

/// <summary>
/// The inherited Value is already an int, so it implements IIntegerParam without a conversion.
/// </summary>
public sealed class IntParam : NumberParam<int>, IIntegerParam
{
    public IntParam()
        : base(false)
    {
    }

    public IntParam(bool isOptional)
        : base(isOptional)
    {
    }

    public IntParam(int minValue, int maxValue, bool isOptional = false)
        : base(minValue, maxValue, isOptional)
    {
    }

    public override void Write(IWriter writer) => writer.Write(_value);

    protected override void ReadValue(IReader reader) => reader.Read(ref _value);
}

public sealed class LongParam : NumberParam<long>
{
    public LongParam()
        : base(false)
    {
    }

    public LongParam(bool isOptional)
        : base(isOptional)
    {
    }

    public LongParam(long minValue, long maxValue, bool isOptional = false)
        : base(minValue, maxValue, isOptional)
    {
    }

    public override void Write(IWriter writer) => writer.Write(_value);

    protected override void ReadValue(IReader reader) => reader.Read(ref _value);
}

public sealed class FloatParam : NumberParam<float>
{
    public FloatParam()
        : base(false)
    {
    }

    public FloatParam(bool isOptional)
        : base(isOptional)
    {
    }

    public FloatParam(float minValue, float maxValue, bool isOptional = false)
        : base(minValue, maxValue, isOptional)
    {
    }

    public override void Write(IWriter writer) => writer.Write(_value);

    protected override void ReadValue(IReader reader) => reader.Read(ref _value);
}

/// <summary>
/// UniversalParam picks this for a boxed double but FloatParam for a boxed float, because it looks
/// up the exact type.
/// </summary>
public sealed class DoubleParam : NumberParam<double>
{
    public DoubleParam()
        : base(false)
    {
    }

    public DoubleParam(bool isOptional)
        : base(isOptional)
    {
    }

    public DoubleParam(double minValue, double maxValue, bool isOptional = false)
        : base(minValue, maxValue, isOptional)
    {
    }

    public override void Write(IWriter writer) => writer.Write(_value);

    protected override void ReadValue(IReader reader) => reader.Read(ref _value);
}
