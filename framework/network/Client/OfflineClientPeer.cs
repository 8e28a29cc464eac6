namespace Vek.Network.Client;

/// <summary>Client peer for an in-process server. Operations are passed by reference, without framing, counters or encryption.</summary>
public sealed class OfflineClientPeer : BaseClientPeer
{
    private bool _connected;

    public override Action<NetworkStatus, int>? OnReceiveNetworkStatusCode { get; set; }

    /// <summary>Connects synchronously: the status callback is invoked before this returns.</summary>
    public override bool Connect()
    {
        _connected = OfflineBridge.ClientConnect(this);
        OnReceiveNetworkStatusCode?.Invoke(_connected ? NetworkStatus.Connected : NetworkStatus.Disconnected, DisconnectCode.Undefined);
        return _connected;
    }

    public override void Disconnect(int code)
    {
        if (!_connected)
            return;

        _connected = false;
        OfflineBridge.ClientDisconnectFromServer(this);
        OnReceiveNetworkStatusCode?.Invoke(NetworkStatus.Disconnected, code);
    }

    /// <summary>Called when the server closes the connection.</summary>
    public void OnDisconnectFromServer(int code)
    {
        if (!_connected)
            return;

        _connected = false;
        OnReceiveNetworkStatusCode?.Invoke(NetworkStatus.Disconnected, code);
    }

    /// <summary>Called with each operation that the server sends.</summary>
    public void Receive(INetworkOperation op)
    {
        CountReceived();
        Deliver(op);
    }

    public override void SetEncryption(string key)
    {
    }

    public override void Dispose()
    {
    }

    protected override bool Pass(INetworkOperation op)
    {
        OfflineBridge.ClientSendOperation(op);
        return true;
    }
}
