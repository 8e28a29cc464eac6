using System.Collections.Concurrent;
using Vek.Network;

namespace Vek.Simulation.Messages;

/// <summary>
/// Pools the per-tick object updates. A client uses its network pool. A server has none, because its messages cross threads, so it uses
/// these queues: room fibers rent from them and the sending threads return to them.
/// </summary>
public static class InfoPool
{
    /// <summary>Returns an info without values. Releasing it, or the event that it was added to, recycles it.</summary>
    public static T Rent<T>()
        where T : InfoParam, new() =>
        NetworkPool.IsEnabled ? NetworkPool.GetParam<T>()
        : Idle<T>.Queue.TryDequeue(out var info) ? (T)info
        : new T { Origin = Idle<T>.Queue };

    private static class Idle<T>
    {
        public static readonly ConcurrentQueue<InfoParam> Queue = new();
    }
}
