using Vek.Core.Collections;
using Vek.Core.Logging;
using Vek.Core.Metering;
using Vek.Network.GameServer;
using Vek.Network.Server;

namespace Vek.Network.Dispatch;

/// <summary>
/// Routes requests to their handlers and sends the responses. Sends an error response if there is no handler, the request is incomplete or
/// the handler throws. Use only on the owning context's fiber.
/// </summary>
/// <param name="ownerInfo">Names the context in log lines.</param>
public sealed class RequestHandlerDispatcher(string ownerInfo) : BaseHandlerDispatcher
{
    private readonly Dictionary<byte, RequestHandler> _requestHandlers = [];
    private readonly HashSet<byte> _rateLimitedCodes = [];
    private readonly List<WaitingResponseData> _waitingResponses = [];

    public delegate INetworkResponse? RequestHandler(INetworkRequest request, IClientPeer peer);

    /// <summary>
    /// Binds the methods that have a <see cref="RequestHandlerAttribute"/>. Throws on a wrong signature or a duplicate operation code.
    /// </summary>
    public void AttachHandlersToObject(object target)
    {
        foreach (var (method, attribute) in MarkedMethods<RequestHandlerAttribute>(target))
        {
            var code = attribute.OperationCode;
            var handler = method.CreateDelegate<RequestHandler>(target);
            if (_requestHandlers.ContainsKey(code))
                Log.Error($"OperationCode = {code} already registered. Target ={target} owner = {ownerInfo}");

            _requestHandlers.Add(code, handler);
            if (attribute.IsRateLimited)
                _rateLimitedCodes.Add(code);
        }
    }

    public void ProcessHandleRequest(INetworkRequest request, IClientPeer peer)
    {
        var handler = _requestHandlers.GetValueOrDefault(request.OperationCode);
        var point = PerformanceMeter.Register(PerformancePointType.ContextRequestHandler, handler?.Method.Name);
        try
        {
            var errorCode = Handle(request, peer, handler);
            if (errorCode != ErrorCode.NoError)
                Refuse(request, peer, errorCode);
        }
        finally
        {
            point?.Done();
        }
    }

    /// <summary>Sends the held responses that have since been completed, and drops those that timed out.</summary>
    /// <param name="updateResponsesPeriod">Milliseconds since the last call.</param>
    public void UpdateResponse(long updateResponsesPeriod)
    {
        for (var i = 0; i < _waitingResponses.Count;)
        {
            var waiting = _waitingResponses[i];
            if (!waiting.Response.IsHeld)
                waiting.Peer.Send(waiting.Response);
            else if (!waiting.Update(updateResponsesPeriod))
            {
                i++;
                continue;
            }

            _waitingResponses.FastRemoveAtIndex(i); // the last entry moves to this index and is checked next
            waiting.Response.Release();
        }
    }

    private byte Handle(INetworkRequest request, IClientPeer peer, RequestHandler? handler)
    {
        if (peer.Destroying)
            return ErrorCode.NoError;

        if (handler == null)
            return ErrorCode.NoHandlerForOperationCode;

        if (!request.HasValidParams)
        {
            Log.PeerError($"Invalid params in request with operation code = {request.OperationCode}; owner {ownerInfo}");
            return ErrorCode.InvalidParam;
        }

        if (_rateLimitedCodes.Contains(request.OperationCode) && peer.RequestLimit?.TryTake() == false)
        {
            Log.PeerError($"Too many requests from peer id = {peer.PeerId}, operation code = {request.OperationCode}");
            return ErrorCode.ServerError;
        }

        INetworkResponse? response;
        peer.OnStartHandleRequest();
        try
        {
            using (LogBudget.Charge(peer.LogBudget))
                response = handler(request, peer);
        }
        catch (RequestRefusedException exception)
        {
            Log.PeerError(exception.Message);
            return ErrorCode.ServerError;
        }
        catch (Exception exception)
        {
            Log.Error(exception);
            Log.PeerError(exception.StackTrace ?? "");
            return ErrorCode.ServerError;
        }
        finally
        {
            peer.OnEndHandleRequest();
        }

        if (response is { IsHeld: true })
        {
            response.Retain();
            _waitingResponses.Add(new WaitingResponseData(peer, response, NetworkConfig.ResponseTimeout));
        }
        else if (response != null)
        {
            peer.Send(response);
        }

        return ErrorCode.NoError;
    }

    private void Refuse(INetworkRequest request, IClientPeer peer, byte errorCode)
    {
        Log.PeerError(errorCode == ErrorCode.NoHandlerForOperationCode
            ? $"Context = {ownerInfo} does not contain any handlers for request = {request}"
            : $"ProcessHandleRequest {ownerInfo} request = {request} errorCode {errorCode}");
        peer.OnRefused();

        INetworkResponse? response;
        using (LogBudget.Mute()) // movement and the like have no response
            response = NetworkOperationFactory.CreateResponse(request);

        if (response == null)
            return;

        response.ErrorCode = errorCode;
        peer.Send(response);
    }

    private sealed class WaitingResponseData(IClientPeer peer, INetworkResponse response, long waitTimer)
    {
        private long _waitTimer = waitTimer;

        public IClientPeer Peer => peer;

        public INetworkResponse Response => response;

        /// <summary>Advances the timer by milliseconds and returns true on timeout.</summary>
        public bool Update(long deltaTime) => (_waitTimer -= deltaTime) <= 0;
    }
}
