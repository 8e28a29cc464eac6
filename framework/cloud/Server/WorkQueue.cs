using Vek.Core.Logging;

namespace Vek.Cloud.Server;

/// <summary>
/// The work of one owner on a thread that it shares or that may stop. However much waits here, it takes one place in the thread's own
/// queue, which drops what it has no room for; so nothing is lost. Items are handled one at a time and in order.
/// </summary>
/// <param name="handle">What is done with an item. A failure is logged and the next item follows.</param>
/// <param name="execute">Puts a turn of this queue on the thread.</param>
internal sealed class WorkQueue<T>(Action<T> handle, Action<Action> execute)
{
    private const int MaxRetainedCapacity = 1024;

    private readonly Lock _lock = new();
    private List<T> _waiting = [];
    private List<T> _inWork = [];
    private Action? _turn;
    private Action? _onEnded;
    private bool _isOpen;
    private bool _hasTurn;
    private bool _isOver;

    /// <summary>False when the queue has ended: then the item is the caller's to deal with.</summary>
    public bool TryAdd(T item)
    {
        lock (_lock)
        {
            if (_isOver)
                return false;

            _waiting.Add(item);
            if (!TryTakeTurn())
                return true;
        }

        execute(_turn!);
        return true;
    }

    /// <summary>Until now items have only been collected.</summary>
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

    /// <summary>Handles what waits, and what comes meanwhile, then takes no more and calls back on the thread.</summary>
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
        if (!_isOpen || _hasTurn || _isOver)
            return false;

        _turn ??= Turn;
        _hasTurn = true;
        return true;
    }

    private void Turn()
    {
        lock (_lock)
            (_waiting, _inWork) = (_inWork, _waiting);

        foreach (var item in _inWork)
        {
            try
            {
                handle(item);
            }
            catch (Exception failure)
            {
                Log.Error(failure);
            }
        }

        _inWork.Clear();
        if (_inWork.Capacity > MaxRetainedCapacity)
            _inWork = []; // a flood is over

        bool goesOn;
        bool isOver;
        lock (_lock)
        {
            goesOn = _hasTurn = _waiting.Count > 0;
            isOver = _isOver = !goesOn && _onEnded != null;
        }

        // Between two turns the thread serves its other owners.
        if (goesOn)
            execute(_turn!);
        else if (isOver)
            _onEnded!();
    }
}
