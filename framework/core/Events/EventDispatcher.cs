/*
 * Routes events to their observers through one aggregator per event id. Register creates the
 * aggregator when an id gets its first observer; Dispatch looks it up by the event's own id and
 * lets it call the observers. An event whose id has no aggregator is dropped silently.
 */
using Vek.Core.Registry;

namespace Vek.Core.Events;

/// <summary>The global event bus. Main thread only.</summary>
public sealed class EventDispatcher
{
    private readonly Dictionary<int, IEventObserverAggregator> _eventObserverAggregators = [];

    private EventDispatcher() => ProcessState.OnReset(Reset);

    public static EventDispatcher Instance { get; } = new();

    public void Dispatch<T>(T incomingEvent) where T : Event
    {
        if (_eventObserverAggregators.TryGetValue(incomingEvent.EventId, out var observers))
            observers.Invoke(incomingEvent);
    }

    /// <summary>
    /// Registering the same observer twice makes the aggregator call it twice per event.
    /// </summary>
    public void Register<T>(IEventObserver observer) where T : IEvent
    {
        if (!_eventObserverAggregators.TryGetValue(EventObserver<T>.EventId, out var observers))
        {
            observers = new EventObserverAggregator();
            _eventObserverAggregators.Add(EventObserver<T>.EventId, observers);
        }

        observers.Add(observer);
    }

    /// <summary>
    /// An aggregator left empty stays in the dictionary for later registrations.
    /// </summary>
    public void Unregister<T>(IEventObserver observer) where T : IEvent
    {
        if (_eventObserverAggregators.TryGetValue(EventObserver<T>.EventId, out var observers))
            observers.Remove(observer);
    }

    /// <summary>Removes all observers, to isolate tests from each other.</summary>
    public void Reset() => _eventObserverAggregators.Clear();
}
