using Vek.Core.Logging;

namespace Vek.Core.Numbers;

/// <summary>Quantizes a float in a known range to one byte.</summary>
/// <param name="debugData">Identifies the value in out-of-range error messages.</param>
public sealed class ByteFloatConverter(float minValue, float maxValue, string? debugData = null)
{
    private const float ByteRange = 255f;

    private readonly float _diffValue = maxValue - minValue;

    public float MinValue { get; } = minValue;

    public float MaxValue { get; } = maxValue;

    public byte ToByte(float value)
    {
        if (value >= MinValue && value <= MaxValue)
            return (byte)((value - MinValue) / _diffValue * ByteRange);

        Log.Error(string.Format("value = {2} should be between {0} and {1}; {3}", MinValue, MaxValue, value, debugData));
        return value > MaxValue ? byte.MaxValue : byte.MinValue;
    }

    public float ToFloat(byte value) => MinValue + value / ByteRange * _diffValue;
}
