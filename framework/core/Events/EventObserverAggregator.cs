using Vek.Core.Logging;

namespace Vek.Core.Events;

/// <summary>
/// The observers of one event type, in subscription order. An observer added during a dispatch is called from the next one; a removal
/// during a dispatch is deferred until the next outermost dispatch begins.
/// </summary>
public sealed class EventObserverAggregator : IEventObserverAggregator
{
    private readonly List<IEventObserver> _activeObservers = [];
    private readonly List<IEventObserver> _observersForRecycle = [];

    private int _callCounter;

    public void Invoke(IEvent e)
    {
        if (_callCounter == 0)
            Recycle();

        _callCounter++;
        try
        {
            var count = _activeObservers.Count;
            for (var i = 0; i < count; i++)
                Deliver(_activeObservers[i], e);
        }
        finally
        {
            _callCounter--;
        }
    }

    public void Add(IEventObserver observer) => _activeObservers.Add(observer);

    public void Remove(IEventObserver observer)
    {
        if (_callCounter == 0)
            _activeObservers.Remove(observer);
        else
            _observersForRecycle.Add(observer);
    }

    private void Deliver(IEventObserver observer, IEvent e)
    {
        try
        {
            // An observer that just unsubscribed is already queued for removal. A second entry would remove its next subscription too.
            if (!observer.OnEvent(e) && !_observersForRecycle.Contains(observer))
                Remove(observer);
        }
        catch (Exception exception)
        {
            Log.Error(exception);
        }
    }

    private void Recycle()
    {
        foreach (var observer in _observersForRecycle)
            _activeObservers.Remove(observer);

        _observersForRecycle.Clear();
    }
}
