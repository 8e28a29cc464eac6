using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Platform.Analytics;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.Session.Profile;
using Grimtread.Client.Session.Rotation;
using Grimtread.Client.Session.Scenes;
using Grimtread.Model;
using Grimtread.Model.Maps;
using Grimtread.Model.MatchMaking;
using Grimtread.Model.Play;
using Vek.Cloud.Rooms;
using Vek.Core.Events;
using Vek.Core.Logging;
using Vek.Core.Registry;
using Vek.Core.Scenarios;
using Vek.Network;

namespace Grimtread.Client.Session.MatchMaking;

public enum MatchMakingScenarioState
{
    Idle = 0,
    LoadBattleScene = 1,
    JoinMatchMaking = 2,
    WaitBattleStart = 3,
}

/// <summary>
/// The steps that take the client from the empty battle scene to a battle that is ready to start. The match stays readable for the whole
/// battle.
/// </summary>
public sealed class MatchMakingScenario : StaticSingleton<MatchMakingScenario>
{
    private readonly ScenarioSystem _system = new(MatchMakingScenarioState.Idle);

    public MatchMakingScenario()
    {
        _system.Register<LoadBattleScene>(MatchMakingScenarioState.LoadBattleScene);
        _system.Register<JoinMatchMaking>(MatchMakingScenarioState.JoinMatchMaking);
        _system.Register<WaitBattleStart>(MatchMakingScenarioState.WaitBattleStart);
        _system.OnComplete += _ => OnComplete();
        _system.OnFail += TerminateRound;
        _ = new EventObserver<SceneContextEvent>(OnSceneContextEvent);
    }

    /// <summary>The current or the last match; an empty one before the first.</summary>
    public MatchConfig MatchConfig { get; private set; } = new();

    /// <summary>
    /// The passport of a rejoin or of a battle without a lobby server; null when the lobby server has to find the battle.
    /// </summary>
    public RoomPassport? DirectPassport { get; private set; }

    /// <summary>True from <see cref="Start"/> until the battle is ready. It stays true after a start that has failed.</summary>
    public bool IsStartUnfinished { get; private set; }

    public GameMode CurrentGameMode => MatchConfig.GameMode;

    public GameModifier CurrentGameModifier => MatchConfig.GameModifier;

    public TeamMode CurrentTeamMode => MatchConfig.TeamMode;

    public MapConfig.Identifier CurrentMap => MatchConfig.MapIdentifier;

    public MatchMakingScenarioState CurrentState => (MatchMakingScenarioState)_system.CurrentState;

    public bool Start(
        GameMode gameMode, GameModifier gameModifier, TeamMode teamMode, MapConfig.Identifier mapIdentifier, RoomPassport? passport)
    {
        Log.Info("matchmaking scenario :: start");
        var user = LocalProfile.Instance.User;
        IsStartUnfinished = true;
        DirectPassport = passport;
        MatchConfig = new MatchConfig
        {
            GameMode = gameMode,
            GameModifier = gameModifier,
            TeamMode = teamMode,
            MapIdentifier = mapIdentifier,
            BattleRotationIdentifier = BattleRotationManager.Instance.GetCurrentBattleRotation()?.Identifier ?? 0,
            VehicleIdentifier = gameMode == GameMode.Tutorial ? PlayConfigStorage.PlayConfig.DefaultVehicle : user.CurrentVehicleId,
            VehicleSkinId = user.SelectedVehicleSkinIndex(user.CurrentVehicleId),
        };

        Log.Info("matchmaking scenario :: starting episodes");
        _system.Start(MatchMakingScenarioState.LoadBattleScene, null);
        new MatchMakingEventBase(MatchMakingEventBase.Started).Launch();
        return true;
    }

    /// <summary>Gives up the search and returns to the lobby.</summary>
    public void Stop()
    {
        _system.Stop();
        TerminateRound();
    }

    private static void TerminateRound() => BattleLifecycle.Instance.TerminateRound(DisconnectCode.ClientForceClose);

    private void OnComplete()
    {
        IsStartUnfinished = false;
        AudioAmbientPlayer.Instance?.AmbientPlay(Sounds.Clips.BattleAmbient);
    }

    // The battle can be terminated from outside, for instance by a lost connection; a step that went on would act on the next scene.
    private void OnSceneContextEvent(SceneContextEvent e)
    {
        if (e.IsUnloaded(SceneName.BattleScene))
            _system.Stop();
    }
}
