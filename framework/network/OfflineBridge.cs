using Vek.Network.Client;

namespace Vek.Network;

/// <summary>
/// Joins the client to a battle server in the same process: both hand each other the operations themselves, within the sending call.
/// There is one link at a time, and it lives on the client's main thread.
/// </summary>
public static class OfflineBridge
{
    private static IOfflineServerPeer? _serverPeer;
    private static OfflineClientPeer? _clientPeer;

    public delegate IOfflineServerPeer? CreateServerPeerDelegate(OfflineTransportPeer transportPeer);

    /// <summary>A server adds its factory when it starts and takes it out when it stops. The last one's peer serves the client.</summary>
    public static event CreateServerPeerDelegate? CreateServerPeer;

    /// <summary>False when no server is running in this process.</summary>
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

    // Before anybody is told: a listener may link anew at once.
    private static (IOfflineServerPeer? Server, OfflineClientPeer? Client) Unlink()
    {
        var link = (_serverPeer, _clientPeer);
        _serverPeer = null;
        _clientPeer = null;
        return link;
    }
}

/// <summary>The server's end of an in-process link.</summary>
public interface IOfflineServerPeer
{
    /// <summary>Takes an operation that the client sends. Whoever needs it after the call retains it.</summary>
    void Receive(INetworkOperation operation);

    void Disconnect(byte code);
}

/// <summary>Stands for the transport on an in-process link.</summary>
public sealed class OfflineTransportPeer : ITransportPeer
{
    public object? NetworkPeer { get; set; }
}
