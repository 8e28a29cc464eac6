using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Lifecycle;
using Grimtread.Model.Missions;
using Vek.Simulation.World;
using static Grimtread.Model.Missions.MissionConfig;
using static Vek.Network.Dispatch.CustomHandlerDispatcher;

namespace Grimtread.Model.Unplaced;

/// <summary>
/// Counts the players' mission progress during a battle. A room that wants it adds it to its world before the battle starts, and passes in
/// the results at the end.
/// </summary>
public sealed class RoomMissionCountingSystem : IGameWorldSystem
{
    private readonly List<ObjectiveTracker.Base> _dailyObjectiveTrackers = [];
    private readonly List<ObjectiveTracker.Base> _weeklyObjectiveTrackers = [];

    private event Action<byte, int, int, MissionType>? _onMissionCounterChanged;

    private event Action<byte, int, int, MissionType>? _onMissionDeathCounterChanged;

    private event Action<byte, int, MissionType>? _onMissionCompleted;

    private event Action<OpponentResult>? _onOpponentResultReady;

    public GameWorld GameWorld { get; private set; } = null!;

    public void Init(GameWorld gameWorld) => GameWorld = gameWorld;

    public IReadOnlyCollection<HandlerInfo> GetCustomHandlers() =>
    [
        HandlerInfo.Create<MissionCounterChangedHandlerAttribute, Action<byte, int, int, MissionType>>(
            handler => _onMissionCounterChanged += handler),
        HandlerInfo.Create<MissionDeathCounterChangedHandlerAttribute, Action<byte, int, int, MissionType>>(
            handler => _onMissionDeathCounterChanged += handler),
        HandlerInfo.Create<MissionCompletedHandlerAttribute, Action<byte, int, MissionType>>(
            handler => _onMissionCompleted += handler),
        HandlerInfo.Create<OpponentResultReadyHandlerAttribute, Action<OpponentResult>>(
            handler => _onOpponentResultReady += handler),
    ];

    [BattleStartedHandler]
    public void OnBattleStarted()
    {
        var battle = GameWorld.GetSystem<BattleInfoSystem>()!;
        foreach (var player in battle.Players)
        {
            _dailyObjectiveTrackers.AddRange(TrackMissions(player.DailyMissions, player, battle));
            _weeklyObjectiveTrackers.AddRange(TrackMissions(player.WeeklyMissions, player, battle));
        }
    }

    /// <summary>Call it for each participant, once the winner and the rewards are known.</summary>
    public void OnOpponentResultReady(OpponentResult result) => _onOpponentResultReady?.Invoke(result);

    public void OnMissionCounterChanged(byte ownerId, int missionId, int counter, MissionType missionType) =>
        _onMissionCounterChanged?.Invoke(ownerId, missionId, counter, missionType);

    public void OnMissionDeathCounterChanged(byte ownerId, int missionId, int counter, MissionType missionType) =>
        _onMissionDeathCounterChanged?.Invoke(ownerId, missionId, counter, missionType);

    /// <summary>Reports a completed mission, and advances the weekly missions that ask for completing others.</summary>
    public void OnMissionCompleted(byte ownerId, int missionId, MissionType missionType)
    {
        _onMissionCompleted?.Invoke(ownerId, missionId, missionType);
        foreach (var mission in GameWorld.GetSystem<BattleInfoSystem>()!.GetPlayerInfo(ownerId)?.WeeklyMissions ?? [])
        {
            if (mission.ObjectiveType != ObjectiveDescription.Type.CompleteMissions || mission.IsCompleted)
                continue;

            mission.Counter++;
            mission.IsCompleted = mission.Counter >= mission.MaxCounter;
            if (mission.IsCompleted)
                _onMissionCompleted?.Invoke(ownerId, mission.MissionId, MissionType.Weekly);
        }
    }

    /// <summary>Returns the ids of the daily missions that can make progress in this battle.</summary>
    public List<int> GetCompletableDailyMissionIds(byte ownerId) => MissionIdsOf(_dailyObjectiveTrackers, ownerId);

    public List<int> GetCompletableWeeklyMissionIds(byte ownerId) => MissionIdsOf(_weeklyObjectiveTrackers, ownerId);

    /// <summary>Returns the counters of the tracked daily missions, by mission id.</summary>
    public Dictionary<int, int> GetDailyMissionCounters(byte ownerId) => CountersOf(_dailyObjectiveTrackers, ownerId);

    public Dictionary<int, int> GetWeeklyMissionCounters(byte ownerId) => CountersOf(_weeklyObjectiveTrackers, ownerId);

    private static List<int> MissionIdsOf(List<ObjectiveTracker.Base> trackers, byte ownerId) =>
        [.. trackers.Where(tracker => tracker.OwnerId == ownerId).Select(tracker => tracker.MissionId)];

    private static Dictionary<int, int> CountersOf(List<ObjectiveTracker.Base> trackers, byte ownerId) =>
        trackers.Where(tracker => tracker.OwnerId == ownerId).ToDictionary(tracker => tracker.MissionId, tracker => tracker.Counter);

    private IEnumerable<ObjectiveTracker.Base> TrackMissions(
        List<Mission> missions, BattleInfoSystem.PlayerInfo player, BattleInfoSystem battle)
    {
        foreach (var mission in missions)
        {
            if (!mission.IsCompleted && mission.IsActive && MissionConditions.CanBeMet(mission, player, battle)
                && CreateTracker(mission, player.OwnerId, battle.GameMode) is { } tracker)
            {
                yield return tracker;
            }
        }
    }

    private ObjectiveTracker.Base? CreateTracker(Mission mission, byte ownerId, GameMode gameMode) => mission.ObjectiveType switch
    {
        ObjectiveDescription.Type.Kill => new ObjectiveTracker.Kill(this, ownerId, mission),
        ObjectiveDescription.Type.DealDamage => new ObjectiveTracker.DealDamage(this, ownerId, mission),
        ObjectiveDescription.Type.Win => new ObjectiveTracker.Win(this, ownerId, mission),
        ObjectiveDescription.Type.GetMetal when gameMode == GameMode.ResourceHunting =>
            new ObjectiveTracker.GetMetal(this, ownerId, mission),
        ObjectiveDescription.Type.GetTrophies => new ObjectiveTracker.GetTrophies(this, ownerId, mission),
        _ => null,
    };
}
