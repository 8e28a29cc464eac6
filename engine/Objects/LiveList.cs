namespace Vek.Engine.Objects;

/// <summary>A list of enabled components that may be modified while it is being iterated.</summary>
public sealed class LiveList<T> where T : Component
{
    private readonly List<T?> _items = [];
    private int _runs;

    public int Count { get; private set; }

    public void Add(T item)
    {
        _items.Add(item);
        Count++;
    }

    public void Remove(T item)
    {
        var place = _items.IndexOf(item);
        if (place < 0)
            return;

        Count--;
        if (_runs > 0)
            _items[place] = null;
        else
            _items.RemoveAt(place);
    }

    /// <summary>Calls an action for each item, in insertion order. An item's exception is logged once, and the others still run.</summary>
    public void Run(Action<T> call)
    {
        _runs++;
        for (var i = 0; i < _items.Count; i++)
        {
            var item = _items[i];
            if (item == null)
                continue;

            try
            {
                call(item);
            }
            catch (Exception exception)
            {
                item.Report(Callbacks.EngineWork, exception);
            }
        }

        if (--_runs == 0)
            _items.RemoveAll(static item => item == null);
    }
}
