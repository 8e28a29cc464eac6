using Vek.Core.Collections;
using Vek.Core.Logging;
using Vek.Network;
using Vek.Network.Service;

namespace Vek.Cloud.Service;

/// <summary>
/// Routes a service request to its handler and sends the response. No response is sent if there is no handler or it throws.
/// </summary>
public sealed class ServiceRequestHandlerDispatcher(IBroker broker)
    : ServiceHandlerDispatcher<ServiceRequestHandlerAttribute, Func<IServiceRequest, IServiceResponse?>>
{
    private readonly List<WaitingResponseData> _waitingResponses = [];

    public void ProcessHandleRequest(IServiceRequest request)
    {
        IServiceResponse? response;
        try
        {
            response = HandlerOf(request)?.Invoke(request);
        }
        catch (Exception exception)
        {
            Log.Error(exception);
            return;
        }

        if (response is { IsHolded: true })
            _waitingResponses.Add(new WaitingResponseData(response));
        else if (response != null)
            broker.Send(response);
    }

    /// <summary>Sends the held responses that have since been completed, and drops those that timed out.</summary>
    /// <param name="period">Milliseconds since the last call.</param>
    public void UpdateResponse(long period)
    {
        for (var i = 0; i < _waitingResponses.Count;)
        {
            var waiting = _waitingResponses[i];
            if (!waiting.Response.IsHolded)
                broker.Send(waiting.Response);
            else if ((waiting.Remaining -= period) > 0)
            {
                i++;
                continue;
            }

            _waitingResponses.FastRemoveAtIndex(i); // the last entry moves to this index and is checked next
        }
    }

    private sealed class WaitingResponseData(IServiceResponse response)
    {
        public readonly IServiceResponse Response = response;
        public long Remaining = NetworkConfig.ResponseTimeout;
    }
}
