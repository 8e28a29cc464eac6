using Vek.Network.Service;

namespace Vek.Cloud.Service;

/// <summary>
/// Ties one context to the service bus: what arrives for its marked methods runs where the context's other work does, and so do the answers
/// to its own requests.
/// </summary>
/// <param name="broker">The process's bus.</param>
/// <param name="schedule">Queues work for the context. Called on any thread.</param>
public sealed class ServiceLink(IBroker broker, Action<Action> schedule) : IServiceDispatcher
{
    private readonly ServiceRequestHandlerDispatcher _requestHandlers = new(broker);
    private readonly ServiceEventHandlerDispatcher _eventHandlers = new();

    public bool IsServiceUsable => broker is { IsStarted: true, IsConnected: true };

    public IServiceChannel PrivateChannel => broker.PrivateChannel;

    /// <summary>Binds the marked methods of the context or of one of its components.</summary>
    public void AttachHandlersToObject(object target)
    {
        if (_requestHandlers.AttachHandlersToObject(target) | _eventHandlers.AttachHandlersToObject(target))
            broker.RegisterDispatcher(this);
    }

    /// <summary>Nothing arrives any more.</summary>
    public void Detach() => broker.RemoveDispatcher(this);

    public void HandleServiceEvent(IServiceEvent serviceEvent) => schedule(() => _eventHandlers.ProcessHandleEvent(serviceEvent));

    public void HandleServiceRequest(IServiceRequest request) => schedule(() => _requestHandlers.ProcessHandleRequest(request));

    /// <inheritdoc cref="ServiceRequestHandlerDispatcher.UpdateResponse"/>
    public void UpdateResponses(long period) => _requestHandlers.UpdateResponse(period);

    /// <summary>Without a connection the event is dropped.</summary>
    public void SendServiceEvent(IServiceEvent serviceEvent)
    {
        if (IsServiceUsable)
            broker.Send(serviceEvent);
    }

    /// <summary>The callback gets the response, or nothing. Without a connection it is called at once, on this thread.</summary>
    public void SendServiceRequest(IServiceRequest request, Action<IServiceResponse?>? callback)
    {
        if (IsServiceUsable)
            broker.SendRequest(request, response => schedule(() => callback?.Invoke(response)));
        else
            callback?.Invoke(null);
    }
}
