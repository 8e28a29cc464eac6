using Grimtread.Model.Messages;
using Vek.Core.Tasks;
using Vek.Network;
using Vek.Network.Client;
using Vek.Network.GameServer;

namespace Grimtread.Client.Session.Requests;

/// <summary>
/// Sends one request to the lobby server and ends with its response. It changes no client state: the server pushes every changed
/// inventory item before it responds.
/// </summary>
public abstract class LobbyRequestTask<TTask, TRequest, TResponse> : SubscribableTask<TTask>
    where TTask : LobbyRequestTask<TTask, TRequest, TResponse>
    where TRequest : NetworkRequest<TRequest>, new()
    where TResponse : NetworkResponse<TResponse>
{
    /// <summary>True for a request that may take 5 seconds instead of 3.</summary>
    protected virtual bool HasIncreasedTimeout => false;

    /// <summary>False for a purchase: it ends only with its response or the connection, so that nobody pays twice on a slow line.</summary>
    protected virtual bool HasTimeout => true;

    protected override void Activate()
    {
        base.Activate();
        var request = NetworkPool.GetOperation<TRequest>();
        Fill(request);

        var send = new SendRequestTask<TResponse>(request) { IncreasedTimeout = HasIncreasedTimeout, HasTimeout = HasTimeout };
        send.AddOnComplete(OnResponse);
        send.AddOnFail(_ =>
        {
            OnNoResponse();
            Fail();
        });
        send.Launch();
    }

    protected abstract void Fill(TRequest request);

    /// <summary>Reads the response, which is valid only during the call. Returning false fails the task.</summary>
    protected virtual bool Accept(TResponse response) => true;

    /// <summary>Called before the task fails because the request could not be sent or timed out.</summary>
    protected virtual void OnNoResponse()
    {
    }

    private void OnResponse(SendRequestTask<TResponse> send)
    {
        if (Accept(send.Response!))
            Complete();
        else
            Fail();
    }
}

/// <summary>A lobby request that completes only when its response reports success.</summary>
public abstract class ConfirmedRequestTask<TTask, TRequest, TResponse> : LobbyRequestTask<TTask, TRequest, TResponse>
    where TTask : ConfirmedRequestTask<TTask, TRequest, TResponse>
    where TRequest : NetworkRequest<TRequest>, new()
    where TResponse : SuccessResponse<TResponse>
{
    protected override bool Accept(TResponse response) => response.IsSuccessful.ValueOrDefault;
}
