using Grimtread.Client.Lobby;
using Grimtread.Client.UI;
using Grimtread.Client.Unplaced.Effects;
using Vek.Engine.Routines;

namespace Grimtread.Client.Unplaced.Missions;

/// <summary>The card of a daily mission, whose tokens fly into the reward road when they are claimed.</summary>
public sealed class MissionWindowDailyCard : MissionWindowCard
{
    private bool _isClaiming;

    public override bool CanClaim => CurMission is { IsCompleted: true, IsRewardAcquired: false } && !_isClaiming;

    public override void OnButtonClaim() => Claim().Forget();

    /// <summary>Claims the reward if it can be claimed, and completes with the response or the failure.</summary>
    public async Task Claim()
    {
        if (!CanClaim || CurMission is not { } mission)
            return;

        _isClaiming = true;
        var isClaimed = await new AcquireDailyMissionRewardTask(mission.MissionId).SendAsync(ObjectLifetime.Of(this));
        _isClaiming = false;
        if (!isClaimed)
            return;

        mission.IsRewardAcquired = true;
        SetMission(mission);
        (WindowTab as MissionsWindowDailyTab)?.MissionsRoad.ParticleFlyAnimation
            .ShowAnimation(mission.RewardAmount, new ParticlesFlyProcessParams(RewardIcon.Transform));
    }
}
