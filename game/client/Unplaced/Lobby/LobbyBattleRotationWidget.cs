using Grimtread.Client.Session.Rotation;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Unplaced.Lobby;

/// <summary>Holds the UI elements of a button that shows the battle on offer.</summary>
public sealed class LobbyBattleRotationWidget : Component
{
    public required Image ImageIcon { get; init; }

    public required SceneObject NewEventMark { get; init; }

    /// <summary>The battle that is shown; cleared whenever the widget becomes visible.</summary>
    public BattleRotationItem? CurrentItem { get; set; }

    protected override void OnEnabled() => CurrentItem = null;
}
