using Grimtread.Client.Hud;
using Grimtread.Client.Lobby;
using Grimtread.Client.Lobby.Home;
using Grimtread.Client.Lobby.Talents;
using Grimtread.Client.Lobby.TrophyRoad;
using Grimtread.Client.Lobby.Vehicles;
using Grimtread.Client.Platform.Analytics;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.Session.Profile;
using Grimtread.Client.Tutorial.Guides;
using Grimtread.Client.UI;
using Grimtread.Model.Vehicles;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Objects;
using Vek.Engine.Routines;
using Vek.Engine.Storage;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Tutorial.Lobby;

/// <summary>The one-time walkthrough of the trophy road and the first talent. The script presses each button that it points at.</summary>
[Window(WindowItemType.Widget)]
public sealed class TutorialLobbyWidget : TutorialScenarioWidget
{
    public const string PrefsKey = "tutorial_lobby_combined";

    /// <summary>The trophy-road level that starts the walkthrough and is claimed during it.</summary>
    public const int TrophyLevel = 2;

    private const float WindowSeconds = 0.5f;

    /// <summary>Offset of the prompt below the screen's centre, in canvas units, at which it covers no branch of the talent tree.</summary>
    private const float BetweenTalentRows = 216f;

    private TutorialTicketAnimation _ticket = null!;
    private CanvasGroup _upgradeFakeButton = null!;

    /// <summary>True while the script runs.</summary>
    public static bool IsHandling => UIManager.Instance.IsWindowOpened<TutorialLobbyWidget>();

    public static SceneObject Build()
    {
        var widget = Create<TutorialLobbyWidget>();
        widget._ticket = TutorialTicketAnimation.Create(widget.Transform).Hidden();
        var fake = UIKit.Decor(widget.Transform, "button").At(Alignment.Center, 0f, 0f, 176f, 120f).Rect;
        UIFactory.Icon(fake, "vehicle", Theme.TextStrong, 80f);
        widget._upgradeFakeButton = fake.AddGroup(0f).Hidden();
        return widget.Object;
    }

    public static void Save() => StoredSettings.SetInt(PrefsKey, 1);

    public static bool IsSaveComplete() => StoredSettings.GetInt(PrefsKey) == 1;

    public static bool IsCompletedUpgrade() => LobbyVehicleWidget.GetOpenedVehicleList()
        .Where(vehicle => vehicle != VehicleConfig.Identifier.Undefined)
        .Any(vehicle => LocalProfile.Instance.Slots.GetVehicleSlot(vehicle) is { Level: > 1 } or { Talents.Count: > 0 });

    public static bool IsCompleted() => IsCompletedUpgrade() || IsSaveComplete();

    public static bool IsCanShow() =>
        !IsHandling && !IsCompleted() && TutorialManager.Instance.IsBattleTutorialCompleted
        && LocalProfile.Instance.User.TrophyRoad.Value >= LobbyData.Play.TrophyRoad.ElementAtOrDefault(TrophyLevel - 1)?.Required;

    public static void Show(float delay)
    {
        Save();
        new LobbyEvent("tutorial_lobby_widget_show").Launch();
        Hide();
        UIManager.Instance.Show<TutorialLobbyWidget>(new TutorialScenarioWidgetArgs(delay));
    }

    public static new void Hide() => UIManager.Instance.DirectlyHide<TutorialLobbyWidget>();

    /// <summary>Gives the main screen its controls back, however the script has ended.</summary>
    public override void OnHide()
    {
        if (!IsShowing())
            return;
        base.OnHide();
        _ticket.Object.SetActive(false);
        _upgradeFakeButton.Object.SetActive(false);
        UIManager.Instance.DirectlyHide<TutorialTitleNotificationWidget>();
        var main = TutorialWindows.Find<LobbyMainInterface>();
        main?.ShowTrophyRoadWidget();
        main?.ShowUpgradeButton();
    }

    protected override async Task Handle(float delay, CancellationToken cancellation)
    {
        try
        {
            await Step.Seconds(delay, cancellation);
            var main = await TutorialWindows.WaitFor<LobbyMainInterface>(cancellation);
            await IntroduceTrophyRoad(main, cancellation);
            await WalkTrophyRoad(main, cancellation);
            await IntroduceUpgrade(main, cancellation);
            await WalkTalents(main, cancellation);

            LobbyBlurWidget.Hide();
            LobbyNavigation.ReturnTo<LobbyMainInterface>();
            main.ShowTutorialPlay();
            new LobbyEvent("tutorial_lobby_widget_complete").Launch();
        }
        finally
        {
            if (!cancellation.IsCancellationRequested)
                Hide();
        }
    }

