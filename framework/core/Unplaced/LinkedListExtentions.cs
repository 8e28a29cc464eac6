/*
 * Filters a linked list in place in one pass from first to last, unlinking matches as it goes.
 */
namespace Vek.Core.Unplaced;

public static class LinkedListExtentions
{
    /// <summary>Removes all matching elements, preserving order, and returns the number removed.</summary>
    public static int RemoveAll<T>(this LinkedList<T> list, Predicate<T> match)
    {
        ArgumentNullException.ThrowIfNull(list);
        ArgumentNullException.ThrowIfNull(match);
        var removed = 0;
        for (var node = list.First; node != null;)
        {
            // Read before the removal, which clears the node's links; reading it afterwards would
            // end the walk at the first match.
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
