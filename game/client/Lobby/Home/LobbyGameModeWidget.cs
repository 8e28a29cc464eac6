using Grimtread.Client.Art.Registries;
using Grimtread.Client.Lobby.Modes;
using Grimtread.Client.Session.Rotation;
using Grimtread.Client.UI;
using Vek.Core.Events;
using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Lobby.Home;

/// <summary>Shows the mode of the next battle and opens the mode selection.</summary>
public sealed class LobbyGameModeWidget : Component
{
    private readonly EventObserver<BattleRotationChangedEvent> _rotationObserver = new();

    public required Button Button { get; init; }

    public required Image IconGameMode { get; init; }

    public required Image ImageBackground { get; init; }

    public required Text LabelTitle { get; init; }

    public required Text LabelTeam { get; init; }

    public static LobbyGameModeWidget Create(Transform parent)
    {
        var button = UIKit.PanelButton<Button>(parent, "game mode");
        var art = UIKit.Cover(button.Transform, "title").At(Alignment.Left, 14f, 0f, 150f, 132f);
        var badge = UIKit.Decor(art.Transform, "disc").At(Alignment.BottomRight, 12f, -6f, 56f, 56f);
        UIKit.Label(button.Transform, "[ui_game_mode]").Aligned(Alignment.Left).At(Alignment.Left, 190f, 42f, 276f, 32f);
        UIKit.Icon(button.Transform, "back").Tinted(Theme.TextQuiet).At(Alignment.Right, -12f, 0f, 36f, 36f)
            .Transform.LocalEulerAngles = new Vector3(0f, 0f, 180f);
        return button.Object.Add(new LobbyGameModeWidget
        {
            Button = button,
            IconGameMode = UIKit.Icon(badge.Transform, "flag").Tinted(Theme.TextStrong).Filling(11f),
            ImageBackground = art,
            LabelTitle = UIKit.Title(button.Transform, "").Aligned(Alignment.Left).At(Alignment.Left, 190f, 2f, 268f, 44f),
            LabelTeam = UIKit.Label(button.Transform, "").Aligned(Alignment.Left).At(Alignment.Left, 190f, -38f, 276f, 34f),
        });
    }

    public void ReDraw()
    {
        var mode = BattleRotationManager.Instance.GetRotationConfig().Mode;
        IconGameMode.Sprite = GlobalRegistry.Instance!.GetGameModeIcon(mode);
        ImageBackground.Sprite = GlobalRegistry.Instance.GetGameModeBackground(mode);
        LabelTitle.Value = GameModeTexts.Title(mode);
        LabelTeam.Value = GameModeTexts.Team(mode);
    }

    protected override void OnCreated() => Button.Clicked += () => UIManager.Instance.Show<GameModeWindow>();

    protected override void OnEnabled()
    {
        _rotationObserver.Subscribe(OnRotationChanged);
        ReDraw();
    }

    protected override void OnDisabled() => _rotationObserver.Unsubscribe();

    private void OnRotationChanged(BattleRotationChangedEvent e) => ReDraw();
}
