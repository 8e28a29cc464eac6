using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;

namespace Grimtread.Client.Unplaced.Leagues;

/// <summary>Holds the UI elements of the main screen's league bar.</summary>
public sealed class LobbyLeagueProgressWidget : Component
{
    public required Slider LeagueProgress { get; init; }

    public required Text TrophiesCount { get; init; }
}
