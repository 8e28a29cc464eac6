using System.Collections;
using Grimtread.Client.Art.Registries;
using Grimtread.Client.Hud;
using Grimtread.Client.Lobby.Home;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.Session.Profile;
using Grimtread.Client.Session.Rotation;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Effects;
using Grimtread.Model;
using Vek.Engine.Objects;
using Vek.Engine.Routines;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Lobby.Presentations;

/// <param name="Callback">Runs once when the player confirms the presentation.</param>
public sealed record GameModePresentationWindowArgs(GameMode GameMode, Action? Callback) : IWindowArgs;

/// <summary>Announces a game mode. Showing it marks the mode as presented; confirming it selects the mode.</summary>
[Window(WindowItemType.Widget)]
public sealed class GameModePresentationWindow : Window
{
    // Keeps the click that opened the window from closing it again.
    private const float AcceptDelay = 1f;

    private GameMode _gameMode;
    private Action? _callback;

    public required Text LabelTitle { get; init; }

    public required Text LabelTeam { get; init; }

    public required Text LabelDescription { get; init; }

    public required Image ImageIcon { get; init; }

    public required Image ImageBackground { get; init; }

    public required Button ButtonMain { get; init; }

    /// <summary>The continue button; interactable once the window accepts a confirmation.</summary>
    public required Button ButtonContinue { get; init; }

    public static SceneObject Build()
    {
        var parts = PresentationTemplate.Create("game mode presentation", "[ui_presentation_window_desc_mode]");
        var root = parts.Frame.Root;
        UIParticles.Rays(root, Theme.OwnVehicle.WithAlpha(0.3f), 1500f).AsFirstSibling();
        UIKit.Solid(root, Theme.PanelDeep.WithAlpha(0.6f)).AsFirstSibling();
        var card = UIKit.Decor(root, "panel").At(Alignment.Center, 0f, 56f, 1080f, 600f).Rect;
        var background = UIKit.Cover(card, "title").Filling(14f, 140f, 14f, 14f);
        root.Get<WindowFadeAnimator>()!.Body = card;
        return parts.Frame.Attach(new GameModePresentationWindow
        {
            LabelTitle = parts.Title,
            LabelTeam = UIKit.Title(card, "", 28f).Tinted(Theme.OwnVehicle).Aligned(Alignment.Left).Filling(144f, 88f, 24f, 472f),
            LabelDescription = UIKit.Label(card, "", 26f).Tinted(Theme.TextStrong).Wrapped().Aligned(Alignment.TopLeft)
                .Filling(144f, 14f, 24f, 514f),
            ImageBackground = background,
            ImageIcon = UIKit.Icon(card, "flag").At(Alignment.BottomLeft, 30f, 28f, 88f, 88f),
            ButtonMain = parts.Main,
            ButtonContinue = parts.Continue,
        });
    }

    public override void OnShow(IWindowArgs? args)
    {
        LobbyBlurWidget.Show();
        (_gameMode, _callback) = (GameModePresentationWindowArgs)args!;
        InternalLocalProfile.SetGameModePresented(_gameMode);
        Sounds.Play(Sounds.Clips.UIUnlockSkin);
        LabelTitle.Value = GameModeTexts.Title(_gameMode);
        LabelTeam.Value = GameModeTexts.Team(_gameMode);
        LabelDescription.Value = GameModeTexts.Description(_gameMode);
        ImageIcon.Sprite = GlobalRegistry.Instance!.GetGameModeIcon(_gameMode);
        ImageBackground.Sprite = GlobalRegistry.Instance.GetGameModeBackground(_gameMode);
        Transform.SetAsLastSibling();
        StopAllRoutines();
        StartRoutine(AcceptAfterDelay());
    }

    public void OnButton()
    {
        if (!ButtonContinue.IsInteractable)
            return;

        var callback = _callback;
        _callback = null;
        BattleRotationManager.Instance.SetGameMode(_gameMode);
        LobbyBlurWidget.Hide();
        UIManager.Instance.DirectlyHide<GameModePresentationWindow>();
        callback?.Invoke();
    }

    protected override void OnCreated()
    {
        ButtonMain.Clicked += OnButton;
        ButtonContinue.Clicked += OnButton;
    }

    private IEnumerator AcceptAfterDelay()
    {
        ButtonContinue.IsInteractable = false;
        yield return Wait.Seconds(AcceptDelay);
        ButtonContinue.IsInteractable = true;
    }
}
