namespace Vek.Core.Collections;

/// <summary>The fast removals fill the hole with the last element: they take the same time everywhere and do not keep the order.</summary>
public static class ListExtensions
{
    public static void FastRemoveAtIndex<T>(this IList<T> l, int removeElementIndex)
    {
        var last = l.Count - 1;
        l[removeElementIndex] = l[last];
        l.RemoveAt(last);
    }

    /// <summary>Removes the first position that holds this very object.</summary>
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

    /// <summary>Removes every match and tells how many there were.</summary>
    public static int FastRemoveAll<T>(this IList<T> list, Predicate<T> match)
    {
        var removed = 0;
        for (var i = list.Count - 1; i >= 0; i--) // from the end: what moves into a hole has been tested
        {
            if (!match(list[i]))
                continue;

            list.FastRemoveAtIndex(i);
            removed++;
        }

        return removed;
    }

    /// <summary>Adds the object unless the list holds this very one.</summary>
    public static void AddIfNotExist<T>(this IList<T> l, T element) where T : class
    {
        if (IndexOfReference(l, element) < 0)
            l.Add(element);
    }

    /// <summary>Cuts the end off, or fills up with the one given value.</summary>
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

    /// <summary>Any element, each with the same chance.</summary>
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
