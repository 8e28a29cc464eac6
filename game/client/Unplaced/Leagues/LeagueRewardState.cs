/*
 * Derives a reward's state from the user's claimed rewards and a trophy count, and maps that state
 * to a dot sprite.
 */
using Grimtread.Client.Lobby;
using Grimtread.Model.Leagues;
using Vek.Engine.UI;

namespace Grimtread.Client.Unplaced.Leagues;

public enum LeagueRewardState
{
    Locked,
    Available,
    Claimed,
}

public static class LeagueRewardStates
{
    /// <summary>
    /// The claimed check comes first, so a claimed reward stays claimed even if the trophies are
    /// below its requirement. With 500 required, 499 is Locked and 500 is Available.
    /// </summary>
    public static LeagueRewardState GetState(this LeagueRewardConfig reward, int trophies) =>
        LobbyData.User.ClaimedRewards.Contains(reward.Identifier) ? LeagueRewardState.Claimed
        : trophies >= reward.TrophiesRequired ? LeagueRewardState.Available
        : LeagueRewardState.Locked;

    /// <summary>The dot that marks a reward in this state on a progress bar.</summary>
    public static Sprite GetDot(this LeagueRewardState state) => Sprite.Load(state switch
    {
        LeagueRewardState.Available => "disc-gold",
        LeagueRewardState.Claimed => "badge-green",
        _ => "disc-dark",
    });
}
