using System.Collections;

namespace Vek.Core.Unplaced;

/// <summary>Fixed-size ring buffer, indexed backwards from the newest entry. Unwritten slots hold the default value.</summary>
public sealed class CyclicContainer<T>(int size) : IEnumerable<T>
{
    private readonly T[] _items = new T[size];
    private int _currentIndex;

    public int Size => _items.Length;

    /// <summary>Advances by one slot, then gets or sets it. Setting overwrites the oldest entry, which becomes the newest.</summary>
    public T Next
    {
        get
        {
            Advance();
            return _items[_currentIndex];
        }

        set
        {
            Advance();
            _items[_currentIndex] = value;
        }
    }

    public T Current => this[0];

    public T Previous => this[1];

    /// <summary>The entry <paramref name="decrement"/> steps before the newest one.</summary>
    public T this[int decrement]
    {
        get => _items[IndexOf(decrement)];
        set => _items[IndexOf(decrement)] = value;
    }

    public static CyclicContainer<T> operator ++(CyclicContainer<T> container)
    {
        container.Advance();
        return container;
    }

    public void ApplyForeach(Action<T> action)
    {
        foreach (var item in this)
            action(item);
    }

    /// <summary>Enumerates from the newest entry to the oldest.</summary>
    public Enumerator GetEnumerator() => new(this);

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    private void Advance() => _currentIndex = (_currentIndex + 1) % _items.Length;

    private int IndexOf(int decrement)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(decrement);
        ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual(decrement, _items.Length);
        var index = _currentIndex - decrement;
        return index < 0 ? index + _items.Length : index;
    }

    public struct Enumerator(CyclicContainer<T> owner) : IEnumerator<T>
    {
        private int _currentIndex = -1;

        public T Current { get; private set; } = default!;

        readonly object? IEnumerator.Current => Current;

        public bool MoveNext()
        {
            if (_currentIndex + 1 >= owner.Size)
                return false;

            Current = owner[++_currentIndex];
            return true;
        }

        public void Reset()
        {
            _currentIndex = -1;
            Current = default!;
        }

        public readonly void Dispose()
        {
        }
    }
}
