using Vek.Core.Logging;

namespace Grimtread.Model.Chance;

/// <summary>Choices by chance in which some things are likelier than others.</summary>
public static class WeightCalculator
{
    /// <summary>One of the items, each as likely as its weight says; none, with an error line, when nothing has a weight.</summary>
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

    /// <summary>The same with fractions, for content that may leave weights out: then it is the first item. None of no items.</summary>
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
