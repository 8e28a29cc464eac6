namespace Vek.Core.Events;

public interface IEventObserver
{
    /// <summary>Handles an event. Returns false if the observer is dead and must be removed.</summary>
    bool OnEvent(IEvent e);
}
