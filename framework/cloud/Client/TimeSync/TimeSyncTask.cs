/*
 * Sends a TimeSyncRequest when activated and completes once the server's timestamp is stored,
 * which TimeSyncHandler pairs with its own send time.
 */
using Vek.Cloud.Messages;
using Vek.Core.Tasks;
using Vek.Network;
using Vek.Network.Client;

namespace Vek.Cloud.Client.TimeSync;

/// <summary>One refresh exchange: learns the server's time at the arrival of a request.</summary>
internal sealed class TimeSyncTask : SubscribableTask<TimeSyncTask>
{
    public long TimestampWhenServerReceivedRefresh { get; private set; }

    protected override void Activate()
    {
        base.Activate();
        var task = new SendRequestTask<TimeSyncResponse>(NetworkPool.GetOperation<TimeSyncRequest>()) { CanFailed = true };
        task.AddOnComplete(OnResponse);
        // Passes the request's failure on, so this task ends as well instead of waiting for an
        // answer.
        task.AddOnFail(failed => Fail(failed.FailReason!));
        task.Launch();
    }

    private void OnResponse(SendRequestTask<TimeSyncResponse> task)
    {
        // Must be set before Complete, since the completion handler reads it.
        TimestampWhenServerReceivedRefresh = task.Response!.ServerTimestamp.Value;
        Complete();
    }
}
