using Vek.Core.Settings;
using Vek.Network;

namespace Vek.Cloud.Server.Network;

/// <summary>
/// Serves the in-process client through the <see cref="OfflineBridge"/>. The most recently started engine receives the client.
/// </summary>
public sealed class OfflineNetworkEngine
{
    private readonly INetworkPeerFactory _peerFactory;

    public OfflineNetworkEngine(INetworkPeerFactory peerFactory)
    {
        _peerFactory = peerFactory;
        OfflineBridge.CreateServerPeer += OnOfflinePeerConnected;
    }

    public void Stop() => OfflineBridge.CreateServerPeer -= OnOfflinePeerConnected;

    private OfflineClientPeer OnOfflinePeerConnected(OfflineTransportPeer transportPeer)
    {
        var (networkPeer, clientPeer) = _peerFactory.CreatePeer(ConnectionProtocol.Offline, transportPeer);
        networkPeer.OnConnect();
        return (OfflineClientPeer)clientPeer;
    }
}

/// <summary>The connection to an in-process client. It only signals connects and disconnects, and carries no data.</summary>
public sealed class OfflineNetworkPeer : INetworkPeer
{
    private bool _isDisconnected;

    public int Id => 1;

    public Action<int>? OnDisconnectHandler { private get; set; }

    public Action? OnConnectHandler { private get; set; }

    public Action<byte[]>? OnReceiveBinaryHandler { private get; set; }

    public void SetReady()
    {
    }

    /// <summary>Disconnects, and notifies the bridge only once, because it may be serving another peer later.</summary>
    public void Disconnect(int code)
    {
        if (_isDisconnected)
            return;

        _isDisconnected = true;
        OnDisconnectHandler?.Invoke(code);
        OfflineBridge.ServerDisconnectClient(code);
    }

    public void OnConnect() => OnConnectHandler?.Invoke();

    public void Send(ReadOnlySpan<byte> data, bool isReliable, bool isOrdered) =>
        throw new NotSupportedException("In-process connections don't carry datagrams.");

    public void OnReceive(byte[] data) => throw new NotSupportedException("In-process connections don't carry datagrams.");
}
