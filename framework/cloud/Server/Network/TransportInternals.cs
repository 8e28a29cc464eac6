using System.Collections;
using System.Net;
using System.Net.Sockets;
using System.Reflection;
using System.Runtime.CompilerServices;
using LiteNetLib;

namespace Vek.Cloud.Server.Network;

/// <summary>Members of the UDP library that aren't public. Its version is pinned, and a call to a missing member throws.</summary>
internal static class TransportInternals
{
    private const string Channel = "LiteNetLib.BaseChannel, LiteNetLib";
    private const string Packet = "LiteNetLib.NetPacket, LiteNetLib";

    private static readonly IPEndPoint AnySender = new(IPAddress.Any, 0);

    // A message leaves it with the update after it has been acknowledged.
    private static readonly FieldInfo WaitingChannels =
        typeof(NetPeer).GetField("_channelSendQueue", BindingFlags.Instance | BindingFlags.NonPublic)
        ?? throw new MissingFieldException(nameof(NetPeer), "_channelSendQueue");

    /// <summary>Sends what waits for a peer, and advances its timers.</summary>
    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "Update")]
    public static extern void Update(LiteNetPeer peer, float elapsedMilliseconds);

    /// <summary>Whether a peer, or this side, has yet to acknowledge something.</summary>
    public static bool HasUnconfirmed(NetPeer peer) => ((ICollection)WaitingChannels.GetValue(peer)!).Count > 0;

    /// <summary>
    /// Lets the next update look for reliable messages. The library misses one that is queued at the moment at which an update ends.
    /// </summary>
    public static void FindReliable(NetPeer peer, bool isOrdered)
    {
        if (peer.GetPacketsCountInReliableQueue(isOrdered) > 0)
            FindMessages(ChannelOf(peer, (byte)(isOrdered ? DeliveryMethod.ReliableOrdered : DeliveryMethod.ReliableUnordered)));
    }

    /// <summary>Returns the manager's socket for IPv4.</summary>
    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "_udpSocketv4")]
    public static extern ref Socket SocketOf(LiteNetManager manager);

    /// <summary>Handles a datagram as if the manager had received it.</summary>
    public static void Receive(LiteNetManager manager, ReadOnlySpan<byte> data, SocketAddress sender)
    {
        // Not always the maximum size, because the library doesn't reuse the packet of a connection request.
        var packet = GetPacket(manager, Math.Max(data.Length, ClientFilter.RequestSize));
        data.CopyTo(DataOf(packet));
        SizeOf(packet) = data.Length;
        Handle(manager, packet, TryGetPeer(manager, sender, out var peer) ? peer! : (IPEndPoint)AnySender.Create(sender));
    }

    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "CreateChannel")]
    [return: UnsafeAccessorType(Channel)]
    private static extern object ChannelOf(NetPeer peer, byte index);

    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "AddToPeerChannelSendQueue")]
    private static extern void FindMessages([UnsafeAccessorType(Channel)] object channel);

    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "PoolGetPacket")]
    [return: UnsafeAccessorType(Packet)]
    private static extern object GetPacket(LiteNetManager manager, int size);

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "RawData")]
    private static extern ref byte[] DataOf([UnsafeAccessorType(Packet)] object packet);

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "Size")]
    private static extern ref int SizeOf([UnsafeAccessorType(Packet)] object packet);

    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "TryGetPeer")]
    private static extern bool TryGetPeer(LiteNetManager manager, SocketAddress address, out LiteNetPeer? peer);

    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "OnMessageReceived")]
    private static extern void Handle(LiteNetManager manager, [UnsafeAccessorType(Packet)] object packet, IPEndPoint sender);
}
