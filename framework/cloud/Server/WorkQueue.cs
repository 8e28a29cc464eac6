using System.Diagnostics;
using Vek.Core.Logging;

namespace Vek.Cloud.Server;

/// <summary>
/// An unbounded FIFO work queue on a shared or stoppable thread. It occupies at most one slot in the thread's own bounded queue, so no
/// items are dropped. Items are processed one at a time. Every 2 ms, the thread's other queues get their turn.
/// </summary>
/// <param name="handle">Processes an item. An exception is logged, and processing continues.</param>
/// <param name="execute">Schedules a batch of this queue on the thread.</param>
internal sealed class WorkQueue<T>(Action<T> handle, Action<Action> execute)
{
    private const int MaxRetainedCapacity = 1024;

    private static readonly TimeSpan MaxTurn = TimeSpan.FromMilliseconds(2);

    private readonly Lock _lock = new();
    private Queue<T> _waiting = new();
    private Action? _turn;
    private Action? _onEnded;
    private bool _isOpen;
    private bool _hasTurn;
    private bool _hasEnded;

    /// <summary>Queues an item. Returns false if the queue has ended, in which case the caller still owns the item.</summary>
    public bool TryAdd(T item)
    {
        lock (_lock)
        {
            if (_hasEnded)
                return false;

            _waiting.Enqueue(item);
            if (!TryTakeTurn())
                return true;
        }

        execute(_turn!);
        return true;
    }

    /// <summary>Starts processing. Until this is called, items are only buffered.</summary>
    public void Open()
    {
        lock (_lock)
        {
            _isOpen = true;
            if (_waiting.Count == 0 || !TryTakeTurn())
                return;
        }

        execute(_turn!);
    }

    /// <summary>Drains the queue, including items added meanwhile, then rejects new items and invokes the callback on the thread.</summary>
    public void End(Action onEnded)
    {
        lock (_lock)
        {
            _isOpen = true;
            _onEnded ??= onEnded;
            if (!TryTakeTurn())
                return;
        }

        execute(_turn!);
    }

    private bool TryTakeTurn()
    {
        if (!_isOpen || _hasTurn || _hasEnded)
            return false;

        _turn ??= Turn;
        _hasTurn = true;
        return true;
    }

    private void Turn()
    {
        var start = Stopwatch.GetTimestamp();
        while (TryTake(out var item))
        {
            Process(item);
            if (Stopwatch.GetElapsedTime(start) < MaxTurn)
                continue;

            execute(_turn!);
            return;
        }
    }

    private void Process(T item)
    {
        try
        {
            handle(item);
        }
        catch (Exception exception)
        {
            Log.Error(exception);
        }
    }

    /// <summary>Takes the next item. If there is none, gives up the turn and returns false.</summary>
    private bool TryTake(out T item)
    {
        lock (_lock)
        {
            if (_waiting.TryDequeue(out item!))
                return true;

            if (_waiting.Capacity > MaxRetainedCapacity)
                _waiting = new Queue<T>(); // release the memory after a burst

            _hasTurn = false;
            _hasEnded = _onEnded != null;
            if (!_hasEnded)
                return false;
        }

        _onEnded!();
        return false;
    }
}
