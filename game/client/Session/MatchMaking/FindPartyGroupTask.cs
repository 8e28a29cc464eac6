using Grimtread.Client.Session.Requests;
using Grimtread.Client.Social.Parties;
using Grimtread.Model.Battle;
using Grimtread.Model.Messages;
using Vek.Core.Events;

namespace Grimtread.Client.Session.MatchMaking;

/// <summary>The party's leader is about to queue the party for a battle.</summary>
public sealed class FindPartyGroupEvent : Event;

/// <summary>Queues the hero's party for the current match.</summary>
public sealed class FindPartyGroupTask(List<BattleOpponent> opponents)
    : LobbyRequestTask<FindPartyGroupTask, FindPartyGroupRequest, FindPartyGroupResponse>
{
    /// <summary>Returns null without a party, or while a member's battle record is missing.</summary>
    public static FindPartyGroupTask? Create()
    {
        var manager = PartyManager.Instance;
        if (manager.Party is not { } party)
            return null;

        var opponents = party.Members.Select(userId => manager.GetMemberInfo(userId)?.BattleOpponent).OfType<BattleOpponent>().ToList();
        if (opponents.Count < party.Members.Count)
            return null;

        var match = MatchMakingScenario.Instance.MatchConfig;
        foreach (var opponent in opponents)
            (opponent.GameMode, opponent.TeamMode, opponent.MapIdentifier) = (match.GameMode, match.TeamMode, match.MapIdentifier);

        return new FindPartyGroupTask(opponents);
    }

    protected override void Fill(FindPartyGroupRequest request) => request.Opponents.SetValues(opponents);
}
