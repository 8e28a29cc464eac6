namespace Vek.Engine.Objects;

/// <summary>Components that take part in something while they are on. They may come and go while the list runs.</summary>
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

    /// <summary>Calls each in the order in which they came. One that fails is reported once and the others go on.</summary>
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
            catch (Exception failure)
            {
                item.Report(Callbacks.EngineWork, failure);
            }
        }

        if (--_runs == 0)
            _items.RemoveAll(static item => item == null);
    }
}
