using Grimtread.Client.Art.Registries;
using Grimtread.Client.Lobby.TrophyRoad;
using Grimtread.Client.Platform.Analytics;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.Tutorial.Lobby;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Effects;
using Grimtread.Client.UI.Widgets;
using Grimtread.Model.Trophies;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Objects;
using Vek.Engine.Particles;
using Vek.Engine.Routines;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Lobby.Home;

/// <summary>
/// The main screen's progress towards the next trophy-road reward. It pulses while rewards wait to be claimed. Behind the last reward, a
/// full bar takes the whole width.
/// </summary>
public sealed class LobbyTrophyRoadWidget : Component
{
    private const float BarWidth = 262f;
    private const float FullBarWidth = 396f;

    /// <summary>The whole panel, which the tutorial shows and hides.</summary>
    public required Button Button { get; init; }

    public required Slider Progress { get; init; }

    public required Text LabelLevelStart { get; init; }

    public required Text LabelLevelEnd { get; init; }

    public required SceneObject DiscLevelEnd { get; init; }

    public required Text LabelCount { get; init; }

    public required NotificationWidget Notification { get; init; }

    public required Transform TicketTransform { get; init; }

    public required Image TicketVehicle { get; init; }

    public required Image TicketCoins { get; init; }

    public required ParticleSystem EffectTicket { get; init; }

    public required ImageHighlightBehaviour Highlight { get; init; }

    public static LobbyTrophyRoadWidget Create(Transform parent)
    {
        var root = UIFactory.Box(parent, "trophy road");
        var button = UIKit.PanelButton<Button>(root, "panel").Filling();
        var panel = button.Transform;
        UIKit.Icon(panel, "trophy").At(Alignment.TopLeft, 22f, -20f, 56f, 56f);
        UIKit.Label(panel, "[ui_lobby_trophy_road]").Aligned(Alignment.Right).At(Alignment.TopRight, -24f, -28f, 250f, 40f);
        var progress = PlaceBar(UIFactory.Bar(panel), BarWidth);
        var ticket = UIKit.Decor(panel, "well").At(Alignment.BottomRight, -20f, 16f, 84f, 76f).Rect;
        var levelEnd = LevelDisc(panel, "disc-dark", 308f).Tinted(Theme.TextQuiet);
        return root.Object.Add(new LobbyTrophyRoadWidget
        {
            Button = button,
            Progress = progress,
            LabelLevelStart = LevelDisc(panel, "disc-gold", 22f).Tinted(Theme.TextOnBright),
            LabelLevelEnd = levelEnd,
            DiscLevelEnd = levelEnd.Transform.Parent!.Object,
            LabelCount = UIKit.Title(panel, "", Theme.Large).Aligned(Alignment.Left).At(Alignment.TopLeft, 90f, -20f, 116f, 56f),
            TicketTransform = ticket,
            TicketVehicle = UIKit.Icon(ticket, "vehicle").Filling(5f),
            TicketCoins = UIKit.Icon(ticket, "coin").Filling(12f),
            EffectTicket = UIParticles.Burst(ticket, 90f),
            Notification = NotificationWidget.Create(panel),
            Highlight = button.Object.Add(new ImageHighlightBehaviour { IsFirst = true }),
        });
    }

    public static float GetFactor(int min, int max) => TrophyRoadMath.GetFactor(min, max);

    public static int GetUnclaimedRewardsCount(int lastLevel) =>
        Enumerable.Range(1, lastLevel).Count(level => !LobbyTrophyWindowItem.IsClaimed(level));

    /// <summary>Asks the tutorial to present a game mode that these trophies have unlocked.</summary>
    public static void UpdatePresentations(int trophies) => TutorialGameModeHandler.TryShow(trophies);

    public void Show() => Button.Object.SetActive(true);

    public void Hide() => Button.Object.SetActive(false);

    public void ReDraw()
    {
        var trophies = LobbyData.User.TrophyRoad.Value;
        Setup(trophies);
        UpdatePresentations(trophies);
    }

    public void Setup(int trophies)
    {
        var position = new TrophyRoadModule(trophies);
        var next = position.IsMax ? null : TrophyRoadMath.GetLevel(position.Level + 1);
        TicketTransform.Object.SetActive(next != null);
        DiscLevelEnd.SetActive(next != null);
        PlaceBar(Progress, next != null ? BarWidth : FullBarWidth);
        TicketCoins.Object.SetActive(next?.Type is TrophyRoadConfig.RewardType.Gold or TrophyRoadConfig.RewardType.GameMode);
        TicketVehicle.Object.SetActive(next?.Type is TrophyRoadConfig.RewardType.Vehicle);
        if (next is { Type: TrophyRoadConfig.RewardType.Vehicle })
            TicketVehicle.Sprite = VehiclesRegistry.Instance!.GetVehicleTrophySprite(next.VehicleId);

        var unclaimed = GetUnclaimedRewardsCount(position.Level);
        Notification.SetValue(unclaimed);
        if (unclaimed > 0)
            Highlight.Play();
        else
            Highlight.Reset();

        Progress.Value = GetFactor(position.TrophiesMin, position.TrophiesMax);
        LabelLevelStart.Value = position.Level.ToString();
        LabelLevelEnd.Value = (position.Level + 1).ToString();
        LabelCount.Value = trophies.ToString();
    }

    /// <summary>Scales the widget up from zero, with its reward ticket still empty.</summary>
    public Task ShowAnimation()
    {
        TicketCoins.Object.SetActive(false);
        TicketVehicle.Object.SetActive(false);
        Transform.LocalScale = Vector3.Zero;
        return Step.Until(Transform.TweenScale(1f, 0.5f).Ease(Ease.OutSine), ObjectLifetime.Of(this));
    }

    /// <summary>Starts fading the next reward in on the ticket, and completes at once.</summary>
    public Task ShowTicketAnimation()
    {
        Setup(LobbyData.User.TrophyRoad.Value);
        foreach (var reward in new[] { TicketVehicle, TicketCoins })
        {
            reward.Alpha = 0f;
            reward.TweenAlpha(1f, 0.5f);
        }

        EffectTicket.Play();
        return Task.CompletedTask;
    }

    protected override void OnCreated() => Button.Clicked += OnButton;

    protected override void OnEnabled()
    {
        LobbyData.User.TrophyRoad.OnChange += OnTrophiesChanged;
        ReDraw();
    }

    protected override void OnDisabled() => LobbyData.User.TrophyRoad.OnChange -= OnTrophiesChanged;

    private static Slider PlaceBar(Slider bar, float width) => bar.At(Alignment.BottomLeft, 60f, 34f, width, 36f);

    private static Text LevelDisc(Transform panel, string art, float x) =>
        UIKit.Title(UIKit.Decor(panel, art).At(Alignment.BottomLeft, x, 26f, 52f, 52f).Transform, "", 26f).Filling(4f);

    private static void OnButton()
    {
        Sounds.Click();
        UIManager.Instance.Show<LobbyTrophyWindow>();
        new LobbyEvent("lobby_trophy_road_button").Launch();
    }

    private void OnTrophiesChanged(int trophies, int previous) => ReDraw();
}
