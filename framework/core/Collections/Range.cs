using Newtonsoft.Json;
using Vek.Core.Json;
using Vek.Core.Numbers;

namespace Vek.Core.Collections;

/// <summary>A closed interval of int or float. The order of the bounds is not validated.</summary>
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

    /// <summary>Checks whether the range contains the value, with a small tolerance at the bounds.</summary>
    public static bool IsFit(this Range<float> range, float value) =>
        (range.Min <= value || range.Min.IsApproximatelyEqual(value)) && (value <= range.Max || range.Max.IsApproximatelyEqual(value));

    /// <summary>Checks whether all the ranges overlap each other.</summary>
    public static bool IsCorresponds(this List<Range<int>> ranges)
    {
        // Intervals that overlap pairwise always share a common point.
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
