using Vek.Network.Service;

namespace Vek.Cloud.Service;

/// <summary>
/// The process's thread-safe connection to the service bus between servers. While it is stopped or disconnected, events are dropped and
/// requests get a null response.
/// </summary>
public interface IBroker
{
    bool IsStarted { get; }

    bool IsConnected { get; }

    /// <summary>Connects, and reconnects whenever the connection is lost.</summary>
    void Start(BrokerConfig config);

    /// <summary>Adds a dispatcher that receives all incoming requests and events.</summary>
    void RegisterDispatcher(IServiceDispatcher dispatcher);

    void RemoveDispatcher(IServiceDispatcher dispatcher);

    void Send(IServiceOperation operation);

    /// <summary>
    /// Sends a request. The callback is invoked exactly once, on any thread and possibly before this returns. It receives the response, or
    /// null if the connection is down, the request has waited 10 seconds to be sent, or its response doesn't arrive within 10 more.
    /// </summary>
    void SendRequest(IServiceRequest request, Action<IServiceResponse?>? callback);

    /// <summary>Whether requests with this operation code wait to be sent although their receiver responds.</summary>
    bool IsBusy(byte operationCode);

    /// <summary>The channel on which this process receives responses.</summary>
    IServiceChannel PrivateChannel { get; }
}

/// <summary>Receives the messages of the process's channels on a bus thread. Implementations should only queue the work.</summary>
public interface IServiceDispatcher
{
    void HandleServiceEvent(IServiceEvent serviceEvent);

    void HandleServiceRequest(IServiceRequest request);
}
