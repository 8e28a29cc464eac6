using Grimtread.Client.Lobby.Modes;
using Grimtread.Client.Lobby.Settings;
using Grimtread.Client.Lobby.Vehicles;
using Grimtread.Client.Platform.Analytics;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.Platform.Storage;
using Grimtread.Client.Session.Profile;
using Grimtread.Client.Tutorial.Guides;
using Grimtread.Client.Tutorial.Lobby;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Buttons;
using Grimtread.Client.UI.Dialogs;
using Grimtread.Client.UI.Effects;
using Grimtread.Model.Tutorials;
using Grimtread.Model.Vehicles;
using Vek.Cloud.Client;
using Vek.Cloud.Client.Players;
using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Lobby.Home;

/// <summary>The lobby's home screen.</summary>
[Window(WindowItemType.Window)]
public sealed class LobbyMainInterface : Window
{
    private const float TutorialResumeDelay = 0.5f;

    private IPlayer? _observedPlayer;

    public required Text LabelName { get; init; }

    public required Button ButtonPlay { get; init; }

    public required Button ButtonMenu { get; init; }

    public required Button ButtonName { get; init; }

    public required Button ButtonSelectVehicle { get; init; }

    public required LobbyTrophyRoadWidget LobbyTrophyRoadWidget { get; init; }

    public required LobbyVehicleWidget LobbyVehicleWidget { get; init; }

    /// <summary>The tutorial's marker on the play button.</summary>
    public required SceneObject ObjectPlayTutorial { get; init; }

    public Button ButtonTrophy => LobbyTrophyRoadWidget.Button;

    public static SceneObject Build()
    {
        var frame = WindowFrame.Empty("main screen");
        var root = frame.Root;
        UIKit.TopFade(root, 240f);
        UIKit.BottomFade(root, 340f);

        var name = UIKit.PanelButton<Button>(root, "player").At(Alignment.TopLeft, 40f, -34f, 480f, 88f);
        var emblem = UIKit.Decor(name.Transform, "plate-blue").At(Alignment.Left, 14f, 0f, 60f, 60f);
        UIFactory.Icon(emblem.Transform, "chevron", Theme.PanelDeep, 42f);
        UIKit.Icon(name.Transform, "pencil").Tinted(Theme.TextQuiet).At(Alignment.Right, -22f, 0f, 34f, 34f);

        var play = UIKit.MainButton<ButtonWidget>(root, "[ui_play]", 76f).At(Alignment.BottomRight, -40f, 44f, 440f, 160f);
        play.Object.Add(new LobbyPlayButton { PlayButton = play });
        play.Object.Add(new ImageHighlightBehaviour { IsFirst = true });
        ButtonGlow.AddTo(play);
        var playDisabled = UIKit.QuietButton<Button>(root, "[ui_play]", 76f).At(Alignment.BottomRight, -40f, 44f, 440f, 160f);
        playDisabled.IsInteractable = false;

        LobbyGameModeWidget.Create(root).At(Alignment.BottomLeft, 40f, 44f, 520f, 160f);
        var vehicle = LobbyVehicleWidget.Create(root, play.Object, playDisabled.Object).At(Alignment.Bottom, 40f, 44f, 720f, 160f);
        return frame.Attach(new LobbyMainInterface
        {
            LabelName = UIKit.Title(name.Transform, "", 34f).Verbatim().Aligned(Alignment.Left).Filling(92f, 8f, 70f, 8f),
            ButtonName = name,
            ButtonPlay = play,
            ButtonMenu = UIKit.IconButton<Button>(root, "gear").At(Alignment.TopRight, -340f, -34f, 112f, 84f),
            ButtonSelectVehicle = vehicle.ButtonSelectVehicle,
            LobbyVehicleWidget = vehicle,
            LobbyTrophyRoadWidget = LobbyTrophyRoadWidget.Create(root).At(Alignment.TopLeft, 40f, -146f, 480f, 176f),
            ObjectPlayTutorial = UIParticles.Sparkles(play.Transform, 440f, 160f, rate: 16f).Hidden().Object,
        });
    }

    public override void OnShow(IWindowArgs? args)
    {
        var windows = UIManager.Instance;
        windows.GetWindow<ResourcesGroupWidget>()?.SetGoldOutputAnchor(ButtonPlay.Rect, -Vector3.Right, force: 1f, max: 7);
        InfoWindow.ForceHide();
        CameraBlurBehaviour.Hide();
        windows.ShowPendingWindows();
        LobbyTrophyRoadWidget.ReDraw();
        LabelName.Value = Hero.Instance.Player.Name;
        if (LocalProfile.Instance.Tutorial.CurrentStage == (byte)TutorialStageType.Renaming)
            ShowTutorialRenaming();
        TutorialScenarioWidget.Resume(TutorialResumeDelay);
        LobbyVehicleWidget.OnShow();
    }

    public void ShowTrophyRoadWidget() => LobbyTrophyRoadWidget.Show();

    public void HideTrophyRoadWidget() => LobbyTrophyRoadWidget.Hide();

    public void ShowUpgradeButton() => LobbyVehicleWidget.ShowSelectVehicle();

    public void HideUpgradeButton() => LobbyVehicleWidget.HideSelectVehicle();

    public void ShowTutorialPlay() => ObjectPlayTutorial.SetActive(true);

    /// <summary>Handles a click on the vehicle in the hangar.</summary>
    public void OnButtonVehicle()
    {
        if (LobbyData.User.SelectedVehicleId == VehicleConfig.Identifier.Undefined)
        {
            LobbyInfoWindow.Show("[ui_lobby_container_hint]");
            return;
        }

        new LobbyEvent("lobby_vehicle_pressed").Launch();
        OnButtonSelectVehicle();
    }

    protected override void OnCreated()
    {
        LocalStorage.RemoveLastUsedEmojiKey();
        ButtonMenu.Clicked += OnButtonMenu;
        ButtonName.Clicked += OnButtonName;
        ButtonSelectVehicle.Clicked += OnButtonSelectVehicle;
    }

    protected override void OnEnabled()
    {
        _observedPlayer = Hero.Instance.Player;
        _observedPlayer.OnNameChanged += NameChanged;
    }

    protected override void OnDisabled() => _observedPlayer?.OnNameChanged -= NameChanged;

    private static void ShowTutorialRenaming()
    {
        if (!UIManager.Instance.IsWindowOpened<ChangeNameWindow>())
            UIManager.Instance.Show<ChangeNameWindow>();
        UIManager.Instance.GetWindow<ChangeNameWindow>()?.AsTutorial();
        TutorialGoBattleWidget.ToggleForce();
    }

    private static void OnButtonMenu()
    {
        new LobbyEvent("lobby_settings_pressed").Launch();
        Sounds.Click();
        UIManager.Instance.Show<SettingsWindow>();
    }

    private static void OnButtonName()
    {
        if (!TutorialLobbyWidget.IsHandling)
            UIManager.Instance.Show<ChangeNameWindow>();
    }

    private static void OnButtonSelectVehicle()
    {
        Sounds.Click();
        UIManager.Instance.Show<LobbySelectVehicleWindow>();
    }

    private void NameChanged(IPlayer player, string playerName) => LabelName.Value = playerName;
}
