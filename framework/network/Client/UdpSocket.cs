using System.Collections;
using System.Net;
using System.Net.Sockets;
using LiteNetLib;
using Vek.Core.Logging;
using Vek.Core.Registry;
using Vek.Core.Scheduling;
using Vek.Core.Settings;
using Vek.Core.Threading;
using Vek.Network.Transport;

namespace Vek.Network.Client;

/// <summary>
/// A connection over reliable UDP. It tries all addresses of the host at once and keeps the one that replies first, because some may lead
/// nowhere. Incoming data is polled every 33 ms.
/// </summary>
public sealed class UdpSocket : BaseSocket, ITransportListener
{
    private const int UpdateTime = 33;

    private readonly ConnectionGate _gate = new();
    private NetManager? _socket;
    private NetPeer? _serverPeer;
    private int _attempts; // at addresses that may still reply

    static UdpSocket() => ProcessState.OnReset(static () => ServerHost = null);

    public UdpSocket(IConnectionConfig config)
        : base(config)
    {
    }

    /// <summary>The host of all servers, in place of the one that they are listed with, or null if they are reached there.</summary>
    public static string? ServerHost { get; set; }

    /// <summary>Round-trip time in milliseconds, at least 1; 0 without a server peer.</summary>
    public long Rtt => _serverPeer is { } peer ? Math.Max(peer.RoundTripTime, 1) : 0;

    public override bool Connect()
    {
        ThreadAssert.AssertMainThread();
        State = SocketState.Connecting;
        if (ConnectionConfig.Port > IPEndPoint.MaxPort)
        {
            LogFailure("its port is invalid");
            return false;
        }

        _socket = ReliableUdp.CreateManager(this, _gate);
        StartReceiveLoop();
        return true;
    }

    public override void Disconnect(int code)
    {
        ThreadAssert.AssertMainThread();
        if (State == SocketState.Disconnected)
            return;

        State = SocketState.Disconnecting;
        try
        {
            if (_gate.Server is { } server)
                ReliableUdp.Disconnect(server, code);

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
        foreach (var other in _socket)
        {
            if (other != peer)
                _socket.DisconnectPeerForce(other);
        }

        ReportConnected();
    }

    void INetEventListener.OnPeerDisconnected(NetPeer peer, DisconnectInfo disconnectInfo)
    {
        _attempts--;
        if (_attempts == 0 || peer == _gate.Server)
            Disconnect(ReliableUdp.DisconnectCodeOf(disconnectInfo));
    }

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
        var lookup = HostLookup.GetAddressesAsync(ServerHost ?? ConnectionConfig.Host);
        while (!lookup.IsCompleted && _socket != null)
            yield return null;

        if (_socket != null)
            TryAddresses(lookup);

        var nextPoll = new YieldWaitForInterval(UpdateTime);
        while (_socket != null)
        {
            _socket.PollEvents();
            yield return nextPoll;
        }
    }

    private void TryAddresses(Task<IPAddress[]> lookup)
    {
        if (!lookup.IsCompletedSuccessfully)
        {
            LogFailure(lookup.Exception?.InnerException?.Message);
            Disconnect(DisconnectCode.UnknownHost);
            return;
        }

        // For IPv6, the library opens a second port by the number of the first, and Windows Firewall asks the player about such a port.
        _socket!.IPv6Enabled = lookup.Result.Any(address => address.AddressFamily == AddressFamily.InterNetworkV6);
        if (!_socket.Start())
        {
            LogFailure("no socket is available");
            Disconnect(DisconnectCode.ConnectionFailed);
            return;
        }

        _attempts = lookup.Result.Length;
        _gate.Connect(_socket, lookup.Result.Select(address => new IPEndPoint(address, ConnectionConfig.Port)));
    }

    private void LogFailure(string? reason) =>
        Log.Error($"udp socket :: cannot connect to {ConnectionConfig.Host}:{ConnectionConfig.Port}: {reason}");
}
