using System.Collections.Concurrent;

namespace Vek.Core.Events;

/// <summary>Base class of events raised on the client's global event bus. Create a new instance for each launch.</summary>
public abstract class Event : IEvent
{
    private static readonly ConcurrentDictionary<Type, int> Ids = new();

    private static int _lastId;

    protected Event() => EventId = IdOf(GetType());

    /// <summary>ID of the concrete event type, unique within this process.</summary>
    public int EventId { get; }

    public static int GetEventId<T>() where T : IEvent => IdOf(typeof(T));

    public virtual void Launch() => EventDispatcher.Instance.Dispatch(this);

    // A counter instead of a hash: two types with colliding hashes would receive each other's events.
    private static int IdOf(Type type) => Ids.GetOrAdd(type, static _ => Interlocked.Increment(ref _lastId));
}
