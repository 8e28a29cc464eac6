using Vek.Network.Service;

namespace Vek.Cloud.Service;

/// <summary>
/// Connects a context to the service bus. Incoming messages and the responses to its requests are handled on the context's fiber.
/// </summary>
/// <param name="broker">The process's bus.</param>
/// <param name="schedule">Queues work for the context. Called on any thread.</param>
public sealed class ServiceLink(IBroker broker, Action<Action> schedule) : IServiceDispatcher
{
    private readonly ServiceRequestHandlerDispatcher _requestHandlers = new(broker);
    private readonly ServiceEventHandlerDispatcher _eventHandlers = new();
    private volatile bool _isStarted;

    public bool IsServiceUsable => broker is { IsStarted: true, IsConnected: true };

    /// <summary>Whether the process uses the service bus and isn't connected to it.</summary>
    public bool IsServiceLost => broker is { IsStarted: true, IsConnected: false };

    public IServiceChannel PrivateChannel => broker.PrivateChannel;

    /// <summary>Binds the attributed methods of the context or one of its components.</summary>
    public void AttachHandlersToObject(object target)
    {
        if (_requestHandlers.AttachHandlersToObject(target) | _eventHandlers.AttachHandlersToObject(target))
            broker.RegisterDispatcher(this);
    }

    /// <summary>
    /// Call it when all handlers are bound. From then on a message without a handler doesn't wake the context; until then its handler may
    /// still follow.
    /// </summary>
    public void Start() => _isStarted = true;

    /// <summary>Stops receiving requests and events.</summary>
    public void Detach() => broker.RemoveDispatcher(this);

    public void HandleServiceEvent(IServiceEvent serviceEvent)
    {
        if (!_isStarted || _eventHandlers.Handles(serviceEvent))
            schedule(() => _eventHandlers.ProcessHandleEvent(serviceEvent));
    }

    public void HandleServiceRequest(IServiceRequest request)
    {
        if (!_isStarted || _requestHandlers.Handles(request))
            schedule(() => _requestHandlers.ProcessHandleRequest(request));
    }

    /// <inheritdoc cref="ServiceRequestHandlerDispatcher.UpdateResponse"/>
    public void UpdateResponses(long period) => _requestHandlers.UpdateResponse(period);

    /// <summary>Sends an event, or drops it if the bus is not connected.</summary>
    public void SendServiceEvent(IServiceEvent serviceEvent)
    {
        if (IsServiceUsable)
            broker.Send(serviceEvent);
    }

    /// <summary>
    /// Sends a request. The callback receives the response or null. If the bus is not connected, it is invoked synchronously.
    /// </summary>
    public void SendServiceRequest(IServiceRequest request, Action<IServiceResponse?>? callback)
    {
        if (IsServiceUsable)
            broker.SendRequest(request, response => schedule(() => callback?.Invoke(response)));
        else
            callback?.Invoke(null);
    }
}
