using Grimtread.Model.Missions;
using Vek.Core.Logging;
using Vek.Core.Tasks;

namespace Grimtread.Client.Unplaced.Requests;

/// <summary>Missions can't be replaced: the task logs an error and completes without a request.</summary>
public sealed class ReplaceMissionTask(MissionType missionType) : SubscribableTask<ReplaceMissionTask>
{
    public MissionType MissionType { get; } = missionType;

    protected override void Activate()
    {
        base.Activate();
        Log.Error("ReplaceMissionTask started");
        Complete();
    }
}
