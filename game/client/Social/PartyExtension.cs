using Grimtread.Model;
using Grimtread.Model.MatchMaking;
using Grimtread.Model.Social;

namespace Grimtread.Client.Social;

/// <summary>Queries about a party from the local player's point of view.</summary>
public static class PartyExtension
{
    public static bool IsReady(this PartyMemberInfo? memberInfo) =>
        memberInfo is { CurrentActivity: PartyMemberInfo.Activity.BattleReady, BattleOpponent: not null };

    /// <summary>True when the local player is the party's only member.</summary>
    public static bool IsAlone(this Party? party) => party?.Members is [var member] && member == LocalPlayer.Current.UserId;

    public static bool IsLeader(this Party? party) => party?.LeaderUserId == LocalPlayer.Current.UserId;

    /// <summary>The battle that the leader has selected, or null while the leader's state is unknown.</summary>
    public static BattleRotationInfo? PartyBattleRotation(this Party party) =>
        LocalPlayer.Current.FindPartyMember(party.LeaderUserId)?.SelectedBattleRotation;
}
