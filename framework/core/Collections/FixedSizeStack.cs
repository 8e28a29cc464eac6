namespace Vek.Core.Collections;

/// <summary>A bounded stack that discards its oldest entry when full.</summary>
public sealed class FixedSizeStack<T>(int maxSize)
{
    // The first node is the top.
    private readonly LinkedList<T> _list = new();

    public int Count => _list.Count;

    public void Push(T value)
    {
        if (_list.Count != maxSize || _list.Last is not { } oldest)
        {
            _list.AddFirst(value);
            return;
        }

        _list.Remove(oldest);
        oldest.Value = value;
        _list.AddFirst(oldest);
    }

    public T Pop()
    {
        var top = Top;
        _list.Remove(top);
        return top.Value;
    }

    public T Peek() => Top.Value;

    public void Clear() => _list.Clear();

    public bool Contains(T value) => _list.Contains(value);

    /// <summary>Returns a live view of the stack, from top to bottom.</summary>
    public IEnumerable<T> GetEnumerable() => _list;

    private LinkedListNode<T> Top => _list.First ?? throw new InvalidOperationException("The Stack is empty");
}
