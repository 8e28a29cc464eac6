/*
 * Turns the weekly mission configuration and a player's save into concrete missions.
 * CreateGenerateMissionInfo first condenses the save and the previous missions into one info
 * object. FilterMissions then uses it to drop upgrade missions that can't be finished, and
 * GetRandomMission draws from what is left and builds the mission for one row. The class keeps no
 * state between calls, so the same info object has to be passed along. The user category selects
 * which configuration is read.
 */
using Grimtread.Model;
using Grimtread.Model.Loading;
using Grimtread.Model.Missions;
using Grimtread.Model.Rewards;
using Grimtread.Model.Vehicles;
using Grimtread.Server.Players.Saves;
using Vek.Core.Collections;
using Vek.Core.Configuration;
using static Grimtread.Model.Missions.MissionConfig;
using static Grimtread.Model.Missions.MissionConfigStorage;

namespace Grimtread.Server.Players.Missions;

/// <summary>Chooses and builds weekly missions from the mission configuration.</summary>
public static class MissionGenerator
{
    /// <summary>
    /// Counts the first draw too, so a repeated mission is redrawn at most three times.
    /// </summary>
    private const int MaxDraws = 4;

    public static int GetConfigVersion(UserCategory category) =>
        Application.Get<RemoteConfigVersionStorage>(category).GetWeeklyMissionConfigStorageVersion();

    public static GenerateMissionInfo CreateGenerateMissionInfo(SaveModel saveModel, List<Mission> previousMissions, UserCategory category)
    {
        var slots = saveModel.SlotsData;
        // Maximum levels come from the configuration of the category, so the same save can give
        // different lists for different categories.
        var maxedVehicles = slots.Vehicles.Where(slot => slot.IsMaxLevel(category)).Select(slot => slot.VehicleConfigId).ToList();
        var maxedGears = slots.Gears.Where(slot => slot.IsMaxLevel(category)).Select(slot => slot.GearConfigId).ToList();
        // Only vehicles above level 0 count as owned, since a slot at level 0 merely holds parts.
        // The two reward exclusion lists are copies, so extending them later leaves the
        // maximum-level lists, which IsCompletable reads, unchanged. All vehicles count as maxed
        // when the two totals match: with 12 available, 12 maxed slots give true and 11 give
        // false.
        var info = new GenerateMissionInfo
        {
            UserCategory = category,
            MaxLeague = saveModel.PlayerData.MaxLeague,
            HeroVehicleIds = [.. slots.Vehicles.Where(slot => slot.Level > 0).Select(slot => slot.VehicleConfigId)],
            MaxLevelVehicleIds = maxedVehicles,
            RewardExcludedVehicleIds = [.. maxedVehicles],
            MaxLevelGearIds = maxedGears,
            RewardExcludedGearIds = [.. maxedGears],
            AllVehiclesHasMaxLevel = Application.Get<VehicleConfigStorage>(category).AvailableVehicleConfigs.Count == maxedVehicles.Count,
        };
        // Keyed by row, because a repeat matters only within the same row. If two missions share a
        // LocalIndex, the later one wins.
        foreach (var mission in previousMissions)
            info.PreviousMissionIds[mission.LocalIndex] = mission.MissionConfigId;
        return info;
    }

    /// <summary>Leaves out the upgrade missions that the player could no longer complete.</summary>
    public static SameDifficultyMissions FilterMissions(GenerateMissionInfo info, SameDifficultyMissions missions)
    {
        // Builds a new object, so the list passed in keeps all its missions for other players and
        // later calls.
        var filtered = new SameDifficultyMissions(missions.Difficulty);
        filtered.Missions.AddRange(missions.Missions.Where(data => IsCompletable(info, data.MissionConfig)));
        return filtered;
    }

    /// <summary>Draws a mission for a row, preferably a different one than last time. Returns null without candidates.</summary>
    public static Mission? GetRandomMission(GenerateMissionInfo info, SameDifficultyMissions candidates, int missionId, int localIndex)
    {
        if (candidates.Missions.Count == 0)
            return null;

        // Stays null for a row without an earlier mission. Null equals no mission id, so the first
        // draw is then accepted.
        int? previousId = info.PreviousMissionIds.TryGetValue(localIndex, out var id) ? id : null;
        var (config, argIndex) = candidates.Missions.Random();
        // Gives up after the last draw and accepts the repeat, so a row whose only candidate is
        // last time's mission still gets one.
        for (var draws = 1; draws < MaxDraws && config.MissionId == previousId; draws++)
            (config, argIndex) = candidates.Missions.Random();
        // The result can therefore be null even when there are candidates, and callers must handle
        // that.
        if (config.Objective?.GetArg(argIndex) is not { } arg)
            return null;

        // Rounds the target down to a power of ten: with 2 rounding digits the step is 100, and a
        // drawn 1234 becomes 12 * 100 = 1200. A negative digit count would truncate the power to
        // 0, and the lower bound of 1 prevents a division by zero.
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
            Version = GetConfigVersion(info.UserCategory),
            ObjectiveType = config.Objective.CurrentType,
            RewardAmount = Random.Instance.Range(arg.RewardAmount),
        };
        // Runs last, so that it receives a mission whose other fields are already set.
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

    /// <summary>
    /// Only upgrade objectives can be ruled out; others, including a missing objective, pass. An
    /// upgrade mission tied to a vehicle is dropped once that vehicle is at its maximum, while one
    /// without a vehicle condition stays until all vehicles are. Gear follows the same pattern.
    /// </summary>
    private static bool IsCompletable(GenerateMissionInfo info, MissionConfig config)
    {
        // A mission without a condition list is treated as having no conditions.
        var conditions = config.Conditions ?? [];
        return config.Objective?.CurrentType switch
        {
            ObjectiveDescription.Type.GetVehicleUpgrade => !info.AllVehiclesHasMaxLevel
                && !conditions.OfType<Condition.VehicleIdCondition>().Any(vehicle => info.MaxLevelVehicleIds.Contains(vehicle.VehicleId)),
            ObjectiveDescription.Type.GetGearUpgrade => !info.AllGearsHasMaxLevel
                && !conditions.OfType<Condition.GearId>().Any(gear => info.MaxLevelGearIds.Contains(gear.GearIdValue)),
            _ => true,
        };
    }
}
