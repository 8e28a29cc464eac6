using Vek.Core.Collections;
using Vek.Core.Logging;
using Vek.Core.Metering;
using Vek.Network.GameServer;
using Vek.Network.Server;

namespace Vek.Network.Dispatch;

/// <summary>
/// Calls the handler that belongs to a request and sends its response, or one with an error code when there is no handler, when the request
/// is not complete or when the handler fails. Belongs to one context and its fiber.
/// </summary>
/// <param name="ownerInfo">Names the context in log lines.</param>
public sealed class RequestHandlerDispatcher(string ownerInfo) : BaseHandlerDispatcher
{
    private readonly Dictionary<byte, RequestHandler> _requestHandlers = [];
    private readonly List<WaitingResponseData> _waitingResponses = [];

    public delegate INetworkResponse? RequestHandler(INetworkRequest request, IClientPeer peer);

    /// <summary>
    /// Binds the methods with a <see cref="RequestHandlerAttribute"/>. A method of another form or a code that is taken fails.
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

    /// <summary>
    /// Sends the responses whose handlers have completed them since, and drops those that were held for too long.
    /// </summary>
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

            _waitingResponses.FastRemoveAtIndex(i); // the last one takes its place and is looked at next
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
            Log.Error($"Invalid params in request with operation code = {request.OperationCode}; owner {ownerInfo}");
            return ErrorCode.InvalidParam;
        }

        INetworkResponse? response;
        peer.OnStartHandleRequest();
        try
        {
            using (LogBudget.Charge(peer.LogBudget))
                response = handler(request, peer);
        }
        catch (Exception ex)
        {
            Log.Error(ex);
            Log.Error(ex.StackTrace ?? string.Empty);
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
        Log.Error(errorCode == ErrorCode.NoHandlerForOperationCode
            ? $"Context = {ownerInfo} does not contain any handlers for request = {request}"
            : $"ProcessHandleRequest {ownerInfo} request = {request} errorCode {errorCode}");
        peer.OnRefused();

        if (NetworkOperationFactory.CreateResponse(request) is not { } response)
            return;

        response.ErrorCode = errorCode;
        peer.Send(response);
    }

    private sealed class WaitingResponseData(IClientPeer peer, INetworkResponse response, long waitTimer)
    {
        private long _waitTimer = waitTimer;

        public IClientPeer Peer => peer;

        public INetworkResponse Response => response;

        /// <summary>True when the response has waited long enough.</summary>
        public bool Update(long deltaTime) => (_waitTimer -= deltaTime) <= 0;
    }
}
