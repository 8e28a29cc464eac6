/*
 * Copies the hero's name to the label and has the league badge refresh itself, each only when
 * called, so callers must run the matching update after a change.
 */
using Grimtread.Client.UI;
using Grimtread.Client.Unplaced.Leagues;
using Vek.Cloud.Client.Players;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Unplaced.Widgets;

/// <summary>The player's name and league badge.</summary>
public sealed class LobbyPlayerWidget : Component
{
    public required Text LabelName { get; init; }

    public required LeagueIco LeagueIco { get; init; }

    public void UpdateData() => LabelName.Verbatim().Value = Hero.Instance.Player.Name;

    public void UpdateLeagueData() => LeagueIco.UpdateIco();
}
