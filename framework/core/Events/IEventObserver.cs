namespace Vek.Core.Events;

public interface IEventObserver
{
    /// <summary>False tells the caller that the observer is dead and must be removed.</summary>
    bool OnEvent(IEvent e);
}
