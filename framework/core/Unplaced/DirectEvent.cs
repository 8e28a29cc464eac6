using Vek.Core.Events;

namespace Vek.Core.Unplaced;

/// <summary>An event with its own list of observers, which subscribe to the instance instead of the event bus.</summary>
public class DirectEvent : IEvent
{
    private readonly EventObserverAggregator _eventObserverAggregator = new();

    public virtual void Launch() => _eventObserverAggregator.Invoke(this);

    public DirectEventObserver<T> Subscribe<T>(Action<T> handler) where T : DirectEvent
    {
        var observer = new DirectEventObserver<T>(Unsubscribe, handler);
        _eventObserverAggregator.Add(observer);
        return observer;
    }

    private void Unsubscribe<T>(DirectEventObserver<T> observer) where T : DirectEvent => _eventObserverAggregator.Remove(observer);
}
