namespace Vek.Core.Collections;

public static class LinkedListExtentions
{
    /// <summary>Removes every match, keeps the order of the others and tells how many went.</summary>
    public static int RemoveAll<T>(this LinkedList<T> list, Predicate<T> match)
    {
        ArgumentNullException.ThrowIfNull(list);
        ArgumentNullException.ThrowIfNull(match);
        var removed = 0;
        for (var node = list.First; node != null;)
        {
            var next = node.Next;
            if (match(node.Value))
            {
                list.Remove(node);
                removed++;
            }

            node = next;
        }

        return removed;
    }
}
