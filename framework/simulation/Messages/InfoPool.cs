using System.Collections.Concurrent;
using Vek.Network;

namespace Vek.Simulation.Messages;

/// <summary>
/// Recycles the infos of the world's ticks. A client uses its network pool for that. A server has none, since its messages cross threads;
/// it uses these queues, which a room's fiber takes from and the sending threads return to.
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
