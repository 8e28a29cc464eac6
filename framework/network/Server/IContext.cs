using Vek.Network.GameServer;
using Vek.Network.Service;

namespace Vek.Network.Server;

/// <summary>A part of a server that handles its peers' requests sequentially. All members are thread-safe.</summary>
public interface IContext
{
    void Init();

    void Start();

    void Stop();

    void Reset();

    void Terminate();

    void HandleRequest(INetworkRequest request, IClientPeer peer, Action? onComplete);

    /// <summary>Moves a peer from its current context into this one. Returns false if it is already switching contexts.</summary>
    bool Join(IClientPeer peer, Action? onJoinCompleted, object[]? data);

    void Leave(IClientPeer peer, Action? onLeaveCompleted);

    void OnDisconnect(IClientPeer peer);

    void SendServiceEvent(IServiceEvent serviceEvent);

    /// <summary>Sends a request over the service bus. The callback receives null if there is no response.</summary>
    void SendServiceRequest(IServiceRequest request, Action<IServiceResponse?>? callback);

    /// <summary>Returns the first component of this type, or null.</summary>
    T? GetComponent<T>()
        where T : class;
}
