/*
 * Builds and drives the window that covers loading and the search for players. Build lays out
 * three canvas groups, one for each phase, and OnShow makes only the preparing group visible and
 * fills in the texts and pictures of the mode. When the level has loaded, OnLevelLoaded fades in
 * the loading sign and, outside mini mode, the search panel. Meanwhile pending events update the
 * player count and OnUpdate the elapsed time.
 */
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

    /// <summary>
    /// Starts when the window object is constructed in Build, not in OnShow, so the elapsed time
    /// includes any gap between the two.
    /// </summary>
    private readonly Stopwatch _waitingTimer = Stopwatch.StartNew();
    private readonly CleanableKeeper _observers = new();
    private bool _isMiniMode;
    /// <summary>
    /// Begins at -1 so that second 0 counts as a change and is written by the first update.
    /// </summary>
    private long _shownSeconds = -1;

    public required Image ImageBackground { get; init; }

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
        var background = UIKit.Cover(root, "title");
        UIKit.Blocker(root);
        // The two fades overlap: the lowest 340 units are covered twice, the 180 above them once.
        UIKit.BottomFade(root, 520f);
        UIKit.BottomFade(root, 340f);

        var preparing = UIKit.Group(root, "preparing").Object.Add(new CanvasGroup());
        UIKit.Title(preparing.Transform, "[ui_matchmaking_preparing]", 28f).Aligned(Alignment.Right)
            .At(Alignment.BottomRight, -160f, 76f, 500f, 56f);
        LoadingWidget.Create(preparing.Transform).At(Alignment.BottomRight, -70f, 72f, 64f, 64f);

        var searching = UIKit.Group(root, "searching").Object.Add(new CanvasGroup());
        var panel = UIFactory.Panel(searching.Transform).At(Alignment.BottomRight, -48f, 48f, 660f, 220f).Transform;
        UIKit.Title(panel, "[ui_lobby_searching]").Aligned(Alignment.Left).Across(Alignment.Top, -20f, 52f, 32f);

        var loading = UIKit.Group(root, "loading").Object.Add(new CanvasGroup());
        // Has the same place and size as the sign in the preparing group, so the sign comes back
        // at the same spot after that group has faded out.
        LoadingWidget.Create(loading.Transform).At(Alignment.BottomRight, -70f, 72f, 64f, 64f);
        return root.Object.Add(new GameServerConnectingWindow
        {
            ImageBackground = background,
            ImageMode = UIKit.Icon(root, "mode-battle_io").At(Alignment.BottomLeft, 56f, 84f, 140f, 140f),
            LabelMode = UIKit.Title(root, "", 80f).Aligned(Alignment.Left).At(Alignment.BottomLeft, 224f, 146f, 960f, 100f),
            LabelDescription = UIKit.Label(root, "", Theme.Medium).Tinted(Theme.TextStrong).Wrapped().Aligned(Alignment.TopLeft)
                .At(Alignment.BottomLeft, 226f, 48f, 940f, 92f),
            CanvasPreparing = preparing,
            CanvasLoading = loading,
            CanvasSearching = searching,
            LabelCount = AddFigure(panel, 0, "[ui_matchmaking_players]").Tinted(Theme.OwnVehicle),
            LabelTimeCurrent = AddFigure(panel, 1, "[ui_matchmaking_elapsed]"),
            LabelTimeEstimated = AddFigure(panel, 2, "[ui_matchmaking_estimated]").Verbatim().Tinted(Theme.TextQuiet),
            CoroutineAnimation = false,
        }).Object;
    }

    public override void OnShow(IWindowArgs? args)
    {
        var scenario = MatchMakingScenario.Instance;
        // Mini mode leaves the search panel hidden. It applies to a direct passport and to the
        // listed modes; without a current rotation the pattern is false, so only the passport
        // decides.
        _isMiniMode = scenario.DirectPassport != null || BattleRotationManager.Instance.GetCurrentBattleRotation()?.GameMode
            is GameMode.Tutorial or GameMode.Trial or GameMode.BattleRoyalTutorial or GameMode.BattleIO or GameMode.BattleIOTutorial;
        (CanvasPreparing.Alpha, CanvasLoading.Alpha, CanvasSearching.Alpha) = (1f, 0f, 0f);

        var mode = scenario.CurrentGameMode;
        // A mode without its own icon or background gets a general picture. The registry must
        // exist by now, as Instance is used without a null check.
        ImageMode.Sprite = GlobalRegistry.Instance!.GetGameModeIcon(mode) ?? Sprite.Load("vehicle");
        ImageBackground.Sprite = GlobalRegistry.Instance.GetGameModeBackground(mode) ?? Sprite.Load("title");
        LabelMode.Value = GameModeTexts.Title(mode);
        LabelDescription.Value = GameModeTexts.Description(mode);
        // Drawn at random from the configured estimate once per showing; it does not follow the
        // real state of the queue.
        LabelTimeEstimated.Value = $"~{Random.Instance.Range(MatchMakingConfigStorage.ConfigModel.PredefinedEstimatedMatchmakingTime)}s";
        // The player alone is counted until the first pending event brings the real number.
        ShowPlayerCount(1);
    }

    protected override void OnEnabled()
    {
        // Added on enabling and cleaned up on disabling, so a disabled window gets no events and
        // enabling it again does not register them twice.
        _observers.Add(new NetworkEventObserver<MatchMakingPendingEvent>(e => ShowPlayerCount(e.PendingOpponents.Params.Count)));
        _observers.Add(new EventObserver<LevelLoadedEvent>(OnLevelLoaded));
    }

    protected override void OnDisabled() => _observers.Cleanup();

    protected override void OnUpdate()
    {
        var seconds = _waitingTimer.ElapsedMilliseconds / 1000;
        // The text is rebuilt only when the whole second changes: 1000 ms and 1999 ms both give 1,
        // and 2000 ms gives 2.
        if (seconds == _shownSeconds)
            return;

        _shownSeconds = seconds;
        LabelTimeCurrent.Value = $"00:{seconds:00}";
    }

    private static Text AddFigure(Transform panel, int column, string caption)
    {
        // Columns 0, 1 and 2 start at 32, 208 and 384. Each is 166 wide, which leaves a gap of 10
        // and ends the last one at 550, inside the panel's 660.
        var x = 32f + column * 176f;
        UIKit.Label(panel, caption).Aligned(Alignment.Left).At(Alignment.BottomLeft, x, 94f, 166f, 34f);
        return UIKit.Title(panel, "", 52f).Aligned(Alignment.Left).At(Alignment.BottomLeft, x, 26f, 166f, 66f);
    }

    /// <summary>
    /// The maximum comes from the current map's configuration. If the map has none, nothing follows
    /// the slash, as in "1/".
    /// </summary>
    private void ShowPlayerCount(int count) =>
        LabelCount.Value = $"{count}/{Application.Get<MapConfigStorage>().GetConfig(MatchMakingScenario.Instance.CurrentMap)?.MaxPlayers}";

    private void OnLevelLoaded(LevelLoadedEvent e)
    {
        // The preparing group is not faded out here, so its caption stays visible beside the
        // loading sign.
        if (_isMiniMode)
        {
            CanvasLoading.TweenAlpha(1f, FadeSeconds);
            return;
        }

        // The delay equals the fade time, so the phases follow each other: preparing is gone after
        // 0.5 s, and the other two groups are fully visible after 1 s.
        CanvasPreparing.TweenAlpha(0f, FadeSeconds);
        CanvasLoading.TweenAlpha(1f, FadeSeconds).Delay(FadeSeconds);
        CanvasSearching.TweenAlpha(1f, FadeSeconds).Delay(FadeSeconds);
    }
}
