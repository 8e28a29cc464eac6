using Grimtread.Client.Session.Scenes;
using Grimtread.Model.Messages;
using Grimtread.Model.Missions;
using Vek.Core.Events;
using Vek.Core.Logging;
using Vek.Core.Registry;
using Vek.Core.Time;
using Vek.Network.Client;

namespace Grimtread.Client.Session.Missions;

/// <summary>The list of daily or weekly missions has changed.</summary>
public sealed class MissionsUpdateEvent : Event;

/// <summary>The counter of a daily mission has changed.</summary>
public sealed class MissionProgressUpdateEvent(IReadOnlyList<Mission> missions) : Event
{
    public IReadOnlyList<Mission> Missions { get; } = missions;
}

/// <summary>The client's copy of the player's missions, and their progress in the current battle.</summary>
public sealed class MissionManager : BaseManager<MissionManager>
{
    private readonly List<Mission> _dailyBattleMissions = [];
    private readonly Dictionary<int, int> _beforeBattleMissionValues = [];
    private List<Mission> _dailyMissions = [];
    private List<Mission> _weeklyMissions = [];
    private long _weeklyReceivedTimestamp;

    public MissionManager()
    {
        _ = new NetworkEventObserver<IsMissionAvailableEvent>(_ => new MissionsUpdateEvent().Launch());
        _ = new NetworkEventObserver<MissionCounterChangedEvent>(OnMissionCounterChangedEvent);
        _ = new NetworkEventObserver<MissionIsCompletableEvent>(OnMissionIsCompletableEvent);
        _ = new EventObserver<SceneContextEvent>(OnSceneContextEvent);
    }

    /// <summary>The daily missions, sorted from easy to hard.</summary>
    public IReadOnlyList<Mission> DailyMissions => _dailyMissions;

    /// <summary>The weekly missions, sorted from easy to hard.</summary>
    public IReadOnlyList<Mission> WeeklyMissions => _weeklyMissions;

    /// <summary>The daily missions that can be completed in the current battle.</summary>
    public IReadOnlyList<Mission> DailyBattleMissions => _dailyBattleMissions;

    /// <summary>The counters that the current battle's missions had before it, by mission id.</summary>
    public IReadOnlyDictionary<int, int> BeforeBattleMissionValues => _beforeBattleMissionValues;

    public void OnDailyMissionsChanged(List<Mission> missions) => Replace(out _dailyMissions, missions);

    public void OnWeeklyMissionsChanged(List<Mission> missions)
    {
        _weeklyReceivedTimestamp = TimeInfo.GlobalTimestamp;
        Replace(out _weeklyMissions, missions);
    }

    /// <summary>Returns the time until the next weekly missions; negative once a week has passed since they were received.</summary>
    public long MillisecondsToNextWeekMissions() => _weeklyReceivedTimestamp - TimeInfo.GlobalTimestamp + TimeInfo.Week;

    private static void Replace(out List<Mission> list, List<Mission> missions)
    {
        list = missions;
        list.Sort((a, b) => b.Difficulty.CompareTo(a.Difficulty));
        new MissionsUpdateEvent().Launch();
    }

    private Mission? FindDaily(int missionId) => _dailyMissions.Find(mission => mission.MissionId == missionId);

    private void OnMissionCounterChangedEvent(MissionCounterChangedEvent e)
    {
        if (e.MissionType.Value != MissionType.Daily)
            return;

        if (FindDaily(e.MissionId.Value) is { } mission)
        {
            var counter = e.Counter.Value;
            mission.IsFailed = counter < mission.Counter || counter == 0 && mission.Counter == 0;
            mission.Counter = counter;
        }

        new MissionProgressUpdateEvent(_dailyMissions).Launch();
    }

    private void OnMissionIsCompletableEvent(MissionIsCompletableEvent e)
    {
        if (e.MissionType.Value != MissionType.Daily)
            Log.Info($"missions :: weekly missions available on client, mission id = {e.MissionId.Value} type = {e.MissionType.Value}");
        else if (FindDaily(e.MissionId.Value) is { } mission && _beforeBattleMissionValues.TryAdd(mission.MissionId, mission.Counter))
            _dailyBattleMissions.Add(mission);
    }

    private void OnSceneContextEvent(SceneContextEvent e)
    {
        if (e.IsConfigured(SceneName.BattleScene))
            return;

        _dailyBattleMissions.Clear();
        _beforeBattleMissionValues.Clear();
    }
}
