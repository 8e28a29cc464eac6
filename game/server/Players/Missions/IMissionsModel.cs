using Grimtread.Model.Missions;
using Grimtread.Model.Rewards;
using Vek.Core.Configuration;

namespace Grimtread.Server.Players.Missions;

/// <summary>One list of a player's missions.</summary>
public interface IMissionsModel
{
    int MissionsCount { get; }

    bool IsMissionsAvailable { get; }

    bool IsMissionObjectiveAchieved(int index, UserCategory categoryId, out Mission resultMission);

    Mission? GetMissionById(int id);

    void SetMissionAsCompleted(int missionId);

    void SetMissionAsRewarded(int missionId);

    List<Box> GetRewardBoxes(int missionId, Profile profile);
}
