using Vek.Core.Logging;

namespace Grimtread.Model.Chance;

/// <summary>Weighted random choices.</summary>
public static class WeightCalculator
{
    /// <summary>Picks an item at random by integer weights. Logs an error and returns the default if the weights sum to 0.</summary>
    public static T? GetRandomElement<T>(IReadOnlyCollection<T>? items, Func<T, int> weight)
    {
        var rest = Random.Instance.Range(0, items?.Sum(weight) ?? 0);
        foreach (var item in items ?? [])
        {
            rest -= weight(item);
            if (rest < 0)
                return item;
        }

        Log.Error("Collection count and weights must be greater than 0");
        return default;
    }

    /// <summary>
    /// Picks an item at random by float weights. Returns the first item if all weights are 0, and the default for an empty list.
    /// </summary>
    public static T? Draw<T>(this IReadOnlyList<T> items, Func<T, float> weight)
    {
        var rest = Random.Instance.Range(0, items.Sum(weight));
        foreach (var item in items)
        {
            if (rest <= weight(item))
                return item;

            rest -= weight(item);
        }

        return items.Count > 0 ? items[^1] : default; // rounding may carry the draw past all of them
    }
}
