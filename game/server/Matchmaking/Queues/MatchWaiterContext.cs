using Vek.Cloud.Server;
using Vek.Network.Dispatch;
using Vek.Network.Server;
using Service = Grimtread.Server.Contracts.Service;

namespace Grimtread.Server.Matchmaking.Queues;

/// <summary>A lobby context that holds one waiter for each player it has taken from the queues.</summary>
public abstract class MatchWaiterContext(ContextStorage storage) : BaseContext(storage)
{
    /// <summary>The interval at which the queues are polled, in milliseconds.</summary>
    protected const long QueuePeriod = 200;

    private readonly Dictionary<IClientPeer, MatchWaiter> _waiters = [];

    protected IEnumerable<MatchWaiter> Waiters => _waiters.Values;

    [UpdateHandler(500)]
    public void LogicUpdate()
    {
        foreach (var waiter in _waiters.Values.ToArray())
        {
            if (waiter.IsStopped || waiter.Peer.Destroying)
                Remove(waiter.Peer);
            else
                waiter.Update();
        }
    }

    /// <summary>Adds the waiter and stops the peer's earlier one, which would otherwise stay in its group as an absent player.</summary>
    protected void Add(MatchWaiter waiter)
    {
        Remove(waiter.Peer);
        _waiters.Add(waiter.Peer, waiter);
    }

    protected void Remove(IClientPeer peer)
    {
        if (_waiters.Remove(peer, out var waiter))
            waiter.Stop();
    }

    protected void Dispatch(Service.MatchMakingPendingEvent pending)
    {
        foreach (var waiter in _waiters.Values.Where(waiter => waiter.Token == pending.Token.Value))
            waiter.OnMatchMakingPendingEvent(pending);
    }

    protected void Dispatch(Service.MatchMakingBattleEvent battle)
    {
        foreach (var waiter in _waiters.Values.Where(waiter => waiter.Token == battle.Token.Value))
            waiter.OnMatchMakingBattleEvent(battle);
    }
}
