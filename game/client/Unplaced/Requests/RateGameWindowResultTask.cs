/*
 * Fills a request with the schedule id, the pressed button and the rating, and sends it. The
 * outcome depends on the sending alone: success logs and completes, failure fails the task.
 */
using Grimtread.Model.Messages;
using Grimtread.Model.Popups;
using Vek.Core.Logging;
using Vek.Core.Tasks;
using Vek.Network;
using Vek.Network.Client;

namespace Grimtread.Client.Unplaced.Requests;

/// <summary>Reports how the player left the rating popup. Completes as soon as the request is sent.</summary>
public sealed class RateGameWindowResultTask(int rateGameScheduleConfigId, RateGameWindowButtonType buttonType, int rating)
    : SubscribableTask<RateGameWindowResultTask>
{
    protected override void Activate()
    {
        base.Activate();
        var request = NetworkPool.GetOperation<RateGameWindowResultRequest>();
        request.RateGameScheduleConfigId.Value = rateGameScheduleConfigId;
        request.RateGameWindowButtonType.Value = buttonType;
        request.Rating.Value = rating;
        new SendRequestTask(request).Launch(_ => OnSent(), _ => Fail());
    }

    /// <summary>
    /// Completion says only that the request went out, not what the server made of the rating.
    /// </summary>
    private void OnSent()
    {
        Log.Info("Send Request" + buttonType);
        Complete();
    }
}
