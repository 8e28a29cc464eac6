using Grimtread.Client.Session.Rotation;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Lobby.Modes;

/// <summary>The parts of a button that shows the battle on offer.</summary>
public sealed class LobbyBattleRotationWidget : Component
{
    public required Image ImageIcon { get; init; }

    public required SceneObject NewEventMark { get; init; }

    /// <summary>Cleared whenever the widget becomes visible.</summary>
    public BattleRotationItem? CurrentItem { get; set; }

    protected override void OnEnabled() => CurrentItem = null;
}
