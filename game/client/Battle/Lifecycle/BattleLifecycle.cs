using Grimtread.Client.Art.Registries;
using Grimtread.Client.Battle.Events;
using Grimtread.Client.Battle.Pools;
using Grimtread.Client.Developer;
using Grimtread.Client.Hud.Modes;
using Grimtread.Client.Platform.Analytics;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.Session.MatchMaking;
using Grimtread.Client.Session.Offline;
using Grimtread.Client.Session.Scenes;
using Grimtread.Client.Tutorial;
using Grimtread.Client.UI.Dialogs;
using Grimtread.Model;
using Grimtread.Model.Maps;
using Grimtread.Model.Messages;
using Vek.Cloud.Client;
using Vek.Cloud.Client.TimeSync;
using Vek.Core.Cleaning;
using Vek.Core.Events;
using Vek.Core.Logging;
using Vek.Core.Registry;
using Vek.Core.Time;
using Vek.Engine.Hosting;
using Vek.Engine.Routines;
using Vek.Network;
using Vek.Network.Client;
using Vek.Simulation.Client;
using Vek.Simulation.Obstacles;
using Vek.Simulation.World;
using Vek.Toolkit.Windows;
using Environment = Grimtread.Model.Environment;

namespace Grimtread.Client.Battle.Lifecycle;

/// <summary>Creates each battle and moves its round through its states.</summary>
public sealed partial class BattleLifecycle : BaseManager<BattleLifecycle>
{
    private const float LoadingInterfaceDelay = 0.1f;
    private const long RunEndMs = 250;

    private readonly CleanableKeeper _persistentKeeper = new();

    // Cancelled when the round stops, so that a start sequence that is still waiting goes no further.
    private CancellationTokenSource _round = new();
    private MapConfig? _mapConfig;
    private BattleSession? _battle;
    private Stopwatch? _closing;

    public BattleLifecycle()
    {
        _persistentKeeper.Add(new EventObserver<SceneContextEvent>(OnSceneContextEvent));
        _persistentKeeper.Add(new EventObserver<HeroVehicleEvent>(OnHeroVehicleEvent));
        _persistentKeeper.Add(new NetworkEventObserver<CharacterSpawnEvent>(OnCharacterSpawnEvent));
        CloudEngine.Instance.Events.OnScenarioChainFailed += OnScenarioChainFailed;
        CloudEngine.Instance.Events.OnGameServerDisconnected += OnGameServerDisconnected;
        SupportOfflineModeManager.Instance.OnScenarioChainFailed += OnScenarioChainFailed;
        SupportOfflineModeManager.Instance.OnGameServerDisconnected += OnGameServerDisconnected;
    }

    /// <summary>The current battle, or the last one until the next is created. Throws if there was none.</summary>
    public BattleSession Battle => _battle ?? throw new InvalidOperationException("No battle has been created yet.");

    public RoundState RoundState { get; private set; } = RoundState.Terminated;

    /// <summary>True from <see cref="CreateBattle"/> until the battle scene is unloaded.</summary>
    public bool IsBattleCreated { get; private set; }

    /// <summary>True from the end of the start presentation until the round stops.</summary>
    public bool IsBattleStarted { get; private set; }

    public MapConfig MapConfig => _mapConfig ??= Application.Get<MapConfigStorage>().GetConfig(MatchMakingScenario.Instance.CurrentMap)!;

    private bool IsRoundOpen => RoundState <= RoundState.Battle;

    // Quitting also leaves the battle server, which is no lost connection.
    private static bool IsQuitting => EngineHost.Current is not { IsQuitting: false };

    /// <summary>Called before the map loads, so that the map's own sound sources register with the controller.</summary>
    public void CreateAudioSourceController() => AudioSourceController = new AudioSourceController();

