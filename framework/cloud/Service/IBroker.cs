using Vek.Network.Service;

namespace Vek.Cloud.Service;

/// <summary>
/// The process's place on the service bus, over which servers speak with one another. It may be used from any thread. Off, or while the
/// connection is down, events are dropped and requests get no response.
/// </summary>
public interface IBroker
{
    bool IsStarted { get; }

    bool IsConnected { get; }

    /// <summary>Connects, and connects again whenever the connection is lost.</summary>
    void Start(BrokerConfig config);

    /// <summary>Passes every request and event that arrives on to this dispatcher too.</summary>
    void RegisterDispatcher(IServiceDispatcher dispatcher);

    void RemoveDispatcher(IServiceDispatcher dispatcher);

    void Send(IServiceOperation operation);

    /// <summary>
    /// The callback is called exactly once, on any thread and perhaps before this returns: with the response, or with nothing when none
    /// has come within 10 seconds or the connection is down.
    /// </summary>
    void SendRequest(IServiceRequest request, Action<IServiceResponse?>? callback);

    /// <summary>Where the responses to this process's requests arrive.</summary>
    IServiceChannel PrivateChannel { get; }
}

/// <summary>
/// Receives what arrives on the process's channels, on a thread of the bus: it only takes note there and works elsewhere.
/// </summary>
public interface IServiceDispatcher
{
    void HandleServiceEvent(IServiceEvent serviceEvent);

    void HandleServiceRequest(IServiceRequest request);
}
