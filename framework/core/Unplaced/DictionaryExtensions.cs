/*
 * Adds value searches, merging and a key lookup to dictionaries; the searches and the merge walk
 * entries one by one, so their cost grows with the number of entries.
 */
using Vek.Core.Logging;

namespace Vek.Core.Unplaced;

public static class DictionaryExtensions
{
    /// <summary>Returns the first matching value, or the default value.</summary>
    public static TValue? FindValue<TKey, TValue>(this Dictionary<TKey, TValue> source, Predicate<TValue> matchPredicate)
        where TKey : notnull
    {
        foreach (var value in source.Values)
        {
            if (matchPredicate(value))
                return value;
        }

        // For a value type this can't be told from a match: with int, 0 means either no match or a
        // stored 0.
        return default;
    }

    /// <summary>
    /// Returns a new list, empty when nothing matches.
    /// </summary>
    public static List<TValue> FindValues<TKey, TValue>(this Dictionary<TKey, TValue> source, Predicate<TValue> matchPredicate)
        where TKey : notnull
    {
        var found = new List<TValue>();
        foreach (var value in source.Values)
        {
            if (matchPredicate(value))
                found.Add(value);
        }

        return found;
    }

    /// <summary>Merges the source into the target. A duplicate key keeps the target's value and logs an error.</summary>
    public static Dictionary<TKey, TValue> AddRange<TKey, TValue>(
        this Dictionary<TKey, TValue> mergeTarget, Dictionary<TKey, TValue> mergeSource)
        where TKey : notnull
    {
        foreach (var (key, value) in mergeSource)
        {
            // A conflict doesn't end the merge: {1: a} with {1: b, 2: c} gives {1: a, 2: c} and
            // one error.
            if (!mergeTarget.TryAdd(key, value))
                Log.Error("Cant merge dictionaries cause have not resolved key");
        }

        return mergeTarget;
    }

    public static bool FastTryGetValue<TKey, TValue>(this IDictionary<TKey, TValue> target, TKey key, out TValue? value) =>
        target.TryGetValue(key, out value);
}
