using Grimtread.Model.Battle;
using Grimtread.Model.MatchMaking;
using Grimtread.Server.Matchmaking.Groups;
using Grimtread.Server.Matchmaking.Queues;
using Vek.Cloud.Server;
using Vek.Network.Dispatch;
using Vek.Network.Server;
using Service = Grimtread.Server.Contracts.Service;

namespace Grimtread.Server.Matchmaking.Local;

/// <summary>Matches the players of this lobby server among themselves, while the matchmaking service is unavailable.</summary>
public sealed class LocalMatchingMakingContext : MatchWaiterContext
{
    private readonly IMatchMaking _matchMaking;
    private readonly MatchMakingGroupStorage _groups;

    public LocalMatchingMakingContext(ContextStorage storage, IMatchMaking matchMaking)
        : base(storage)
    {
        _matchMaking = matchMaking;
        _groups = new MatchMakingGroupStorage(() => new LocalMatchGroupHandler(this));
        _groups.OnGroupAdded += CreateTimer(MatchMakingGroupStorage.UpdatePeriod, _groups.Update).Start;
    }

    public void OnMatchMakingPendingEvent(Service.MatchMakingPendingEvent pending) => Dispatch(pending);

    public void OnMatchMakingBattleEvent(Service.MatchMakingBattleEvent battle) => Dispatch(battle);

    [UpdateHandler(QueuePeriod)]
    internal void PoppingUpdate()
    {
        if (_matchMaking.CurrentMatchMakingType == MatchMakingType.Local)
            _matchMaking.PopCommonQueue(AddWaiter);
        _matchMaking.PopLocalJoinQueue(AddWaiter);
        _matchMaking.PopLocalQuitQueue(Remove);
    }

    private void AddWaiter(IClientPeer peer, BattleOpponent opponent) => Add(new LocalMatchWaiter(_matchMaking, _groups, peer, opponent));
}
