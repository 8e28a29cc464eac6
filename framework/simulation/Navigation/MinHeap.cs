/*
 * Keeps a binary tree in an array, with the smallest element at index 0 and the children of index
 * i at 2i + 1 and 2i + 2. Adding appends an element and sifts it up; removing moves the last one
 * to the root and sifts it down. A changed value moves nothing by itself, as elements are compared
 * only during these sifts.
 */
namespace Vek.Simulation.Navigation;

/// <summary>
/// A binary min-heap. Unlike a queue with fixed priorities, it compares the elements' current values, so they may change while queued.
/// </summary>
public sealed class MinHeap<T>(Comparison<T>? comparison = null)
{
    private const int InitialCapacity = 4;

    private Comparison<T> _comparison = comparison ?? Comparer<T>.Default.Compare;
    private T[] _arr = new T[InitialCapacity];

    public int Count { get; private set; }

    /// <summary>Sets the comparison for future operations. Existing elements are not reordered.</summary>
    public void SetComparer(Comparison<T> comparison) => _comparison = comparison;

    public void Add(T item)
    {
        if (Count == _arr.Length)
            Array.Resize(ref _arr, Count * 2);

        _arr[Count] = item;
        SiftUp(Count++);
    }

    public T Remove()
    {
        var top = Peek();
        // Peek has already thrown if the heap was empty. With one element, Count drops to 0 and
        // the sift finds no children.
        _arr[0] = _arr[--Count];
        SiftDown(0);
        return top;
    }

    public T Peek() => Count > 0 ? _arr[0] : throw new InvalidOperationException("pathfinder :: the heap is empty");

    public void Clear() => Count = 0;

    private void SiftUp(int index)
    {
        while (index > 0)
        {
            var parent = (index - 1) / 2;
            if (!IsSmaller(index, parent))
                return;

            (_arr[index], _arr[parent]) = (_arr[parent], _arr[index]);
            index = parent;
        }
    }

    private void SiftDown(int index)
    {
        while (true)
        {
            var smallest = index;
            // With 4 elements, index 1 has child 3 but not 4, which the Count check skips.
            for (var child = 2 * index + 1; child <= 2 * index + 2 && child < Count; child++)
            {
                if (IsSmaller(child, smallest))
                    smallest = child;
            }

            if (smallest == index)
                return;

            (_arr[index], _arr[smallest]) = (_arr[smallest], _arr[index]);
            index = smallest;
        }
    }

    /// <summary>
    /// Equal elements don't swap, so ties stop a sift.
    /// </summary>
    private bool IsSmaller(int index, int than) => _comparison(_arr[index], _arr[than]) < 0;
}
