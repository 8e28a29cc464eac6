/*
 * Ties one handler to one event until Unsubscribe, after which OnEvent returns false without
 * calling the handler.
 */
using Vek.Core.Cleaning;
using Vek.Core.Events;

namespace Vek.Core.Unplaced;

/// <summary>A subscription to a <see cref="DirectEvent"/>. References both the event and the handler's target weakly.</summary>
public sealed class DirectEventObserver<T> : IEventObserver, ICleanable where T : DirectEvent
{
    private WeakDelegate<DirectEventObserver<T>>? _unsubscribeHandler;
    private WeakDelegate<T>? _eventHandler;

    internal DirectEventObserver(Action<DirectEventObserver<T>> unsubscribeHandler, Action<T> eventHandler)
    {
        _unsubscribeHandler = new WeakDelegate<DirectEventObserver<T>>(unsubscribeHandler);
        _eventHandler = new WeakDelegate<T>(eventHandler);
    }

    public void Unsubscribe()
    {
        // Must run before the fields are cleared; a second call finds null and does nothing.
        _unsubscribeHandler?.Invoke(this);
        _unsubscribeHandler = null;
        _eventHandler = null;
    }

    public void Cleanup() => Unsubscribe();

    /// <summary>
    /// T must be the launched event's type or a base of it, else the cast throws.
    /// </summary>
    public bool OnEvent(IEvent e) => _eventHandler != null && _eventHandler.Invoke((T)e);
}
