using Grimtread.Client.Lobby.Hangar;
using Grimtread.Client.Lobby.Home;
using Grimtread.Client.Lobby.Presentations;
using Grimtread.Client.Platform.Analytics;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.Session.Requests;
using Grimtread.Client.UI;
using Grimtread.Model;
using Grimtread.Model.Trophies;
using Grimtread.Model.Vehicles;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Input;
using Vek.Engine.Objects;
using Vek.Engine.Routines;
using Vek.Engine.Storage;
using Vek.Engine.Templates;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Engine.UI.Layout;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Lobby.TrophyRoad;

/// <summary>The trophy road: it replays the progress since the last visit and lets the player claim the rewards.</summary>
[Window(WindowItemType.Window)]
public sealed class LobbyTrophyWindow : Window
{
    /// <summary>The stored-settings key of the trophy count that the window showed last.</summary>
    public const string PrefsKey = "last_trophies";

    private const int MaxReplayedTrophies = 15;
    private const float WholeLevelSeconds = 1.5f;
    private const float LastFillSeconds = 1.2f;
    private const float CardGap = 44f;
    private const float LeftPadding = 200f;

    private readonly List<LobbyTrophyWindowItem> _items = [];
    private int? _testTrophies;

    public required Button ButtonBack { get; init; }

    public required ScrollView Scroll { get; init; }

    public required LobbyTrophyWindowProgress MainProgress { get; init; }

    public required LobbyTrophyWindowMiniProgress MiniProgress { get; init; }

    public required WindowFadeAnimator Fade { get; init; }

    public required SceneObject Blocker { get; init; }

    /// <summary>Whether the window is open and idle: it neither replays progress nor celebrates a claim.</summary>
    public bool IsAnimatedComplete { get; private set; }

    private static int ShownTrophies => StoredSettings.GetInt(PrefsKey);

    public static SceneObject Build()
    {
        var frame = WindowFrame.Screen("trophy road", "[ui_lobby_trophy_road]");
        var scroll = UIKit.Row(frame.Root, CardGap, new Padding(LeftPadding, LeftPadding, 60f, 0f)).Across(Alignment.Center, 30f, 700f);
        return frame.Attach(new LobbyTrophyWindow
        {
            ButtonBack = frame.Close,
            Scroll = scroll,
            MainProgress = LobbyTrophyWindowProgress.Create(scroll.Content!),
            MiniProgress = LobbyTrophyWindowMiniProgress.Create(frame.Root).At(Alignment.Bottom, 0f, 44f, 780f, 120f),
            Fade = frame.Root.Get<WindowFadeAnimator>()!,
            Blocker = UIKit.Blocker(frame.Root).Hidden().Object,
        });
    }

    public override void OnShow(IWindowArgs? args)
    {
        new LobbyEvent("lobby_trophy_road_opened").Launch();
        LobbyBlurWidget.Show();
        Blocker.SetActive(false);
        if (_items.Count == 0)
            Setup();

        var trophies = _testTrophies ?? LobbyData.User.TrophyRoad.Value;
        var lastTrophies = Math.Max(StoredSettings.GetInt(PrefsKey, trophies), trophies - MaxReplayedTrophies);
        StoredSettings.SetInt(PrefsKey, trophies);
        ReDraw(trophies, lastTrophies);
    }

    /// <summary>The card of a level, or null.</summary>
    public LobbyTrophyWindowItem? GetLevel(int level) => _items.Find(item => item.Level == level);

    public void ReDraw(int trophies, int lastTrophies)
    {
        if (GetLevel(new TrophyRoadModule(trophies).Level) is { } current)
            ScrollTo((RectTransform)current.Transform);

        if (trophies != 0 && lastTrophies < trophies)
        {
            RunBlocked(cancellation => AnimateReDraw(trophies, lastTrophies, cancellation)).Forget();
            return;
        }

        PerformReDraw(trophies);
        IsAnimatedComplete = true;
    }

