/*
 * Answers questions about a friend by combining the friend's own data with the hero's id, the
 * registered user statuses and the current party. The party checks build on each other, and a
 * missing status or party counts as not being in one. Bot friends are converted here into the same
 * Friend type as real ones.
 */
using Grimtread.Client.Platform.Storage;
using Grimtread.Client.Social.Parties;
using Grimtread.Client.Social.Presence;
using Grimtread.Model.Social;
using Vek.Cloud.Client.Players;
using Vek.Core.Time;

namespace Grimtread.Client.Social.Friends;

public static class FriendsExtensions
{
    /// <summary>True when the hero sent the invitation.</summary>
    public static bool IsOutcomingInvite(this Friend friend) => friend.InitiatorUserId == Hero.Instance.UserId;

    /// <summary>The localisation key of the status; empty for a user who is offline.</summary>
    public static string GetFrientStatusLabel(this UserStatus status) => status.OnlineStatus switch
    {
        OnlineStatus.LobbyOnline => "[ui_social_online_label]",
        OnlineStatus.MatchMaking => "[ui_social_in_group_label]",
        _ => status.InBattle() ? "[ui_social_in_battle_label]" : "",
    };

    /// <summary>
    /// A finished battle still counts as being in battle.
    /// </summary>
    public static bool InBattle(this UserStatus status) => status.OnlineStatus is OnlineStatus.BattleStarted or OnlineStatus.BattleFinished;

    /// <summary>
    /// Without a status the comparison with null yields false.
    /// </summary>
    public static bool IsInParty(this Friend friend) => friend.Status?.PartySize > 0;

    public static bool IsInOtherParty(this Friend friend) => friend.IsInParty() && !IsInHeroParty(friend);

    /// <summary>
    /// Each condition must hold. The do-not-disturb flag comes from the registered status, and a
    /// user without one can't be invited. The party is checked twice, since the friend's status and
    /// the hero's member list are separate sources.
    /// </summary>
    public static bool CanBePartyInvited(this Friend friend) =>
        friend.Relationship == FriendRelationship.Friends
        && friend.Status.IsOnline()
        && UserStatusManager.Instance.GetUserStatus(friend.FriendUserId) is { IsPartyDnD: false }
        && !friend.IsInParty()
        && !IsInHeroParty(friend);

    /// <summary>Presents a bot friend as an outgoing invitation that waits for an answer.</summary>
    public static Friend ToFriend(this PlayerLocalPredicate bot) => new()
    {
        FriendUserId = bot.UserId,
        InitiatorUserId = Hero.Instance.UserId,
        FriendName = bot.UserName ?? "",
        Relationship = FriendRelationship.Pending,
        Status = new UserStatus
        {
            UserId = bot.UserId,
            Name = bot.UserName ?? "",
            OnlineStatus = OnlineStatus.LobbyOnline,
            Trophies = bot.LastTrophies,
            Timestamp = TimeInfo.GlobalTimestamp,
        },
    };

    /// <summary>
    /// Comparing with true turns the null of a hero without a party into false.
    /// </summary>
    private static bool IsInHeroParty(Friend friend) => PartyManager.Instance.Party?.IsUserExist(friend.FriendUserId) == true;
}
