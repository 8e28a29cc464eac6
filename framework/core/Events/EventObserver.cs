using Vek.Core.Cleaning;

namespace Vek.Core.Events;

/// <summary>
/// One subscription to the events of exactly class T. The handler's owner is held weakly: a screen that is gone stops receiving by
/// itself. So a handler is a method of its owner, never a lambda that captures a local variable, whose hidden owner nobody else holds.
/// </summary>
public sealed class EventObserver<T> : IEventObserver, ICleanable where T : IEvent
{
    public static readonly int EventId = Event.GetEventId<T>();

    private WeakDelegate<T>? _eventHandler;

    public EventObserver()
    {
    }

    public EventObserver(Action<T> handler) => Subscribe(handler);

    /// <summary>Replaces an earlier handler and moves to the end of the order of delivery.</summary>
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

        _eventHandler = null; // its owner is gone, and the bus drops this observer now
        return false;
    }
}
