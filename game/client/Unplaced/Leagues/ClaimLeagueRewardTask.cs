/*
 * Sends a claim for one reward to the server and ends as the answer decides. Activate fills a
 * pooled request, wraps it in a send task and turns that task's outcome into Complete or Fail.
 */
using Grimtread.Client.Unplaced.Requests;
using Grimtread.Model.Messages;
using Vek.Network;
using Vek.Network.Client;

namespace Grimtread.Client.Unplaced.Leagues;

/// <summary>Claims one league reward. What it grants arrives with the inventory.</summary>
public sealed class ClaimLeagueRewardTask(int leagueRewardId) : RewardTask<ClaimLeagueRewardTask>
{
    public int LeagueRewardId { get; } = leagueRewardId;

    protected override void Activate()
    {
        base.Activate();
        var request = NetworkPool.GetOperation<ClaimLeagueRewardRequest>();
        request.LeagueRewardIdentifier.Value = LeagueRewardId;
        var send = new SendRequestTask<ClaimLeagueRewardResponse>(request);
        send.AddOnComplete(task =>
        {
            // A completed send isn't yet a granted claim: a missing response or one not marked
            // successful also fails this task.
            if (task.Response is { IsSuccessful.Value: true })
                Complete();
            else
                Fail();
        });
        send.AddOnFail(_ => Fail());
        send.Launch();
    }
}
