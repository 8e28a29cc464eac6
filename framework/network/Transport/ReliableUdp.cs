using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;
using LiteNetLib;
using LiteNetLib.Layers;

namespace Vek.Network.Transport;

/// <summary>Reliable UDP settings and helpers shared by the client and the servers.</summary>
public static class ReliableUdp
{
    /// <summary>
    /// Milliseconds until an unacknowledged packet is sent again, while the round trip isn't known. Distant peers get some packets twice,
    /// but a lost one doesn't hold up their login.
    /// </summary>
    private const float FirstResendDelay = 100;

    // The package has no public way to see or limit these.
    private static readonly FieldInfo UnfinishedMessages =
        typeof(LiteNetPeer).GetField("_holdedFragments", BindingFlags.Instance | BindingFlags.NonPublic)
        ?? throw new MissingFieldException(nameof(LiteNetPeer), "_holdedFragments");

    static ReliableUdp() => NetDebug.Logger = new TransportLog();

    /// <summary>Creates an unstarted manager with the timeouts that both sides rely on.</summary>
    public static NetManager CreateManager(ITransportListener listener, PacketLayerBase? layer = null) => new(listener, layer)
    {
        PingInterval = 1000,
        DisconnectTimeout = 5000,
        MaxConnectAttempts = 3,
        ReconnectDelay = 1000,
        AutoRecycle = true,
    };

    /// <summary>Queues a datagram. It is sent on the manager's next tick, or immediately on <c>TriggerUpdate</c>.</summary>
    public static void Send(NetPeer peer, ReadOnlySpan<byte> data, bool isReliable, bool isOrdered)
    {
        var delivery = DeliveryOf(isReliable, isOrdered);

        // Only reliable deliveries can be fragmented.
        if (!isReliable && data.Length > peer.GetMaxSinglePacketSize(delivery))
            delivery = DeliveryMethod.ReliableUnordered;

        peer.Send(data, delivery);
    }

    /// <summary>Closes the connection and sends the disconnect code to the other side.</summary>
    public static void Disconnect(NetPeer peer, int code) => peer.Disconnect([(byte)code]);

    /// <summary>Returns the disconnect code sent by the other side, or else the code for the UDP library's own reason.</summary>
    public static byte DisconnectCodeOf(DisconnectInfo info)
    {
        if (info.AdditionalData is { AvailableBytes: > 0 } data)
            return data.PeekByte();

        return info.Reason switch
        {
            DisconnectReason.ConnectionFailed => DisconnectCode.ConnectionFailed,
            DisconnectReason.Timeout => DisconnectCode.Timeout,
            DisconnectReason.HostUnreachable => DisconnectCode.HostUnreachable,
            DisconnectReason.NetworkUnreachable => DisconnectCode.NetworkUnreachable,
            DisconnectReason.RemoteConnectionClose => DisconnectCode.RemoteConnectionClose,
            DisconnectReason.PeerNotFound => DisconnectCode.RemoteConnectionClose,
            DisconnectReason.Reconnect => DisconnectCode.RemoteConnectionClose,
            DisconnectReason.DisconnectPeerCalled => DisconnectCode.DisconnectPeerCalled,
            DisconnectReason.ConnectionRejected => DisconnectCode.ConnectionRejected,
            DisconnectReason.InvalidProtocol => DisconnectCode.InvalidProtocol,
            DisconnectReason.UnknownHost => DisconnectCode.UnknownHost,
            _ => DisconnectCode.Undefined,
        };
    }

    /// <summary>The number of messages of which the transport holds some fragments and waits for the rest.</summary>
    public static int CountUnfinishedMessages(NetPeer peer) => (UnfinishedMessages.GetValue(peer) as ICollection)?.Count ?? 0;

    /// <summary>The number of reliable packets that the other side hasn't acknowledged.</summary>
    public static int CountUnconfirmed(NetPeer peer) =>
        peer.GetPacketsCountInReliableQueue(ordered: true) + peer.GetPacketsCountInReliableQueue(ordered: false);

    /// <summary>
    /// Lets the transport resend what a new peer hasn't acknowledged after a little over a round trip. The library would wait for more than
    /// two. While it doesn't know the round trip, in the first second, it would resend everything every 27 ms, which can overflow the other
    /// side's socket.
    /// </summary>
    public static void SetResendDelay(NetPeer peer)
    {
        peer.ResendFixedDelay = 40;
        peer.ResendRttMultiplier = 1.2f;
        ResendDelay(peer) = FirstResendDelay;
    }

    /// <summary>Returns the number that the transport gives to the next connection from a peer's address.</summary>
    public static int NextConnectionNumber(NetPeer peer) => (ConnectionNumber(peer) + 1) % NetConstants.MaxConnectionNumber;

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "_connectNum")]
    private static extern ref byte ConnectionNumber(LiteNetPeer peer);

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "_resendDelay")]
    private static extern ref float ResendDelay(LiteNetPeer peer);

    private static DeliveryMethod DeliveryOf(bool isReliable, bool isOrdered) => (isReliable, isOrdered) switch
    {
        (true, true) => DeliveryMethod.ReliableOrdered,
        (true, false) => DeliveryMethod.ReliableUnordered,
        (false, true) => DeliveryMethod.Sequenced,
        (false, false) => DeliveryMethod.Unreliable,
    };
}
