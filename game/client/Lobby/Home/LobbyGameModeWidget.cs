using Grimtread.Client.Art.Registries;
using Grimtread.Client.Lobby.Modes;
using Grimtread.Client.Session.Rotation;
using Grimtread.Client.UI;
using Vek.Core.Events;
using Vek.Engine.Drawing;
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

    public required Text LabelTitle { get; init; }

    public required Text LabelTeam { get; init; }

    public static LobbyGameModeWidget Create(Transform parent)
    {
        var button = UIKit.PanelButton<Button>(parent, "game mode");
        var plate = UIKit.Decor(button.Transform, "plate").Tinted(Color.Hex("#C8694A")).At(Alignment.Left, 22f, 0f, 116f, 116f);
        return button.Object.Add(new LobbyGameModeWidget
        {
            Button = button,
            IconGameMode = UIKit.Icon(plate.Transform, "flag").Tinted(Theme.TextStrong).Filling(20f),
            LabelTitle = UIKit.Title(button.Transform, "").Aligned(Alignment.Left).At(Alignment.Left, 160f, 20f, 300f, 44f),
            LabelTeam = UIKit.Label(button.Transform, "").Aligned(Alignment.Left).At(Alignment.Left, 160f, -22f, 300f, 36f),
        });
    }

    public void ReDraw()
    {
        var mode = BattleRotationManager.Instance.GetRotationConfig().Mode;
        IconGameMode.Sprite = GlobalRegistry.Instance!.GetGameModeIcon(mode);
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