    /// <summary>Draws the road for a trophy count without animation. The first card that can be claimed bounces.</summary>
    public void PerformReDraw(int trophies)
    {
        var position = new TrophyRoadModule(trophies);
        MiniProgress.Object.SetActive(!position.IsMax);
        MiniProgress.ReDraw(position.TrophiesMin, position.TrophiesMax, position.Level);
        MainProgress.ReDraw(position.TrophiesMin, position.TrophiesMax, position.Level, trophies, position.IsMax);
        _items.ForEach(item => item.ReDraw(position.Level));
        var first = Blocker.IsActive ? null : _items.Find(item => item.IsItemClaimAvailable);
        _items.ForEach(item => item.HandleBounceAnimation(item == first));
    }

    /// <summary>Scrolls an element of the road to the centre of the view, as far as the ends allow.</summary>
    public void ScrollTo(RectTransform target)
    {
        var content = Scroll.Content!;
        LayoutQueue.RebuildNow(content);
        var viewWidth = ((RectTransform)Scroll.Transform).Width;
        if (content.Width <= viewWidth)
            return;

        var centre = content.LocalPointAt(target.WorldCenter).x - content.Rect.minX;
        Scroll.HorizontalPosition = MathOperations.Clamp01((centre - viewWidth / 2f) / (content.Width - viewWidth));
    }

    public void OnButtonBack()
    {
        IsAnimatedComplete = false;
        LobbyBlurWidget.Hide();
        LobbyNavigation.ReturnTo<LobbyMainInterface>();
    }

    /// <summary>Claims the reward of a card that already shows as claimed. The card reverts if the server refuses.</summary>
    public void OnButtonClaim(LobbyTrophyWindowItem item, TrophyRoadConfig config)
    {
        new LobbyEvent("lobby_trophy_road_claimed").Launch();
        var claim = config.Type switch
        {
            TrophyRoadConfig.RewardType.Gold => ClaimGold(item),
            TrophyRoadConfig.RewardType.Vehicle => RunBlocked(cancellation => Unlock(item, config.VehicleId, cancellation)),
            _ => RunBlocked(cancellation => Unlock(config.GameMode, cancellation)),
        };
        claim.Forget();
    }

    protected override void OnCreated()
    {
        ButtonBack.Clicked += OnButtonBack;
        Get<BackKeyHandler>()!.IsBlocked = () => Blocker.IsActive || LobbyNavigation.IsTutorialOpen;
    }

    protected override void OnUpdate()
    {
        if (DeveloperKeys.WasPressed(Key.Q))
            _testTrophies = (_testTrophies ?? 0) + 3;
        if (DeveloperKeys.WasPressed(Key.R) && IsAnimatedComplete)
            OnShow(null);
    }

    private static async Task PlayFill(params Task[] fills)
    {
        AudioAmbientPlayer.Instance?.LoopPlay(Sounds.Clips.UITrophyRoadFill);
        try
        {
            await Task.WhenAll(fills);
        }
        finally
        {
            AudioAmbientPlayer.Instance?.LoopStop(force: true);
        }
    }

    private void Setup()
    {
        foreach (var config in LobbyData.Play.TrophyRoad)
        {
            var item = ObjectTemplates.Create<LobbyTrophyWindowItem>(Scroll.Content)!;
            item.Setup(config, this, new TrophyRoadModule(config.Required).Level);
            _items.Add(item);
        }

        MainProgress.Setup(LobbyTrophyWindowItem.Size.x + CardGap, LeftPadding - CardGap / 2f);
    }

    /// <summary>Blocks clicks and the back key while a sequence runs, and redraws afterwards, however it ends.</summary>
    private async Task RunBlocked(Func<CancellationToken, Task> sequence)
    {
        IsAnimatedComplete = false;
        Blocker.SetActive(true);
        try
        {
            await sequence(ObjectLifetime.Of(this));
        }
        finally
        {
            if (this.Exists())
            {
                Blocker.SetActive(false);
                PerformReDraw(ShownTrophies);
                IsAnimatedComplete = true;
            }
        }
    }

