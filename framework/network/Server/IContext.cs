using Vek.Network.GameServer;
using Vek.Network.Service;

namespace Vek.Network.Server;

/// <summary>
/// A part of a server that handles the requests of its peers one after the other. Everything here may be called from any thread.
/// </summary>
public interface IContext
{
    void Init();

    void Start();

    void Stop();

    void Reset();

    void Terminate();

    void HandleRequest(INetworkRequest request, IClientPeer peer, Action? onComplete);

    /// <summary>Takes the peer over from the context that it is in. False when it is already on its way to another one.</summary>
    bool Join(IClientPeer peer, Action? onJoinCompleted, object[]? data);

    void Leave(IClientPeer peer, Action? onLeaveCompleted);

    void OnDisconnect(IClientPeer peer);

    void SendServiceEvent(IServiceEvent serviceEvent);

    /// <summary>The callback gets nothing when there was no answer.</summary>
    void SendServiceRequest(IServiceRequest request, Action<IServiceResponse?>? callback);

    /// <summary>The first component of this type, or none.</summary>
    T? GetComponent<T>()
        where T : class;
}
