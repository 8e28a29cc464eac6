/*
 * Picks the dot's sprite from a reward's state, at the player's current trophies or at a count
 * that the caller passes.
 */
using Grimtread.Client.Lobby;
using Grimtread.Model.Leagues;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Unplaced.Leagues;

/// <summary>Marks a league reward on a progress bar by its state.</summary>
public sealed class LobbyLeagueDot : Component
{
    public required Image DotImage { get; init; }

    public float XPos => DotImage.Rect.AnchoredPosition.x + DotImage.Rect.Width / 2f;

    public void SetDotState(LeagueRewardConfig config) => SetDotState(config, LobbyData.User.TotalTrophies.Value);

    /// <summary>
    /// Below the required count the dot is locked without asking the config, and from that count on
    /// GetState decides.
    /// </summary>
    public void SetDotState(LeagueRewardConfig config, int trophiesValue) =>
        DotImage.Sprite = (trophiesValue < config.TrophiesRequired ? LeagueRewardState.Locked : config.GetState(trophiesValue)).GetDot();
}
