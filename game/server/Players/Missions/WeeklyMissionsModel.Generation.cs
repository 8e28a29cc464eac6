using Grimtread.Model;
using Grimtread.Model.Loading;
using Grimtread.Model.Missions;
using Grimtread.Model.Rewards;
using Grimtread.Model.Unplaced;
using Grimtread.Server.Players.Saves;
using Vek.Core.Collections;
using Vek.Core.Configuration;
using static Grimtread.Model.Missions.MissionConfig;
using static Grimtread.Model.Missions.MissionConfigStorage;

namespace Grimtread.Server.Players.Missions;

// Chooses and builds weekly missions from the mission configuration.
public sealed partial class WeeklyMissionsModel
{
    private const int MaxDraws = 4;

    /// <summary>Leaves out the upgrade missions that the player could no longer complete.</summary>
    public static SameDifficultyMissions FilterMissions(GenerateMissionInfo info, SameDifficultyMissions missions)
    {
        var filtered = new SameDifficultyMissions(missions.Difficulty);
        filtered.Missions.AddRange(missions.Missions.Where(data => IsCompletable(info, data)));
        return filtered;
    }

    /// <summary>Draws a mission for a row, preferably a different one than last time. Returns null without candidates.</summary>
    public static Mission? GetRandomMission(
        GenerateMissionInfo info, SameDifficultyMissions candidates, int missionId, int localIndex, UserCategory userCategory)
    {
        if (candidates.Missions.Count == 0)
            return null;

        int? previousId = info.PreviousMissionIds.TryGetValue(localIndex, out var id) ? id : null;
        var (config, argIndex) = candidates.Missions.Random();
        for (var draws = 1; draws < MaxDraws && config.MissionId == previousId; draws++)
            (config, argIndex) = candidates.Missions.Random();
        if (config.Objective?.GetArg(argIndex) is not { } arg)
            return null;

        var step = Math.Max(1, (int)Math.Pow(10, config.Objective.RoundingDigits));
        var mission = new Mission
        {
            MissionId = missionId,
            MissionConfigId = config.MissionId,
            LocalIndex = localIndex,
            ArgId = argIndex,
            Type = MissionType.Weekly,
            MaxCounter = Random.Instance.Range(arg.TargetValueRange) / step * step,
            IsActive = true,
            Difficulty = candidates.Difficulty,
            Version = GetConfigVersion(userCategory),
            ObjectiveType = config.Objective.CurrentType,
            RewardAmount = Random.Instance.Range(arg.RewardAmount),
        };
        config.FillData(mission, info);
        return mission;
    }

    /// <summary>The currency that replaces a mission reward that can't be given.</summary>
    public static List<BoxItem> CreateSubstituteItems(ObjectiveDescription.Arg missionArg) => missionArg switch
    {
        { SoftCurrencyAmount: not 0 } => [new SoftCurrencyBoxItem { Amount = missionArg.SoftCurrencyAmount }],
        { HardCurrencyAmount: not 0 } => [new HardCurrencyBoxItem { Amount = missionArg.HardCurrencyAmount }],
        _ => [],
    };

    /// <summary>False when the player has died more often than the last die condition allows.</summary>
    public static bool CheckDeathCounter(IEnumerable<Condition> conditions, Mission mission) =>
        conditions.OfType<Condition.Die>().LastOrDefault() is not { } limit || limit.MaxDeathCount >= mission.DeathCounter;

    /// <summary>Returns false when the mission asks for an upgrade of a vehicle that has none left.</summary>
    public static bool VehicleUpgradeMaxLevelCheck(GenerateMissionInfo info, MissionData missionData) =>
        !info.AllVehiclesHasMaxLevel
        && !ConditionsOf<Condition.VehicleIdCondition>(missionData).Any(vehicle => info.MaxLevelVehicleIds.Contains(vehicle.VehicleId));

    /// <summary>Returns false when the mission asks for an upgrade of a gear that has none left.</summary>
    public static bool GearUpgradeMaxLevelCheck(GenerateMissionInfo info, MissionData missionData) =>
        !info.AllGearsHasMaxLevel
        && !ConditionsOf<Condition.GearId>(missionData).Any(gear => info.MaxLevelGearIds.Contains(gear.GearIdValue));

    // Weekly missions are never due: the operations that would generate them have no effect, or only empty the list.
    public bool IsTimeForGenerateMissionsOk(UserCategory userCategory) => false;

    public void ResetLocalMissionsCounters(UserCategory categoryIndex)
    {
    }

    public void GenerateNewMissions(GenerateMissionInfo info, Profile profile)
    {
    }

    public void GenerateNewMission(
        GenerateMissionInfo info,
        ObjectiveDescription.DifficultyType difficulty,
        Profile profile,
        HashSet<int> missionConfigIds,
        int localIndex)
    {
    }

    public void GenerateDebugMissions(List<SaveModel.DebugMissionIdPair> debugMissionIdPairs, Profile profile, GenerateMissionInfo info)
    {
    }

    public void PredefinedMissionGeneration(
        List<CustomGameConfigModel.MissionModel.PredefinedMissionIdPair> predefinedMissionsIdPairs,
        GenerateMissionInfo info,
        Profile profile)
    {
    }

    public void UpdateMissionGenerationTimestamp(UserCategory userCategory)
    {
    }

    public void DefaultMissionGeneration(GenerateMissionInfo info, Profile profile) => Missions.Clear();

    private static int GetConfigVersion(UserCategory category) =>
        Application.Get<RemoteConfigVersionStorage>(category).GetWeeklyMissionConfigStorageVersion();

    private static bool IsCompletable(GenerateMissionInfo info, MissionData data) => data.MissionConfig.Objective?.CurrentType switch
    {
        ObjectiveDescription.Type.GetVehicleUpgrade => VehicleUpgradeMaxLevelCheck(info, data),
        ObjectiveDescription.Type.GetGearUpgrade => GearUpgradeMaxLevelCheck(info, data),
        _ => true,
    };

    private static IEnumerable<T> ConditionsOf<T>(MissionData data) => (data.MissionConfig.Conditions ?? []).OfType<T>();
}
