/*
 * Lets the dispatcher notify and edit one event id's observers.
 */
namespace Vek.Core.Events;

public interface IEventObserverAggregator
{
    void Invoke(IEvent e);

    void Add(IEventObserver observer);

    void Remove(IEventObserver observer);
}
