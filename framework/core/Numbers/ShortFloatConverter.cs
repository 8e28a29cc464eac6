using Vek.Core.Logging;

namespace Vek.Core.Numbers;

/// <summary>Quantizes a float in a known range to 16 bits.</summary>
public sealed class ShortFloatConverter(float minValue, float maxValue)
{
    private const float ShortRange = 65535f;

    private readonly float _diffValue = maxValue - minValue;

    public float MinValue { get; } = minValue;

    public float MaxValue { get; } = maxValue;

    public bool IsValid(float value) => value >= MinValue && value <= MaxValue;

    public short ToShort(float value)
    {
        if (IsValid(value))
            return (short)((int)((value - MinValue) / _diffValue * ShortRange) + short.MinValue);

        Log.Error(string.Format("value = {2} should be between {0} and {1}", MinValue, MaxValue, value));
        return value > MaxValue ? short.MaxValue : short.MinValue;
    }

    public float ToFloat(short value) => MinValue + (value - short.MinValue) / ShortRange * _diffValue;
}
