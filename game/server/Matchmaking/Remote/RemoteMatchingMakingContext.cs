/*
 * Takes players and parties from the shared queues and keeps a remote waiter for each peer. Its
 * 200 ms update follows the current matchmaking type, while the inherited 500 ms update drives the
 * waiters and removes the stopped ones. Service events come in through the two handlers and are
 * passed on by token, so one event may reach several members of a party, or nobody.
 */
using Grimtread.Model.MatchMaking;
using Grimtread.Server.Contracts;
using Grimtread.Server.Matchmaking.Queues;
using Vek.Cloud.Server;
using Vek.Cloud.Service;
using Vek.Core.Logging;
using Vek.Network.Dispatch;
using Vek.Network.Service;
using Service = Grimtread.Server.Contracts.Service;

namespace Grimtread.Server.Matchmaking.Remote;

/// <summary>Relays this lobby server's parties, and its lone players while the service is available, to the matchmaking service.</summary>
public sealed class RemoteMatchingMakingContext(ContextStorage storage, IMatchMaking matchMaking) : MatchWaiterContext(storage)
{
    [UpdateHandler(QueuePeriod)]
    internal void PoppingUpdate()
    {
        if (matchMaking.CurrentMatchMakingType == MatchMakingType.Local)
            PopBackLocalQueue();
        else
            matchMaking.PopCommonQueue((peer, opponent) => Take(RemoteMatchWaiter.ForPlayer(matchMaking, this, peer, opponent)));
        // Parties are taken under either type. While the type is local, the next update hands
        // these waiters over to local matchmaking.
        matchMaking.PopPartyQueue((peer, party) => Take(RemoteMatchWaiter.ForParty(matchMaking, this, peer, party)));
        // Quits come last, so that a player who joined and quit between two updates is taken and
        // then removed, not left waiting.
        matchMaking.PopGlobalQuitQueue(Remove);
    }

    [ServiceEventHandler(ServiceEventCode.MatchMakingPending)]
    internal void OnMatchMakingPendingEvent(IServiceEvent serviceEvent)
    {
        var pending = (Service.MatchMakingPendingEvent)serviceEvent;
        Log.Info("global matchmaking :: on matchmaking pending event for token = " + pending.Token.Value);
        Dispatch(pending);
    }

    [ServiceEventHandler(ServiceEventCode.MatchMakingBattle)]
    internal void OnMatchMakingBattleEvent(IServiceEvent serviceEvent)
    {
        var battle = (Service.MatchMakingBattleEvent)serviceEvent;
        Log.Info("global matchmaking :: on matchmaking battle event for token = " + battle.Token.Value);
        Dispatch(battle);
    }

    private void Take(RemoteMatchWaiter? waiter)
    {
        // Null means that no waiter could be made for the party member, who is then skipped.
        if (waiter == null)
            return;
        matchMaking.QuitLocalQueue(waiter.Peer); // an earlier request may have fallen back to local matchmaking
        Add(waiter);
    }

    /// <summary>Hands every waiting player to local matchmaking, party members one by one.</summary>
    private void PopBackLocalQueue()
    {
        // Stopped waiters stay in the collection until the inherited update removes them. Without
        // the filter, their players would be queued again every 200 ms.
        foreach (var waiter in Waiters.Where(waiter => !waiter.IsStopped))
        {
            waiter.Stop();
            matchMaking.JoinLocalQueue(waiter.Peer, waiter.Opponent);
        }
    }
}
