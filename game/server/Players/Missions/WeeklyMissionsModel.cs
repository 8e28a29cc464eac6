using Grimtread.Model.Missions;
using Grimtread.Model.Rewards;
using Grimtread.Server.Players.Inventories;
using Grimtread.Server.Players.Saves;
using Vek.Cloud.Players;
using Vek.Core.Configuration;
using Vek.Core.Logging;
using Code = Grimtread.Model.Accounts.InventoryCode.WeeklyMissions;

namespace Grimtread.Server.Players.Missions;

/// <summary>
/// The player's weekly missions: a view of that section of the saved profile. Missions that share a local index form one row: one is active
/// and the others wait to replace it. The lobby doesn't generate, complete or reward weekly missions.
/// </summary>
public sealed partial class WeeklyMissionsModel(Inventory inventory, SaveModel.ActiveMissions saved) : IMissionsModel
{
    private readonly InventoryItem<long> _receivedTimestamp =
        inventory.ServerItem(Code.ReceivedTimestamp, () => saved.ReceivedTimestamp, value => saved.ReceivedTimestamp = value);

    private readonly InventoryItem<bool> _isMissionsAvailable =
        inventory.ServerItem(Code.IsMissionsAvailable, () => saved.IsMissionsAvailable, value => saved.IsMissionsAvailable = value);

    private readonly InventoryItem<List<Mission>> _missions =
        inventory.ServerItem(Code.Missions, () => saved.Missions, value => saved.Missions = value);

    public int MissionsCount => Missions.Count;

    public bool IsMissionsAvailable => _isMissionsAvailable.Value;

    private List<Mission> Missions => _missions.Value;

    public bool IsMissionObjectiveAchieved(int index, UserCategory categoryId, out Mission resultMission)
    {
        resultMission = Missions[index];
        return IsMissionObjectiveAchieved(resultMission, categoryId);
    }

    public bool IsMissionObjectiveAchieved(Mission mission, UserCategory categoryId) => false;

    public Mission? GetMissionById(int id) => Missions.Find(mission => mission.MissionId == id);

    public List<Mission> GetMissionsByObjectiveType(MissionConfig.ObjectiveDescription.Type type) =>
        Missions.FindAll(mission => mission.ObjectiveType == type);

    public List<Mission> GetOldNotRewardedMissions() => Missions.FindAll(mission => mission.IsCompleted && !mission.IsRewardAcquired);

    public List<int> GetMissionsId() => Missions.ConvertAll(mission => mission.MissionId);

    public List<Box> GetRewardBoxes(int missionId, Profile profile) => [];

    public void SetMissionsChanged() => _missions.MakeChanged();

    public void SetMissionAsCompleted(int missionId)
    {
        if (GetMissionById(missionId) is not { } mission)
            return;
        mission.IsCompleted = true;
        SetMissionsChanged();
    }

    /// <summary>Marks the mission as rewarded. When other missions wait in its row, they become active and it leaves the list.</summary>
    public void SetMissionAsRewarded(int missionId)
    {
        if (GetMissionById(missionId) is not { } mission)
            return;

        mission.IsRewardAcquired = true;
        if (HasDuplicatedMission(mission))
        {
            ActivateMissionDuplicate(mission);
            RemoveMissionById(missionId);
        }

        SetMissionsChanged();
    }

    /// <summary>Returns whether other missions wait in the mission's row.</summary>
    public bool HasDuplicatedMission(Mission targetMission) =>
        Missions.Count(mission => mission.LocalIndex == targetMission.LocalIndex) > 1;

    /// <summary>Activates the missions that wait in the row of the one that is about to leave the list.</summary>
    public void ActivateMissionDuplicate(Mission missionToDelete)
    {
        foreach (var mission in Missions)
            mission.IsActive |= mission.LocalIndex == missionToDelete.LocalIndex && mission.MissionId != missionToDelete.MissionId;
    }

    public void RemoveMissionById(int missionId)
    {
        if (GetMissionById(missionId) is { } mission && Missions.Remove(mission))
            SetMissionsChanged();
    }

    /// <summary>Deactivates every mission in the rows of the given ones.</summary>
    public void DeactivateHiddenMissions(List<Mission> notRewardedMissions)
    {
        foreach (var mission in Missions.Where(mission => notRewardedMissions.Exists(old => old.LocalIndex == mission.LocalIndex)))
            mission.IsActive = false;
    }

    /// <summary>Deletes the missions when they were generated from an older configuration.</summary>
    public void CheckVersionAndDeleteMissions(UserCategory categoryId)
    {
        if (Missions is not [var first, ..] || first.Version >= GetConfigVersion(categoryId))
            return;
        Log.Info("New config version. All missions will be deleted");
        _missions.Value = [];
        _receivedTimestamp.Value = 0;
    }
}
