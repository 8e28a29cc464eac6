using Grimtread.Client.Art.Registries;
using Grimtread.Client.Lobby.Home;
using Grimtread.Client.Lobby.Presentations;
using Grimtread.Client.Session.Profile;
using Grimtread.Client.Session.Rotation;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Buttons;
using Grimtread.Client.UI.Dialogs;
using Grimtread.Model;
using Vek.Core.Collections;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Lobby.Modes;

/// <summary>One mode's card in the <see cref="GameModeWindow"/>.</summary>
public sealed class GameModeWindowItem : Component
{
    public const float Width = 420f;
    public const float Height = 760f;

    private const float ArtHeight = 470f;

    private Action<GameMode>? _callback;
    private bool _isLocked;

    public required GameMode GameMode { get; init; }

    public required Button ButtonMain { get; init; }

    public required Button ButtonInfo { get; init; }

    public required Text LabelTitle { get; init; }

    public required Text LabelTeam { get; init; }

    /// <summary>The label that says at how many trophies a locked mode opens.</summary>
    public required Text LabelDescription { get; init; }

    public required Image ImageIcon { get; init; }

    public required Image ImageBackground { get; init; }

    public required SceneObject LockedBackground { get; init; }

    public required SceneObject LockedIcon { get; init; }

    public required SceneObject SelectedMark { get; init; }

    public static GameModeWindowItem Create(Transform parent, GameMode mode)
    {
        var button = UIKit.PanelButton<Button>(parent, mode.GetJsonPropertyName());
        var card = button.Transform;
        var art = UIFactory.Box(card, "art").Across(Alignment.Top, -12f, ArtHeight, 12f);
        var selected = UIKit.Group(card, "selected");
        UIKit.Decor(selected, "outline").Tinted(Theme.OwnVehicle).Filling(-2f);
        UIKit.Title(selected, "[ui_selected]", 28f).Tinted(Theme.OwnVehicle).Across(Alignment.Bottom, 32f, 48f, 20f);
        var badge = UIKit.Decor(card, "disc").At(Alignment.Top, 0f, 44f - ArtHeight, 112f, 112f).Transform;
        return button.Object.Add(new GameModeWindowItem
        {
            GameMode = mode,
            ButtonMain = button,
            ImageBackground = UIKit.Cover(art, "mode-back-battle_io"),
            LockedBackground = UIKit.Solid(art, Theme.PanelDeep.WithAlpha(0.62f)).Object,
            ImageIcon = UIKit.Icon(badge, "mode-battle_io").Filling(22f),
            LockedIcon = UIKit.Icon(badge, "lock").Tinted(Theme.TextQuiet).Filling(28f).Object,
            LabelTitle = UIKit.Title(card, "", Theme.Large).Across(Alignment.Bottom, 144f, 60f, 28f),
            LabelTeam = UIKit.Label(card, "", 28f).Across(Alignment.Bottom, 100f, 42f, 20f),
            LabelDescription = UIKit.Title(card, "", 26f).Tinted(Theme.TextQuiet).Across(Alignment.Bottom, 32f, 48f, 20f),
            SelectedMark = selected.Object,
            ButtonInfo = UIKit.IconButton<ButtonWidget>(card, "info", 36f).At(Alignment.TopRight, -24f, -24f, 72f, 68f),
        });
    }

    /// <param name="callback">Called when the player chooses this mode.</param>
    public void Show(Action<GameMode> callback)
    {
        _callback = callback;
        _isLocked = BattleRotationManager.IsGameModeLocked(GameMode);
        ButtonInfo.Object.SetActive(!_isLocked);
        ImageIcon.Object.SetActive(!_isLocked);
        LockedIcon.SetActive(_isLocked);
        LockedBackground.SetActive(_isLocked);
        LabelDescription.Object.SetActive(_isLocked);
        SelectedMark.SetActive(!_isLocked && InternalLocalProfile.GetGameModeSelected() == GameMode);

        ImageIcon.Sprite = GlobalRegistry.Instance!.GetGameModeIcon(GameMode);
        ImageBackground.Sprite = GlobalRegistry.Instance.GetGameModeBackground(GameMode);
        LabelTitle.Value = GameModeTexts.Title(GameMode);
        LabelTeam.Value = GameModeTexts.Team(GameMode);
        LabelDescription.Value = Localization.Get("[ui_game_mode_locked]", BattleRotationManager.GetTrophiesRequirement(GameMode));
    }

    protected override void OnCreated()
    {
        ButtonMain.Clicked += OnButtonMain;
        ButtonInfo.Clicked += () => UIManager.Instance.Show<GameModeInfoWindow>(new GameModeInfoWindowArgs(GameMode));
    }

    private static void OnPresented()
    {
        UIManager.Instance.Show<LobbyMainInterface>();
        UIManager.Instance.Show<GameModeWindow>();
    }

    private void OnButtonMain()
    {
        if (!_isLocked)
        {
            _callback?.Invoke(GameMode);
        }
        else if (!BattleRotationManager.HasTrophiesFor(GameMode))
        {
            LobbyInfoWindow.Show("[info_game_mode_not_unlocked]");
        }
        else
        {
            UIManager.Instance.DirectlyHide<GameModeWindow>();
            UIManager.Instance.DirectlyHide<LobbyMainInterface>();
            UIManager.Instance.Show<GameModePresentationWindow>(new GameModePresentationWindowArgs(GameMode, OnPresented));
        }
    }
}
