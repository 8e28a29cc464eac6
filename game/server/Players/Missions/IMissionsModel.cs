using Grimtread.Model.Missions;
using Grimtread.Model.Rewards;
using Vek.Core.Configuration;

namespace Grimtread.Server.Players.Missions;

/// <summary>One list of a player's missions.</summary>
public interface IMissionsModel
{
    int MissionsCount { get; }

    bool IsMissionsAvailable { get; }

    /// <param name="index">The mission's position in the list.</param>
    bool IsMissionObjectiveAchieved(int index, UserCategory categoryId, out Mission resultMission);

    /// <summary>Returns whether the player is due new missions.</summary>
    bool IsTimeForGenerateMissionsOk(UserCategory userCategory);

    void SetMissionAsCompleted(int missionId);

    void ResetLocalMissionsCounters(UserCategory categoryIndex);

    void GenerateNewMissions(GenerateMissionInfo info, Profile profile);

    Mission? GetMissionById(int id);

    void SetMissionAsRewarded(int missionId);

    List<Box> GetRewardBoxes(int missionId, Profile profile);
}
