using LiteNetLib;
using Vek.Core.Logging;
using Vek.Core.Metering;
using Vek.Network;
using Vek.Network.Transport;

namespace Vek.Cloud.Server.Network;

/// <summary>One connection over reliable UDP.</summary>
public sealed class UdpPeer : INetworkPeer
{
    private static int _idCounter;

    private readonly UdpTransportPeer _transportPeer;
    private int _isDisconnected;

    public UdpPeer(UdpTransportPeer transportPeer)
    {
        _transportPeer = transportPeer;
        Id = Interlocked.Increment(ref _idCounter);
        Log.Info("udp peer :: create, udp id = " + Id);
    }

    public int Id { get; }

    public int Ping { get; private set; }

    /// <summary>
    /// The ping in milliseconds that the connection's cookie has proven. A client can respond to the transport's pings before they arrive.
    /// </summary>
    public int MinPing { get; set; } = 1;

    /// <summary>Whether the client hasn't authenticated yet.</summary>
    public Func<bool> IsStranger { get; set; } = () => true;

    public Action<int>? OnDisconnectHandler { private get; set; }

    public Action? OnConnectHandler { private get; set; }

    public Action<byte[]>? OnReceiveBinaryHandler { private get; set; }

    public void SetReady()
    {
    }

    public void Send(ReadOnlySpan<byte> data, bool isReliable, bool isOrdered)
    {
        var point = PerformanceMeter.Register(PerformancePointType.NetworkPeerSendData);
        _transportPeer.Send(data, isReliable, isOrdered);
        point?.Done();
    }

    /// <summary>Closes the connection on the first call. Unlinks the transport peer, so that its own disconnect event is ignored.</summary>
    public void Disconnect(int code)
    {
        if (Interlocked.Exchange(ref _isDisconnected, 1) != 0)
            return;

        Log.Info($"udp peer :: disconnect called, code = {code}, udp id = {Id}");
        _transportPeer.NetworkPeer = null;
        OnDisconnectHandler?.Invoke(code);
        _transportPeer.End(code);
    }

    /// <summary>Takes over the transport's measurement. A ping of less than a millisecond counts as 1, because 0 means unknown.</summary>
    public void OnPingMeasured() => Ping = Math.Max(_transportPeer.Peer.Ping, MinPing);

    public void OnConnect() => OnConnectHandler?.Invoke();

    public void OnReceive(byte[] data) => OnReceiveBinaryHandler?.Invoke(data);
}

/// <summary>Wraps the UDP library's connection object and links it to the server's peer.</summary>
public sealed class UdpTransportPeer(NetPeer peer, NetworkEngine engine) : ITransportPeer
{
    private int _isUnsent;

    public NetPeer Peer => peer;

    public object? NetworkPeer
    {
        get => peer.Tag;
        set => peer.Tag = value;
    }

    /// <summary>Whether messages wait for the client to acknowledge earlier ones. A closed connection never sends its messages.</summary>
    internal bool HasUnsent => peer.ConnectionState == ConnectionState.Connected && ReliableUdp.CountUnconfirmed(peer) > 0;

    public void Send(ReadOnlySpan<byte> data, bool isReliable, bool isOrdered) => engine.Send(this, data, isReliable, isOrdered);

    /// <summary>Closes the connection with a disconnect code, after sending what is queued.</summary>
    public void End(int code) => engine.EndLater(peer, code);

    /// <summary>Notes that messages wait to be sent. Returns false if that is noted already.</summary>
    internal bool TryMarkUnsent() => Interlocked.Exchange(ref _isUnsent, 1) == 0;

    /// <summary>Sends the waiting messages, together with what the transport has to acknowledge.</summary>
    internal void Flush()
    {
        Interlocked.Exchange(ref _isUnsent, 0); // first, or a message that comes now could be overlooked
        TransportInternals.FindReliable(peer, isOrdered: true);
        TransportInternals.FindReliable(peer, isOrdered: false);
        TransportInternals.Update(peer, 0);
    }
}
