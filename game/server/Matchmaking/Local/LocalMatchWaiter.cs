using Grimtread.Model.Battle;
using Grimtread.Model.MatchMaking;
using Grimtread.Server.Matchmaking.Groups;
using Grimtread.Server.Matchmaking.Queues;
using Vek.Network.Server;

namespace Grimtread.Server.Matchmaking.Local;

public sealed class LocalMatchWaiter(IMatchMaking matchMaking, MatchMakingGroupStorage groups, IClientPeer peer, BattleOpponent opponent)
    : MatchWaiter(matchMaking, MatchMakingType.Local, peer, opponent, NewToken())
{
    protected override void Join()
    {
        groups.ProcessJoin(new MatchMakingQuery(Token, Opponent, lobbyServerId: 1, lobbyChannel: string.Empty, tierId: 1));
        LogInfo($"user id = {Opponent.UserId} sent join local matching request");
    }

    protected override void Leave() => groups.ProcessLeave(Token);
}
