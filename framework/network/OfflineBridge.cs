using Vek.Network.Client;

namespace Vek.Network;

/// <summary>
/// Connects the client to an in-process battle server. Operations are passed by reference, synchronously. Supports one connection at a
/// time, on the client's main thread.
/// </summary>
public static class OfflineBridge
{
    private static IOfflineServerPeer? _serverPeer;
    private static OfflineClientPeer? _clientPeer;

    public delegate IOfflineServerPeer? CreateServerPeerDelegate(OfflineTransportPeer transportPeer);

    /// <summary>
    /// A server subscribes its peer factory on start and unsubscribes on stop. The last subscriber's peer serves the client.
    /// </summary>
    public static event CreateServerPeerDelegate? CreateServerPeer;

    /// <summary>Connects the client. Returns false if no server is running in this process.</summary>
    public static bool ClientConnect(OfflineClientPeer clientPeer)
    {
        _serverPeer = CreateServerPeer?.Invoke(new OfflineTransportPeer());
        _clientPeer = _serverPeer == null ? null : clientPeer;
        return _serverPeer != null;
    }

    public static void ClientSendOperation(INetworkOperation operation) => _serverPeer?.Receive(operation);

    public static void ServerSendOperation(INetworkOperation operation) => _clientPeer?.Receive(operation);

    public static void ClientDisconnectFromServer(OfflineClientPeer clientPeer)
    {
        if (clientPeer == _clientPeer)
            Unlink().Server?.Disconnect(DisconnectCode.Undefined);
    }

    public static void ServerDisconnectClient(int code) => Unlink().Client?.OnDisconnectFromServer(code);

    // Call before notifying either side: a listener may reconnect immediately.
    private static (IOfflineServerPeer? Server, OfflineClientPeer? Client) Unlink()
    {
        var link = (_serverPeer, _clientPeer);
        _serverPeer = null;
        _clientPeer = null;
        return link;
    }
}

/// <summary>The server side of an in-process connection.</summary>
public interface IOfflineServerPeer
{
    /// <summary>Handles an operation from the client. Retain it to use it after the call.</summary>
    void Receive(INetworkOperation operation);

    void Disconnect(byte code);
}

/// <summary>Placeholder transport for an in-process connection.</summary>
public sealed class OfflineTransportPeer : ITransportPeer
{
    public object? NetworkPeer { get; set; }
}