    private async Task AnimateReDraw(int trophies, int lastTrophies, CancellationToken cancellation)
    {
        PerformReDraw(lastTrophies);
        var target = new TrophyRoadModule(trophies);
        await Step.Seconds(0.6f, cancellation);
        for (var level = new TrophyRoadModule(lastTrophies).Level; level < target.Level; level++)
        {
            await PlayFill(
                MiniProgress.AnimateFill(1f, WholeLevelSeconds, Ease.OutCubic),
                MainProgress.AnimateFill(level, 1f, WholeLevelSeconds, Ease.OutCubic));
            var reached = level + 1;
            Sounds.Play(Sounds.Clips.UITrophyRoadNewLevel);
            await Task.WhenAll(
                MiniProgress.AnimateReach(reached),
                MainProgress.AnimateReach(reached),
                GetLevel(reached)?.AnimateNewLevel() ?? Task.CompletedTask);
            PerformReDraw(TrophyRoadMath.GetRequired(reached));
            await Step.Seconds(0.5f, cancellation);
        }

        if (target.IsMax)
        {
            await PlayFill(MainProgress.AnimateCounter(trophies, LastFillSeconds, Ease.InCubic));
            return;
        }

        var factor = TrophyRoadMath.GetFactor(target.TrophiesMin, target.TrophiesMax);
        if (factor > 0f)
        {
            await PlayFill(
                MiniProgress.AnimateFill(factor, LastFillSeconds, Ease.InCubic),
                MainProgress.AnimateFill(target.Level, factor, LastFillSeconds, Ease.InCubic));
        }
    }

    private async Task ClaimGold(LobbyTrophyWindowItem item)
    {
        PerformReDraw(ShownTrophies);
        if (await new ClaimTrophyGoldTask(item.Level).SendAsync(ObjectLifetime.Of(this)))
        {
            AudioAmbientPlayer.Instance?.LongPlay(Sounds.Clips.UITrophyRoadGold);
            return;
        }

        item.CancelClaim();
        PerformReDraw(ShownTrophies);
    }

    private async Task Unlock(LobbyTrophyWindowItem item, VehicleConfig.Identifier vehicle, CancellationToken cancellation)
    {
        if (!await new UnlockVehicleTask(vehicle, 0).SendAsync(cancellation))
        {
            item.CancelClaim();
            return;
        }

        LobbyData.User.ValidateSkin(vehicle);
        LobbyData.User.SelectedVehicleId = vehicle;
        await StepAside();

        var hangar = SelectedVehicleContainer.Instance!;
        hangar.SelectedVehicle.Hide();
        await hangar.SelectedVehicle.DropBox();
        var presentation = Present<VehiclePresentationWindow>(onClosed => new VehiclePresentationWindowArgs(vehicle, 0, onClosed));
        hangar.SelectedVehicle.Show(vehicle, 0);
        var opening = hangar.SelectedVehicle.OpenBox();
        await Step.Seconds(0.3f, cancellation);
        hangar.PlaySkin();
        hangar.PlayUpgrade();
        await Task.WhenAll(opening, presentation);
        await ComeBack(cancellation);
    }

    private async Task Unlock(GameMode gameMode, CancellationToken cancellation)
    {
        await StepAside();
        await Present<GameModePresentationWindow>(onClosed => new GameModePresentationWindowArgs(gameMode, onClosed));
        await ComeBack(cancellation);
    }

    /// <summary>Opens a presentation, unless the connection is lost, and completes when the player has closed it.</summary>
    private Task Present<T>(Func<Action, IWindowArgs> createArgs) where T : Window
    {
        if (LobbyNavigation.IsDisconnected)
            return Task.CompletedTask;

        var isClosed = false;
        UIManager.Instance.Show<T>(createArgs(() => isClosed = true));
        Sounds.Play(Sounds.Clips.TrophyBoxOpen);
        return Step.Until(() => isClosed, ObjectLifetime.Of(this));
    }

    private Task StepAside()
    {
        LobbyBlurWidget.Hide();
        return Fade.Hide();
    }

    private async Task ComeBack(CancellationToken cancellation)
    {
        await Step.Seconds(0.2f, cancellation);
        LobbyBlurWidget.Show();
        await Fade.Show();
    }
}