    public void CreateBattle()
    {
        Log.Info("battle lifecycle :: create battle");
        _battle = new BattleSession(this, AudioSourceController);
        IsBattleCreated = true;
        new BattleCreatedEvent(_battle).Launch();
        CharacterBehaviourCreateDelegate.Add(_battle.SpawnCharacter);
        AmmoBehaviourCreateDelegate.Add(ShotFactory.SpawnAmmo);
        Log.Info("battle lifecycle :: creating controllers");
        Notify(static listener => listener.OnCreate());
        RegisterObstacles();

        // The round stopped while the map was loading, so these listeners have missed the stop pass.
        if (_round.IsCancellationRequested)
            Notify(static listener => listener.OnStop());
    }

    /// <summary>Announces that the battle server is ready.</summary>
    public void EnableBattle() => new RoundEvent(RoundState.Prepare).Launch();

    public async Task Start()
    {
        await DisableLoadingInterface();
        BattleInterface.Enable(Battle);
        await StartBattle();
    }

    public Task PreStartBattle() => BattleStartTitle.Play(this);

    /// <summary>Plays the start presentation and then starts every listener. Only the first call of a battle has an effect.</summary>
    public async Task StartBattle()
    {
        if (RoundState != RoundState.Prepare)
        {
            Log.Error($"battle lifecycle :: inconsistent state = {RoundState}");
            return;
        }

        RoundState = RoundState.Battle;
        var round = _round.Token;
        await BattleStartMinimapTutorial.Play(this, round);
        await BattleStartCounter.Play(this, round);
        round.ThrowIfCancellationRequested();

        BattleInterface.Enable(Battle);
        if (GameMode == GameMode.Tutorial)
            TutorialManager.Instance.OnBattleStart(Battle);
        UIManager.Instance.Show<UIBattleStartingWidget>();
        new RoundEvent(RoundState.Battle).Launch();

        // A listener may end the round: a finish event that arrived early is applied in this pass.
        Notify(static listener => listener.OnStart(), round);
        round.ThrowIfCancellationRequested();

        new BattleBaseEvent(BattleBaseEvent.Started).Launch();
        new GameModeStartedAnalyticsEvent(GameMode).Launch();
        AudioAmbientPlayer.Instance?.AmbientPlay(Sounds.Clips.BattleAmbient);
        if (Application.Environment == Environment.Development)
            UIManager.Instance.Show<BattleCheatWidget>();
        IsBattleStarted = true;
    }

    public void FinishRound() => StopBattle(RoundState.Results);

    /// <summary>
    /// Ends a wave run, which nothing but death would end otherwise, and returns whether a result is still being saved. Call it in each
    /// frame after the player has closed the game.
    /// </summary>
    public bool IsSavingOnClose()
    {
        if (GameMode == GameMode.BattleIO && IsBattleStarted)
        {
            _closing = Stopwatch.StartNew();
            FinishRound(); // first, so that the disconnect is not reported as a lost connection
            NetworkEngine.Instance.Disconnect(DisconnectCode.ClientLeaveServer);
        }

        // The room inside the client needs some frames to notice that the player has left.
        return SupportOfflineModeManager.Instance.IsResultPending || _closing?.ElapsedMilliseconds < RunEndMs;
    }

    /// <summary>Leaves the battle for the lobby.</summary>
    public void TerminateRound(int disconnectCode)
    {
        StopBattle(RoundState.Terminated);
        CloudEngine.Instance.StopConnection(disconnectCode);
        SceneManager.ProcessToLobbyScene();
    }

    public void ShowDisconnect(DisconnectedWindowArg.DisconnectCase disconnectCase)
    {
        StopBattle(RoundState.Disconnected);
        UIManager.Instance.Show<DisconnectedWindow>(new DisconnectedWindowArg(disconnectCase, SceneManager.ProcessToLobbyScene));
    }

    public void DisableBattleInterfaces() => BattleInterface.Disable();

    public static void DisablePlayerWidgets() => BattleInterface.DisablePlayerWidgets();

