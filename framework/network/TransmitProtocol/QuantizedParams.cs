using Vek.Core.Geometry;
using Vek.Core.Logging;
using Vek.Core.Numbers;

namespace Vek.Network.TransmitProtocol;

/// <summary>A float in a known range, quantized to one byte.</summary>
public sealed class ByteFloatParam(ByteFloatConverter converter, bool isOptional = false) : ValueParam<float>(0, isOptional)
{
    public override void Write(IWriter writer) => writer.Write(converter.ToByte(_value));

    protected override void ReadValue(IReader reader)
    {
        byte packed = 0;
        reader.Read(ref packed);
        _value = converter.ToFloat(packed);
    }

    protected override void Check(float value)
    {
        if (value < converter.MinValue || value > converter.MaxValue)
        {
            var message = $"value = {value}; min = {converter.MinValue} max = {converter.MaxValue}";
            throw new ArgumentOutOfRangeException(nameof(value), message);
        }
    }
}

/// <summary>A float in a known range, quantized to 16 bits. An out-of-range value is logged when set and clamped when sent.</summary>
public sealed class ShortFloatParam(ShortFloatConverter converter, bool isOptional = false) : ValueParam<float>(0, isOptional)
{
    public override void Write(IWriter writer) => writer.Write(converter.ToShort(_value));

    protected override void ReadValue(IReader reader) => _value = reader.ReadFloat(converter);

    protected override void Check(float value) => converter.IsInRange(value);
}

/// <summary>A 2D position or offset, with each component quantized to 16 bits in a known range.</summary>
public sealed class ShortVector2Param(ShortFloatConverter xConverter, ShortFloatConverter yConverter, bool isOptional = false)
    : ValueParam<Vector2>(default, isOptional)
{
    /// <summary>Always throws. Lists of this type need a creator that supplies the converters.</summary>
    public ShortVector2Param()
        : this(null!, null!) => throw new NotSupportedException("A ShortVector2Param needs the converters of its components.");

    public override void Write(IWriter writer)
    {
        writer.Write(xConverter.ToShort(_value.x));
        writer.Write(yConverter.ToShort(_value.y));
    }

    protected override void ReadValue(IReader reader)
    {
        _value.x = reader.ReadFloat(xConverter);
        _value.y = reader.ReadFloat(yConverter);
    }

    protected override void Check(Vector2 value)
    {
        if (!(xConverter.IsInRange(value.x) & yConverter.IsInRange(value.y)))
            Log.Error("Parameter is not valid");
    }
}

/// <summary>A 2D direction, serialized as a 16-bit angle and read back as a unit vector.</summary>
public sealed class ShortDirectionParam(bool isOptional) : BaseParam(isOptional), IObjectParam
{
    private static readonly ShortFloatConverter AngleConverter = new(-180, 180);

    // Degrees, counter-clockwise from Vector2.Up.
    private float _angle;

    public ShortDirectionParam()
        : this(false)
    {
    }

    public Vector2 Value
    {
        get
        {
            CheckInitialized();
            return Vector2.Up.Rotated(_angle);
        }

        set
        {
            if (value.IsZero)
                Log.Error("Value cannot be a zero vector");

            _angle = Vector2.SignedAngle(Vector2.Up, value);
            IsInitialized = true;
        }
    }

    object? IObjectParam.Value
    {
        get => Value;
        set => Value = (Vector2)value!;
    }

    public override void Write(IWriter writer) => writer.Write(AngleConverter.ToShort(_angle));

    public override void Read(IReader reader)
    {
        _angle = reader.ReadFloat(AngleConverter);
        IsInitialized = true;
    }

    public override void Cleanup()
    {
        _angle = 0;
        base.Cleanup();
    }
}

internal static class ShortFloatExtensions
{
    // A range around 0 can't represent exactly 0, so tiny values snap to it. Otherwise stationary objects would drift.
    private const float ZeroThreshold = 0.001f;

    public static float ReadFloat(this IReader reader, ShortFloatConverter converter)
    {
        short packed = 0;
        reader.Read(ref packed);
        var value = converter.ToFloat(packed);
        return MathF.Abs(value) < ZeroThreshold ? 0 : value;
    }

    /// <summary>Checks the range and logs an error if the value is outside it.</summary>
    public static bool IsInRange(this ShortFloatConverter converter, float value)
    {
        if (converter.IsValid(value))
            return true;

        Log.Error($"value is invalid: cur = {value} min = {converter.MinValue} max = {converter.MaxValue}");
        return false;
    }
}
