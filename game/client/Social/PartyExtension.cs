using Grimtread.Model;
using Grimtread.Model.MatchMaking;
using Grimtread.Model.Social;

namespace Grimtread.Client.Social;

/// <summary>A party as the player in front of this program sees it.</summary>
public static class PartyExtension
{
    public static bool IsReady(this PartyMemberInfo? memberInfo) =>
        memberInfo is { CurrentActivity: PartyMemberInfo.Activity.BattleReady, BattleOpponent: not null };

    /// <summary>The player is its only member.</summary>
    public static bool IsAlone(this Party? party) => party?.Members is [var member] && member == LocalPlayer.Current.UserId;

    public static bool IsLeader(this Party? party) => party?.LeaderUserId == LocalPlayer.Current.UserId;

    /// <summary>What the leader has chosen to play; none while nothing is known of the leader.</summary>
    public static BattleRotationInfo? PartyBattleRotation(this Party party) =>
        LocalPlayer.Current.FindPartyMember(party.LeaderUserId)?.SelectedBattleRotation;
}
