/*
 * Counts, after each battle, how often other players fought and won beside the hero, and keeps
 * those counts in the local storage. A player enters the list only through a joint victory, but
 * once listed is updated after later battles too. Friends stay stored and are filtered out when
 * suggestions are read.
 */
using Grimtread.Client.Platform.Storage;
using Grimtread.Client.Session.MatchMaking;
using Grimtread.Model.Battle;
using Grimtread.Model.Messages;
using Grimtread.Model.Rules;
using Vek.Core.Registry;
using Vek.Network.Client;

namespace Grimtread.Client.Social.Friends;

/// <summary>Collects the players with whom the hero has won battles, as suggestions for new friends.</summary>
public sealed class ProposedFriendManager : BaseManager<ProposedFriendManager>
{
    public ProposedFriendManager() => _ = new NetworkEventObserver<BattleFinishEvent>(e => OnBattleFinished(e.BattleResult.Value));

    private static List<PlayerLocalPredicate> Proposals => LocalStorage.Model.ProposedFriends;

    /// <summary>The best suggestions that are not friends yet, by joint victories.</summary>
    public List<PlayerLocalPredicate> GetProposedFriends(int max) => GameConfigStorage.ConfigModel.Common.ProposedFriendsEnabled
        ? [.. Proposals.OrderByDescending(player => player.JointVictories).Where(IsWorthProposing).Take(max)]
        : [];

    public PlayerLocalPredicate? GetProposedFriend(int id) => Proposals.Find(player => player.UserId == id);

    public void TryRemoveProposed(int id)
    {
        if (GetProposedFriend(id) is { } proposal)
            Proposals.Remove(proposal);
    }

    private static bool IsWorthProposing(PlayerLocalPredicate player) =>
        !string.IsNullOrEmpty(player.UserName) && !FriendManager.Instance.HaveFriend(player.UserId);

    /// <summary>
    /// Expects the victories to be counted already, because they decide which entry is dropped.
    /// </summary>
    private static void AddProposal(PlayerLocalPredicate proposal)
    {
        // The limit applies to the entries that were there before.
        var capacity = GameConfigStorage.ConfigModel.Social.SuggestFriendsLimit + 1;
        // The sort is ascending and stable, so TakeLast drops the fewest victories and, among
        // equals, the older entry. With a limit of 2 the capacity is 3: victories 1, 3, 4 plus a
        // new 1 lose the old 1.
        LocalStorage.Model.ProposedFriends = [.. Proposals.Append(proposal).OrderBy(player => player.JointVictories).TakeLast(capacity)];
    }

    private void OnBattleFinished(BattleResult result)
    {
        if (BattleConfigurationStorage.Instance.GetHeroOpponent() is not { } hero)
            return;

        foreach (var opponent in result.Opponents ?? [])
        {
            // A winning mate is a human other than the hero, on the hero's team, when that team
            // has won.
            var isWinningMate = result.VictoryTeamIndex == hero.TeamIndex && opponent.TeamIndex == hero.TeamIndex
                && opponent.UserId != hero.UserId && !opponent.IsBot;
            var known = GetProposedFriend(opponent.UserId);
            if (known == null && !isWinningMate)
                continue;

            // A known proposal is changed in place and needs no new insertion.
            var proposal = known ?? new PlayerLocalPredicate { UserId = opponent.UserId };
            (proposal.UserName, proposal.LastLeague, proposal.LastTrophies) =
                (opponent.PlayerName, opponent.CurrentLeague, opponent.TotalTrophies);
            // Grows for a listed player after lost battles and battles on opposite sides too.
            proposal.JointBattles++;
            if (isWinningMate)
                proposal.JointVictories++;

            if (known == null)
                AddProposal(proposal);
        }
    }
}