    private async Task IntroduceTrophyRoad(LobbyMainInterface main, CancellationToken cancellation)
    {
        var widget = main.LobbyTrophyRoadWidget;
        widget.Hide();
        var title = ShowTitle();
        title.SetTrophyRoadNotification();
        await Step.Seconds(0.5f, cancellation);
        await _ticket.ShowAnimation(cancellation);
        title.HideWindow();
        await Step.Seconds(0.4f, cancellation);

        widget.Show();
        EnableShadingMask(main.ButtonTrophy);
        await widget.ShowAnimation();
        await Step.Seconds(0.4f, cancellation);
        await _ticket.FlyAnimation(widget.TicketTransform, cancellation);
        await Step.Seconds(0.2f, cancellation);
        await Task.WhenAll(widget.ShowTicketAnimation(), _ticket.HideAnimation(cancellation));
    }

    private async Task WalkTrophyRoad(LobbyMainInterface main, CancellationToken cancellation)
    {
        var window = await TutorialWindows.WaitFor<LobbyTrophyWindow>(cancellation);
        await Prompt("[tutorial_trophy_road_01]", main.ButtonTrophy, cancellation);
        Sounds.Click();
        UIManager.Instance.Show<LobbyTrophyWindow>();
        await Step.Until(() => window.IsAnimatedComplete, cancellation);
        await Step.Seconds(0.1f, cancellation);

        // The reward may have been claimed on another device.
        if (window.GetLevel(TrophyLevel) is { IsItemClaimed: false } level)
            await Press("[tutorial_trophy_road_02]", level.Button, cancellation);
        await Step.Seconds(0.7f, cancellation);
        await Prompt("[tutorial_trophy_road_03]", null, cancellation);
        window.OnButtonBack();

        // Showing the main screen has found the done flag and has given the control back.
        main.HideUpgradeButton();
    }

    private async Task IntroduceUpgrade(LobbyMainInterface main, CancellationToken cancellation)
    {
        await Step.Seconds(WindowSeconds, cancellation);
        var title = ShowTitle();
        title.SetUpgradeNotification();
        await Step.Seconds(0.5f, cancellation);

        var fake = _upgradeFakeButton.Transform;
        (_upgradeFakeButton.Alpha, fake.LocalScale, fake.LocalPosition) = (0f, Vector3.One * 3f, Vector3.Zero);
        fake.Object.SetActive(true);
        fake.TweenScale(1f, 0.6f).Ease(Ease.OutCubic);
        _upgradeFakeButton.TweenAlpha(1f, 0.6f).Ease(Ease.OutCubic);
        await Step.Seconds(0.95f, cancellation);

        title.HideWindow();
        var vehicle = main.LobbyVehicleWidget;
        await Step.Until(fake.TweenPosition(vehicle.TransformSelectVehicle.Position, 1f).Ease(Ease.OutQuint), cancellation);
        vehicle.ShowSelectVehicle();
        vehicle.UpdateWidget();
        fake.Object.SetActive(false);
    }

    private async Task WalkTalents(LobbyMainInterface main, CancellationToken cancellation)
    {
        var vehicle = await TutorialWindows.WaitFor<LobbyVehicleWindow>(cancellation);
        await Press("[tutorial_upgrade_01]", main.ButtonSelectVehicle, cancellation);
        vehicle.SetFreeMode();
        await Step.Seconds(WindowSeconds, cancellation);
        await Press(null, UIManager.Instance.GetWindow<LobbySelectVehicleWindow>()?.GetDefaultVehicle(), cancellation);
        await Step.Seconds(WindowSeconds, cancellation);
        await Press("[tutorial_upgrade_02]", vehicle.ButtonUpgrade, cancellation);

        var talents = await TutorialWindows.WaitFor<VehicleTalentsWindow>(cancellation);
        ReOrder();
        await Step.Seconds(WindowSeconds, cancellation);
        await Press("[tutorial_upgrade_03]", talents.RootNodeButton, cancellation);
        new LobbyEvent("tutorial_upgrade_widget_step_03").Launch();
        await Step.Seconds(WindowSeconds, cancellation);
        await Press("[tutorial_upgrade_04]", talents.ApplyButton, cancellation);
        await Step.Seconds(0.3f, cancellation);
        await Prompt("[tutorial_upgrade_05]", null, cancellation, ((RectTransform)Transform).Height / 2f - BetweenTalentRows);
    }

    private TutorialTitleNotificationWidget ShowTitle()
    {
        MakeShadedBackground();
        UIManager.Instance.Show<TutorialTitleNotificationWidget>();
        return UIManager.Instance.GetWindow<TutorialTitleNotificationWidget>()!;
    }

    private async Task Press(string? line, Button? target, CancellationToken cancellation)
    {
        await Prompt(line, target, cancellation);
        target?.Click();
    }

    /// <summary>Shows the line, points at the target and waits for a tap anywhere.</summary>
    private async Task Prompt(string? line, Button? target, CancellationToken cancellation, float lineY = TutorialDialogWidget.LowY)
    {
        ReOrder();
        if (target != null)
            StartFollowButton(target);
        if (line != null)
            TutorialDialogWidget.Show(line, lineY);
        await WaitForTap(cancellation);
        TutorialDialogWidget.Hide(0f);
        StopFollowTarget();
    }
}
