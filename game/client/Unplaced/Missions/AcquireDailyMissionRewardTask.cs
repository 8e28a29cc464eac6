using Grimtread.Client.Session.Requests;
using Grimtread.Model.Messages;
using Grimtread.Model.Missions;

namespace Grimtread.Client.Unplaced.Missions;

/// <summary>Claims the tokens of a completed daily mission.</summary>
public sealed class AcquireDailyMissionRewardTask(int missionId)
    : ConfirmedRequestTask<AcquireDailyMissionRewardTask, AcquireMissionRewardRequest, AcquireMissionRewardResponse>
{
    protected override void Fill(AcquireMissionRewardRequest request)
    {
        request.MissionId.Value = missionId;
        request.MissionType.Value = MissionType.Daily;
    }
}
