namespace Vek.Core.Collections;

/// <summary>List helpers. The <c>FastRemove</c> methods move the last element into the gap, so they don't preserve order.</summary>
public static class ListExtensions
{
    public static void FastRemoveAtIndex<T>(this IList<T> l, int removeElementIndex)
    {
        var last = l.Count - 1;
        l[removeElementIndex] = l[last];
        l.RemoveAt(last);
    }

    /// <summary>Removes the first occurrence of the element, compared by reference. Doesn't preserve order.</summary>
    public static bool FastRemove<T>(this IList<T> l, T element) where T : class
    {
        var index = IndexOfReference(l, element);
        if (index < 0)
            return false;

        l.FastRemoveAtIndex(index);
        return true;
    }

    public static bool FastRemoveFirst<T>(this IList<T> list, Predicate<T> match)
    {
        for (var i = 0; i < list.Count; i++)
        {
            if (!match(list[i]))
                continue;

            list.FastRemoveAtIndex(i);
            return true;
        }

        return false;
    }

    /// <summary>Removes all matching elements and returns the number removed. Doesn't preserve order.</summary>
    public static int FastRemoveAll<T>(this IList<T> list, Predicate<T> match)
    {
        var removed = 0;
        for (var i = list.Count - 1; i >= 0; i--) // backwards, so swapped-in elements are already tested
        {
            if (!match(list[i]))
                continue;

            list.FastRemoveAtIndex(i);
            removed++;
        }

        return removed;
    }

    /// <summary>Adds the element unless the list already contains it, compared by reference.</summary>
    public static void AddIfNotExist<T>(this IList<T> l, T element) where T : class
    {
        if (IndexOfReference(l, element) < 0)
            l.Add(element);
    }

    /// <summary>Truncates the list, or pads it with <paramref name="defaultValue"/>.</summary>
    public static void Resize<T>(this List<T> list, int newSize, T defaultValue)
    {
        if (newSize <= list.Count)
        {
            list.RemoveRange(newSize, list.Count - newSize);
            return;
        }

        list.EnsureCapacity(newSize);
        while (list.Count < newSize)
            list.Add(defaultValue);
    }

    /// <summary>Returns a uniformly random element.</summary>
    public static T Random<T>(this IList<T> list) => list[Chance.Random.Instance.Range(0, list.Count)];

    private static int IndexOfReference<T>(IList<T> list, T element) where T : class
    {
        for (var i = 0; i < list.Count; i++)
        {
            if (ReferenceEquals(list[i], element))
                return i;
        }

        return -1;
    }
}
