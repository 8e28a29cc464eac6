using Grimtread.Client.Art.Registries;
using Grimtread.Client.Battle.Events;
using Grimtread.Client.Session.Rotation;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Widgets;
using Grimtread.Model;
using Grimtread.Model.Maps;
using Grimtread.Model.MatchMaking;
using Grimtread.Model.Messages;
using Vek.Core.Cleaning;
using Vek.Core.Events;
using Vek.Core.Time;
using Vek.Engine.Animation;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Network.Client;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Session.MatchMaking;

/// <summary>Covers the battle scene while the map loads and the players are gathered.</summary>
[Window(WindowItemType.Window)]
public sealed class GameServerConnectingWindow : Window
{
    private const float FadeSeconds = 0.5f;

    private readonly Stopwatch _waitingTimer = Stopwatch.StartNew();
    private readonly CleanableKeeper _observers = new();
    private bool _isMiniMode;
    private long _shownSeconds = -1;

    public required Image ImageMode { get; init; }

    public required Text LabelMode { get; init; }

    public required Text LabelDescription { get; init; }

    public required CanvasGroup CanvasPreparing { get; init; }

    public required CanvasGroup CanvasLoading { get; init; }

    public required CanvasGroup CanvasSearching { get; init; }

    public required Text LabelCount { get; init; }

    public required Text LabelTimeCurrent { get; init; }

    public required Text LabelTimeEstimated { get; init; }

    public override bool IsCloseAvailable => false;

    public static SceneObject Build()
    {
        var root = UIKit.Layer("game server connecting");
        UIKit.Solid(root, Theme.PanelDeep);
        UIKit.Blocker(root);
        UIKit.Decor(root, "halo").Tinted(Theme.Legendary.WithAlpha(0.2f)).At(Alignment.Center, 0f, 230f, 1300f, 760f);

        var preparing = UIKit.Group(root, "preparing").Object.Add(new CanvasGroup());
        UIKit.Title(preparing.Transform, "[ui_matchmaking_preparing]").Tinted(Theme.TextQuiet).At(Alignment.Center, 0f, -200f, 1000f, 56f);
        LoadingWidget.Create(preparing.Transform).At(Alignment.Bottom, 0f, 70f, 72f, 72f);

        var loading = UIKit.Group(root, "loading").Object.Add(new CanvasGroup());
        LoadingWidget.Create(loading.Transform).At(Alignment.Bottom, 0f, 70f, 72f, 72f);

        var searching = UIKit.Group(root, "searching").Object.Add(new CanvasGroup());
        var panel = UIFactory.Panel(searching.Transform).At(Alignment.Center, 0f, -240f, 760f, 220f).Transform;
        UIKit.Title(panel, "[ui_lobby_searching]").Across(Alignment.Top, -22f, 52f, 30f);
        return root.Object.Add(new GameServerConnectingWindow
        {
            ImageMode = UIKit.Icon(root, "mode-battle_io").At(Alignment.Center, 0f, 270f, 240f, 240f),
            LabelMode = UIKit.Title(root, "", 88f).At(Alignment.Center, 0f, 80f, 1500f, 110f),
            LabelDescription = UIKit.Label(root, "", Theme.Medium).Wrapped().At(Alignment.Center, 0f, -30f, 1100f, 96f),
            CanvasPreparing = preparing,
            CanvasLoading = loading,
            CanvasSearching = searching,
            LabelCount = UIKit.Title(panel, "", Theme.Huge).Tinted(Theme.OwnVehicle).At(Alignment.Bottom, 0f, 36f, 260f, 90f),
            LabelTimeCurrent = UIKit.Title(panel, "").At(Alignment.Bottom, -250f, 52f, 180f, 56f),
            LabelTimeEstimated = UIKit.Label(panel, "", Theme.Medium).At(Alignment.Bottom, 250f, 52f, 180f, 56f),
            CoroutineAnimation = false,
        }).Object;
    }

    public override void OnShow(IWindowArgs? args)
    {
        var scenario = MatchMakingScenario.Instance;
        _isMiniMode = scenario.DirectPassport != null || BattleRotationManager.Instance.GetCurrentBattleRotation()?.GameMode
            is GameMode.Tutorial or GameMode.Trial or GameMode.BattleRoyalTutorial or GameMode.BattleIO or GameMode.BattleIOTutorial;
        (CanvasPreparing.Alpha, CanvasLoading.Alpha, CanvasSearching.Alpha) = (1f, 0f, 0f);

        var mode = scenario.CurrentGameMode;
        ImageMode.Sprite = GlobalRegistry.Instance!.GetGameModeIcon(mode) ?? Sprite.Load("vehicle_tank_heavy_01");
        LabelMode.Value = GameModeTexts.Title(mode);
        LabelDescription.Value = GameModeTexts.Description(mode);
        LabelTimeEstimated.Value = $"~{Random.Instance.Range(MatchMakingConfigStorage.ConfigModel.PredefinedEstimatedMatchmakingTime)}s";
        ShowPlayerCount(1);
    }

    protected override void OnEnabled()
    {
        _observers.Add(new NetworkEventObserver<MatchMakingPendingEvent>(e => ShowPlayerCount(e.PendingOpponents.Params.Count)));
        _observers.Add(new EventObserver<LevelLoadedEvent>(OnLevelLoaded));
    }

    protected override void OnDisabled() => _observers.Cleanup();

    protected override void OnUpdate()
    {
        var seconds = _waitingTimer.ElapsedMilliseconds / 1000;
        if (seconds == _shownSeconds)
            return;

        _shownSeconds = seconds;
        LabelTimeCurrent.Value = $"00:{seconds:00}";
    }

    private void ShowPlayerCount(int count) =>
        LabelCount.Value = $"{count}/{Application.Get<MapConfigStorage>().GetConfig(MatchMakingScenario.Instance.CurrentMap)?.MaxPlayers}";

    private void OnLevelLoaded(LevelLoadedEvent e)
    {
        if (_isMiniMode)
        {
            CanvasLoading.TweenAlpha(1f, FadeSeconds);
            return;
        }

        CanvasPreparing.TweenAlpha(0f, FadeSeconds);
        CanvasLoading.TweenAlpha(1f, FadeSeconds).Delay(FadeSeconds);
        CanvasSearching.TweenAlpha(1f, FadeSeconds).Delay(FadeSeconds);
    }
}
