using Grimtread.Model;
using Grimtread.Model.Messages;
using Grimtread.Model.Missions;
using Grimtread.Model.Rewards;
using Grimtread.Model.Vehicles;
using Grimtread.Server.Players;
using Grimtread.Server.Players.Missions;
using Grimtread.Server.Players.Saves;
using Vek.Cloud.Server;
using Vek.Core.Configuration;
using Vek.Network.GameServer;
using Vek.Network.Server;
using ObjectiveType = Grimtread.Model.Missions.MissionConfig.ObjectiveDescription.Type;

namespace Grimtread.Server.Unplaced;

/// <summary>Completes achieved missions. Missions pay no rewards and can't be replaced, so lobby servers don't include it.</summary>
public sealed class MissionResolverComponent : IContextComponent
{
    /// <summary>Completes and announces every active mission whose objective has been achieved.</summary>
    public static void CheckMissionsSuccess(IMissionsModel missionsModel, IClientPeer peer, MissionType missionType)
    {
        if (peer.GetProfile() is not { } profile)
            return;

        for (var i = 0; i < missionsModel.MissionsCount; i++)
        {
            if (!missionsModel.IsMissionObjectiveAchieved(i, profile.UserCategory, out var mission)
                || mission is not { IsActive: true, IsCompleted: false })
                continue;

            if (mission.ObjectiveType != ObjectiveType.CompleteMissions)
                IncrementCompleteMissionCount(profile.GameInventory.WeeklyMissions);
            peer.Send(new MissionCompletedEvent { MissionId = { Value = mission.MissionId }, MissionType = { Value = missionType } });
            missionsModel.SetMissionAsCompleted(mission.MissionId);
        }
    }

    /// <summary>Marks a completed mission as rewarded and returns its boxes; the list is empty for any other mission.</summary>
    public static List<Box> GetRewardItems(IMissionsModel missionsModel, int missionId, Profile player)
    {
        if (missionsModel.GetMissionById(missionId) is not { IsCompleted: true, IsRewardAcquired: false })
            return [];
        var boxes = missionsModel.GetRewardBoxes(missionId, player);
        missionsModel.SetMissionAsRewarded(missionId);
        return boxes;
    }

    public static void ResetLocalMissions(IMissionsModel missionsModel, UserCategory categoryIndex) =>
        missionsModel.ResetLocalMissionsCounters(categoryIndex);

    /// <summary>Collects what the choice of new missions depends on.</summary>
    public static GenerateMissionInfo CreateGenerateMissionInfo(
        SaveModel saveModel, List<Mission> previousMissions, UserCategory userCategory)
    {
        var vehicles = Application.Get<VehicleConfigStorage>(userCategory).AvailableVehicleConfigs;
        var slots = saveModel.SlotsData;
        var maxedVehicles = slots.Vehicles.Where(slot => slot.IsMaxLevel(userCategory)).Select(slot => slot.VehicleConfigId).ToList();
        var maxedGears = slots.Gears.Where(slot => slot.IsMaxLevel(userCategory)).Select(slot => slot.GearConfigId).ToList();
        var info = new GenerateMissionInfo
        {
            UserCategory = userCategory,
            MaxLeague = saveModel.PlayerData.MaxLeague,
            HeroVehicleIds = [.. slots.Vehicles.Where(slot => slot.Level > 0).Select(slot => slot.VehicleConfigId)],
            MaxLevelVehicleIds = maxedVehicles,
            RewardExcludedVehicleIds = [.. maxedVehicles],
            MaxLevelGearIds = maxedGears,
            RewardExcludedGearIds = [.. maxedGears],
            AllVehiclesHasMaxLevel = vehicles.Count == maxedVehicles.Count,
        };
        foreach (var mission in previousMissions)
            info.PreviousMissionIds[mission.LocalIndex] = mission.MissionConfigId;
        return info;
    }

    public void Init(BaseContext context)
    {
    }

    [RequestHandler(LobbyRequestCode.AcquireMissionReward)]
    public INetworkResponse OnAcquireMissionRewardRequest(INetworkRequest request, IClientPeer peer)
    {
        var profile = peer.RequireProfile();
        if (request is AcquireMissionRewardRequest { MissionType.Value: MissionType.Weekly } acquire)
            GetRewardItems(profile.GameInventory.WeeklyMissions, acquire.MissionId.Value, profile);
        return request.CreateSuccessResponse<AcquireMissionRewardResponse>(false);
    }

    [RequestHandler(LobbyRequestCode.ReplaceMission)]
    public INetworkResponse OnReplaceMission(INetworkRequest request, IClientPeer peer)
    {
        var response = request.CreateSuccessResponse<ReplaceMissionResponse>(false);
        response.MissionType.Value = ((ReplaceMissionRequest)request).MissionType.Value;
        return response;
    }

    private static void IncrementCompleteMissionCount(WeeklyMissionsModel weekly)
    {
        foreach (var mission in weekly.GetMissionsByObjectiveType(ObjectiveType.CompleteMissions))
            mission.Counter++;
        weekly.SetMissionsChanged();
    }
}
