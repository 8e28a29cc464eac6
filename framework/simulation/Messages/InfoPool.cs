using Vek.Core.Pools;
using Vek.Network;

namespace Vek.Simulation.Messages;

/// <summary>
/// Pools the per-tick object updates and the clients' movement reports. A client uses its network pool. A server has none, because its
/// messages cross threads, so it uses pools of its own.
/// </summary>
public static class InfoPool
{
    /// <summary>The number of idle infos of a type that a server keeps. A flood of reports must not take its memory for good.</summary>
    private const int MaxIdle = 10_000;

    /// <summary>Returns an info without values. Releasing it, or the event that it was added to, recycles it.</summary>
    public static T Rent<T>()
        where T : InfoParam, new() =>
        NetworkPool.IsEnabled ? NetworkPool.GetParam<T>()
        : (T)Server<T>.Pool.Acquire();

    private static class Server<T>
        where T : InfoParam, new()
    {
        public static readonly ObjectPool<InfoParam> Pool = new(MaxIdle) { Constructor = static () => new T { Origin = Pool } };
    }
}
