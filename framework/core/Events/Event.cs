using System.Collections.Concurrent;

namespace Vek.Core.Events;

/// <summary>Base of everything that client code announces on the process-wide bus. Each launch uses a new object.</summary>
public abstract class Event : IEvent
{
    private static readonly ConcurrentDictionary<Type, int> Ids = new();

    private static int _lastId;

    protected Event() => EventId = IdOf(GetType());

    /// <summary>The number of the object's concrete class in this process.</summary>
    public int EventId { get; }

    public static int GetEventId<T>() where T : IEvent => IdOf(typeof(T));

    public virtual void Launch() => EventDispatcher.Instance.Dispatch(this);

    // Counted, not hashed: two classes that shared a hash would receive each other's events.
    private static int IdOf(Type type) => Ids.GetOrAdd(type, static _ => Interlocked.Increment(ref _lastId));
}