    private async Task DisableLoadingInterface()
    {
        await Step.Seconds(LoadingInterfaceDelay, _round.Token);
        BattleInterface.HideLoadingWindows();
    }

    // Navigation tests its lines of sight against these fixtures.
    private void RegisterObstacles()
    {
        if (!GameplayManager.IsInitialized)
            return;

        foreach (var config in MapConfig.StaticObstacles ?? [])
        {
            var obstacle = new Obstacle(config);
            GameplayManager.Instance.RegisterFixture(new Fixture(obstacle, obstacle.Shape, Fixture.Type.Obstacle) { IsFixed = true });
        }
    }

    private void StopBattle(RoundState nextState)
    {
        IsBattleStarted = false;
        if (!_round.IsCancellationRequested)
        {
            _round.Cancel();
            Notify(static listener => listener.OnStop());
        }

        RoundState = nextState;
        new RoundEvent(nextState).Launch();
    }

    private void DestroyBattle()
    {
        StopBattle(RoundState.Terminated);
        _mapConfig = null;
        if (!IsBattleCreated)
        {
            AudioSourceController?.OnDestroy();
            return;
        }

        CharacterBehaviourCreateDelegate.Remove(Battle.SpawnCharacter);
        AmmoBehaviourCreateDelegate.Remove(ShotFactory.SpawnAmmo);
        Notify(static listener => listener.OnDestroy());
        IsBattleCreated = false;
    }

    // A listener that fails must not leave the others half created, or subscribed into the next battle.
    private void Notify(Action<ILifecycleListener> call, CancellationToken cancellation = default)
    {
        if (!IsBattleCreated)
            return;

        foreach (var listener in Battle.Listeners)
        {
            if (cancellation.IsCancellationRequested)
                return;

            try
            {
                call(listener);
            }
            catch (Exception exception)
            {
                Log.Error($"battle lifecycle :: {listener.GetType().Name} failed: {exception}");
            }
        }
    }

    private void OnSceneContextEvent(SceneContextEvent e)
    {
        if (e.Scene != SceneName.BattleScene)
            return;

        if (e.Type == SceneContextEvent.EventType.SceneUnloaded)
        {
            TimeManager.Instance.IsEnabled = true;
            DestroyBattle();
            return;
        }

        _round = new CancellationTokenSource();
        RoundState = RoundState.Prepare;
        IsBattleStarted = false;
        QualitySettingsRegistry.Instance!.Battle.Use();
    }

    private void OnHeroVehicleEvent(HeroVehicleEvent e)
    {
        if (e.Status == HeroVehicleEvent.StatusType.Created)
            DisableLoadingInterface().Forget();
    }

    private void OnCharacterSpawnEvent(CharacterSpawnEvent e)
    {
        if (RoundState == RoundState.Prepare)
            Start().Forget();
    }

    private void OnScenarioChainFailed()
    {
        if (SceneManager.CurrentScene != SceneName.BattleScene || !IsRoundOpen || IsQuitting)
            return;

        MatchMakingFailureNotice.ShowInLobby();
        TerminateRound(DisconnectCode.ClientForceClose);
    }

    private void OnGameServerDisconnected(int code)
    {
        if (!IsRoundOpen)
            return;

        if (IsQuitting)
        {
            StopBattle(RoundState.Terminated); // the rest of the frame still runs, without the battle's characters and owners
            return;
        }

        switch (code)
        {
            case DisconnectCode.ClientForceClose:
                TerminateRound(code);
                break;
            case DisconnectCode.BattleFinished:
                RejoinManager.Instance.SkipRejoin();
                TerminateRound(code);
                break;
            case DisconnectCode.InactiveTimeout:
                ShowDisconnect(DisconnectedWindowArg.DisconnectCase.InactivityError);
                break;
            default:
                ShowDisconnect(DisconnectedWindowArg.DisconnectCase.LostConnection);
                break;
        }
    }
}
