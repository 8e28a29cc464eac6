using System.Collections;
using LiteNetLib;
using Vek.Core.Logging;
using Vek.Core.Scheduling;
using Vek.Core.Settings;
using Vek.Core.Threading;
using Vek.Network.Transport;

namespace Vek.Network.Client;

/// <summary>A connection over reliable UDP. Incoming data is polled every 33 ms.</summary>
public sealed class UdpSocket : BaseSocket, ITransportListener
{
    private const int UpdateTime = 33;

    private NetManager? _socket;
    private NetPeer? _serverPeer;

    public UdpSocket(IConnectionConfig config)
        : base(config)
    {
    }

    /// <summary>Round-trip time in milliseconds, at least 1; 0 without a server peer.</summary>
    public long Rtt => _serverPeer is { } peer ? Math.Max(peer.RoundTripTime, 1) : 0;

    public override bool Connect()
    {
        ThreadAssert.AssertMainThread();
        State = SocketState.Connecting;
        var gate = new ConnectionGate();
        _socket = ReliableUdp.CreateManager(this, gate);
        _socket.Start();
        using (gate.Close())
            _serverPeer = _socket.Connect(ConnectionConfig.Host, ConnectionConfig.Port, string.Empty);

        StartReceiveLoop();
        if (_serverPeer == null)
            Log.Error($"udp socket :: cannot connect to {ConnectionConfig.Host}:{ConnectionConfig.Port}");

        return _serverPeer != null;
    }

    public override void Disconnect(int code)
    {
        ThreadAssert.AssertMainThread();
        if (State == SocketState.Disconnected)
            return;

        State = SocketState.Disconnecting;
        try
        {
            if (_serverPeer != null)
                ReliableUdp.Disconnect(_serverPeer, code);

            _socket?.Stop();
        }
        catch (Exception exception)
        {
            Log.Error("udp socket :: exception on disconnect : " + exception.Message);
        }

        _socket = null;
        _serverPeer = null;
        ReportDisconnected(code);
    }

    public override void Send(ReadOnlySpan<byte> data, bool isReliable, bool isOrdered)
    {
        ThreadAssert.AssertMainThread();
        if (_socket == null || _serverPeer == null)
        {
            Log.Error("udp socket :: server peer == null");
            return;
        }

        ReliableUdp.Send(_serverPeer, data, isReliable, isOrdered);
        _socket.TriggerUpdate(); // send now instead of on the library's next tick, up to 15 ms later
    }

    // The UDP library calls these during PollEvents. Events that follow a disconnect in the same poll are ignored.
    void INetEventListener.OnPeerConnected(NetPeer peer)
    {
        if (_socket == null)
            return;

        _serverPeer = peer;
        ReportConnected();
    }

    void INetEventListener.OnPeerDisconnected(NetPeer peer, DisconnectInfo disconnectInfo) =>
        Disconnect(ReliableUdp.DisconnectCodeOf(disconnectInfo));

    void INetEventListener.OnNetworkReceive(NetPeer peer, NetPacketReader reader, byte channelNumber, DeliveryMethod deliveryMethod)
    {
        if (_socket == null || reader.AvailableBytes == 0)
            return;

        try
        {
            OnDataReceivedBinary?.Invoke(reader.GetRemainingBytes());
        }
        catch (Exception exception)
        {
            // An escaping exception would discard the remaining events of this poll.
            Log.Error(exception);
        }
    }

    void INetEventListener.OnConnectionRequest(ConnectionRequest request) => request.RejectForce();

    protected override IEnumerator CoroutineReceiveLoop()
    {
        var nextPoll = new YieldWaitForInterval(UpdateTime);
        while (_socket != null)
        {
            _socket.PollEvents();
            yield return nextPoll;
        }
    }
}
