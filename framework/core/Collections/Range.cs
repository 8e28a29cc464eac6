using Newtonsoft.Json;
using Vek.Core.Json;
using Vek.Core.Numbers;

namespace Vek.Core.Collections;

/// <summary>A closed interval of int or float. Nothing keeps the bounds in order.</summary>
[JsonType("range")]
[JsonConverter(typeof(RangeJsonConverter))]
public struct Range<T>(T min, T max) where T : struct
{
    public T Min = min;
    public T Max = max;

    public static Range<T> Default() => default;

    public override readonly string ToString() => "{ min = " + Min + ", max = " + Max + " }";
}

public static class RangeExtension
{
    public static bool IsFit(this Range<int> range, int value) => range.Min <= value && value <= range.Max;

    /// <summary>Forgives a value that misses a bound by a rounding error.</summary>
    public static bool IsFit(this Range<float> range, float value) =>
        (range.Min <= value || range.Min.IsApproximatelyEqual(value)) && (value <= range.Max || range.Max.IsApproximatelyEqual(value));

    /// <summary>True when every two ranges have an integer in common.</summary>
    public static bool IsCorresponds(this List<Range<int>> ranges)
    {
        // Intervals that meet in pairs all meet in one place.
        var highestMin = int.MinValue;
        var lowestMax = int.MaxValue;
        foreach (var range in ranges)
        {
            highestMin = Math.Max(highestMin, range.Min);
            lowestMax = Math.Min(lowestMax, range.Max);
        }

        return highestMin <= lowestMax;
    }
}
