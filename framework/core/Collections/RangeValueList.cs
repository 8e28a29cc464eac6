using Vek.Core.Json;
using Vek.Core.Logging;

namespace Vek.Core.Collections;

public struct RangeValue<TRange, TValue>(Range<TRange> range, TValue value) where TRange : struct
{
    public Range<TRange> Range = range;
    public TValue Value = value;
}

/// <summary>Maps a number to the value of the first range that contains it.</summary>
[Serializable]
public sealed class RangeValueList<TRange, TValue> where TRange : struct
{
    public List<RangeValue<TRange, TValue>> Distribution = [];

    /// <summary>Returns the value for a number. If no range contains it, logs an error and returns the first value.</summary>
    public TValue? GetValue(TRange valueFromRange)
    {
        var comparer = Comparer<TRange>.Default;
        foreach (var item in Distribution)
        {
            if (comparer.Compare(item.Range.Min, valueFromRange) <= 0 && comparer.Compare(valueFromRange, item.Range.Max) <= 0)
                return item.Value;
        }

        Log.Error("range value list :: cannot find any value for " + valueFromRange + " items = " + Distribution.ToJsonString(true));
        return Distribution.Count > 0 ? Distribution[0].Value : default;
    }
}
