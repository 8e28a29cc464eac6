using LiteNetLib;

namespace Vek.Network.Transport;

/// <summary>What client and servers must do alike when they speak over the reliable-UDP package.</summary>
public static class ReliableUdp
{
    /// <summary>A manager, not yet started, with the time limits that both ends count on.</summary>
    public static LiteNetManager CreateManager(ILiteNetEventListener listener, ConnectionGate? gate = null) => new(listener, gate)
    {
        PingInterval = 1000,
        DisconnectTimeout = 5000,
        MaxConnectAttempts = 3,
        ReconnectDelay = 1000,
        AutoRecycle = true,
    };

    /// <summary>Sends one datagram. It leaves at the manager's next tick, or at once with its <c>TriggerUpdate</c>.</summary>
    public static void Send(LiteNetPeer peer, ReadOnlySpan<byte> data, bool isReliable, bool isOrdered)
    {
        var delivery = DeliveryOf(isReliable, isOrdered);

        // Only reliable deliveries can be split into packets.
        if (!isReliable && data.Length > peer.GetMaxSinglePacketSize(delivery))
            delivery = DeliveryMethod.ReliableUnordered;

        peer.Send(data, delivery);
    }

    /// <summary>Ends the connection; the other side is told the code.</summary>
    public static void Disconnect(LiteNetPeer peer, int code) => peer.Disconnect([(byte)code]);

    /// <summary>The code that the other side gave, or the one that stands for the package's own reason.</summary>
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

    private static DeliveryMethod DeliveryOf(bool isReliable, bool isOrdered) => (isReliable, isOrdered) switch
    {
        (true, true) => DeliveryMethod.ReliableOrdered,
        (true, false) => DeliveryMethod.ReliableUnordered,
        (false, true) => DeliveryMethod.Sequenced,
        (false, false) => DeliveryMethod.Unreliable,
    };
}
