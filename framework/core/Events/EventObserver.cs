using Vek.Core.Cleaning;

namespace Vek.Core.Events;

/// <summary>
/// A subscription to events of exactly type T on the event bus. It lasts until <see cref="Unsubscribe"/>, or until the handler's target is
/// garbage collected, since it references that weakly. A lambda that captures local variables throws.
/// </summary>
public sealed class EventObserver<T> : IEventObserver, ICleanable where T : IEvent
{
    public static readonly int EventId = Event.GetEventId<T>();

    private WeakDelegate<T>? _eventHandler;

    public EventObserver()
    {
    }

    public EventObserver(Action<T> handler) => Subscribe(handler);

    /// <summary>Subscribes, replacing any previous handler and moving to the end of the dispatch order.</summary>
    public void Subscribe(Action<T> handler)
    {
        Unsubscribe();
        _eventHandler = new WeakDelegate<T>(handler);
        EventDispatcher.Instance.Register<T>(this);
    }

    public void Unsubscribe()
    {
        if (_eventHandler == null)
            return;

        EventDispatcher.Instance.Unregister<T>(this);
        _eventHandler = null;
    }

    public void Cleanup() => Unsubscribe();

    public bool OnEvent(IEvent e)
    {
        if (_eventHandler == null)
            return false;

        if (_eventHandler.Invoke((T)e))
            return true;

        _eventHandler = null; // the target was collected, so the bus removes this observer
        return false;
    }
}
