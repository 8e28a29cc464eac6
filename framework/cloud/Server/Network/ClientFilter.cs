using System.Buffers.Binary;
using System.Net;
using System.Security.Cryptography;
using LiteNetLib;
using LiteNetLib.Layers;
using Vek.Core.Logging;
using Vek.Network;
using Vek.Network.Transport;

namespace Vek.Cloud.Server.Network;

/// <summary>
/// Inspects the server's packets before the UDP library allocates anything for them. Not thread-safe.
/// <para>
/// A new client must first return a cookie, which proves that it receives what is sent to its address. The server stores nothing until
/// then. The exchange uses the library's own packets, so every client can do it: the connection is accepted with the cookie in place of the
/// peer's ID, and then "peer not found" makes the client repeat that ID. The reply is turned into the connection request that it proves,
/// with the exchange's round trip in milliseconds as its data.
/// </para>
/// <para>
/// The same goes for an address that has a peer, because a client may get the port of one that vanished. A connected client ignores the
/// cookie, so neither a forged nor a delayed request ends its connection.
/// </para>
/// </summary>
internal sealed class ClientFilter() : PacketLayerBase(extraPacketSizeForLayer: 0)
{
    // The maximum number of fragments in a client's message, which is 64 KB in the smallest packets that the library uses, or 4 KB.
    private const int MaxFragments = 160;
    private const int MaxFragmentsOfStranger = 10;

    /// <summary>The bytes of a connection request, which the filter writes in place of a client's proof.</summary>
    public const int RequestSize = RequestHeaderSize + AddressSize + sizeof(ushort);

    // Packet kinds of the library, in the low five bits of the first byte. The next two hold the connection number.
    private const byte KindMask = 0x1F;
    private const int NumberShift = 5;
    private const int NumberMask = 3;
    private const byte Acknowledgement = 3; // the kinds below are messages
    private const byte ConnectRequest = 6;
    private const byte ConnectAccept = 7;
    private const byte Unconnected = 9;
    private const byte Merged = 13;
    private const byte ShutdownConfirmed = 14;
    private const byte PeerNotFound = 15;

    // Connection request: kind, int protocol version, long time, int peer ID, address length, address.
    private const int ProtocolVersion = 13;
    private const int ProtocolOffset = 1;
    private const int RequestTimeOffset = 5;
    private const int RequestHeaderSize = 18;
    private const int AddressSize = 16;

    // Accepted connection and "peer not found" with an ID: kind, long time, connection number, flag, int peer ID.
    private const int TimeOffset = 1;
    private const int NumberOffset = 9;
    private const int PeerIdOffset = 11;
    private const int AcceptSize = 15;

    // Fragment: the highest bit of the first byte, and a ushort with the number of fragments.
    private const byte FragmentFlag = 0x80;
    private const int FragmentsOffset = 8;
    private const int FragmentHeaderSize = 10;

    // The lowest bits of a cookie are those of the tick in which it was made. It is valid until they repeat, for 5 seconds.
    private const int CookieTickMask = 0xFF;
    private const int CookieTickMilliseconds = 20;

    private readonly byte[] _key = RandomNumberGenerator.GetBytes(32);
    private (int Received, int Sent, bool HasMessages) _packets;
    private long _lastRenewal; // in cookie ticks

    public NetManager Server { private get; set; } = null!;

    /// <summary>Sends the outgoing packets if it isn't null. Otherwise the library does.</summary>
    public BulkSocket? Socket { private get; set; }

    /// <summary>When true, connection requests are passed on at once, to be rejected.</summary>
    public bool IsFull { get; set; }

    private static long CurrentTick => Environment.TickCount64 / CookieTickMilliseconds;

    /// <summary>Returns the number of packets since the last call, and whether clients have sent something to acknowledge.</summary>
    public (int Received, int Sent, bool HasMessages) TakePacketCount()
    {
        var packets = _packets;
        _packets = default;
        return packets;
    }

    public override void ProcessInboundPacket(ref IPEndPoint endPoint, ref byte[] data, ref int length)
    {
        _packets.Received++;
        var packet = data.AsSpan(0, length);
        var kind = packet[0] & KindMask;
        var peer = endPoint as NetPeer;
        _packets.HasMessages |= kind is < Acknowledgement or Merged;
        if (kind == ConnectRequest && IsSupported(packet) && (peer != null || !IsFull))
        {
            if (peer == null)
                Challenge(endPoint, packet, packet[0] >> NumberShift & NumberMask);
            else if (TryBeginRenewal())
                Challenge(endPoint, packet, ReliableUdp.NextConnectionNumber(peer));

            length = 0;
        }
        else if (kind == PeerNotFound && length == AcceptSize && RoundTripOf(endPoint, packet) is { } roundTrip)
        {
            length = WriteRequest(data, roundTrip);
        }
        else if (peer is { ConnectionState: ConnectionState.ShutdownRequested } && kind != ShutdownConfirmed)
        {
            length = 0; // or a client that ignores its disconnect would keep its slot for as long as it sends something
        }
        else if (peer != null && !IsAcceptable(packet, peer))
        {
            length = 0;
            if (peer.Tag is not INetworkPeer sender)
                return;

            Log.PeerError($"udp engine :: {peer} is disconnected: its message is too long or broken");
            sender.Disconnect(DisconnectCode.System);
        }
    }

    /// <summary>Removes the header of packets without a connection, which here are complete packets.</summary>
    public override void ProcessOutBoundPacket(ref IPEndPoint endPoint, ref byte[] data, ref int offset, ref int length)
    {
        _packets.Sent++;
        if ((data[offset] & KindMask) == Unconnected)
        {
            offset++;
            length--;
        }

        Socket?.Send(ref endPoint, data.AsSpan(offset, length));
    }

    private static int MaxFragmentsOf(NetPeer peer) =>
        peer.Tag is UdpPeer client && !client.IsStranger() ? MaxFragments : MaxFragmentsOfStranger;

    private static bool IsAcceptable(ReadOnlySpan<byte> packet, NetPeer sender)
    {
        if ((packet[0] & KindMask) != Merged)
            return !IsOfLongMessage(packet, sender);

        // The library sends only whole messages and acknowledgements in a merged packet. On half a length it would throw, and it would
        // respond to each of hundreds of pings.
        for (var rest = packet[1..]; !rest.IsEmpty;)
        {
            if (rest.Length <= sizeof(ushort))
                return false;

            var length = BinaryPrimitives.ReadUInt16LittleEndian(rest);
            rest = rest[sizeof(ushort)..];
            if (length == 0 || length > rest.Length || (rest[0] & KindMask) > Acknowledgement)
                return false;

            if (IsOfLongMessage(rest[..length], sender))
                return false;

            rest = rest[length..];
        }

        return true;
    }

    private static bool IsOfLongMessage(ReadOnlySpan<byte> packet, NetPeer sender) =>
        (packet[0] & FragmentFlag) != 0
        && packet.Length >= FragmentHeaderSize
        && BinaryPrimitives.ReadUInt16LittleEndian(packet[FragmentsOffset..]) > MaxFragmentsOf(sender);

    private static bool IsSupported(ReadOnlySpan<byte> request) =>
        request.Length >= RequestHeaderSize && BinaryPrimitives.ReadInt32LittleEndian(request[ProtocolOffset..]) == ProtocolVersion;

    /// <summary>Replaces a proof with the connection request for it, and returns its length.</summary>
    private static int WriteRequest(byte[] data, ushort roundTrip)
    {
        var time = BinaryPrimitives.ReadInt64LittleEndian(data.AsSpan(TimeOffset));
        var number = data[NumberOffset];
        data.AsSpan(0, RequestSize).Clear();
        data[0] = (byte)(ConnectRequest | number << NumberShift);
        BinaryPrimitives.WriteInt32LittleEndian(data.AsSpan(ProtocolOffset), ProtocolVersion);
        BinaryPrimitives.WriteInt64LittleEndian(data.AsSpan(RequestTimeOffset), time);
        data[RequestHeaderSize - 1] = AddressSize;
        BinaryPrimitives.WriteUInt16LittleEndian(data.AsSpan(RequestHeaderSize + AddressSize), roundTrip);
        return RequestSize;
    }

    /// <summary>
    /// Allows a cookie for an address that has a peer only now and then. It rarely needs one, and otherwise forged requests would
    /// flood the connected client.
    /// </summary>
    private bool TryBeginRenewal()
    {
        var isAllowed = CurrentTick != _lastRenewal;
        _lastRenewal = CurrentTick;
        return isAllowed;
    }

    private void Challenge(IPEndPoint endPoint, ReadOnlySpan<byte> request, int connectionNumber)
    {
        var time = BinaryPrimitives.ReadInt64LittleEndian(request[RequestTimeOffset..]);
        var number = (byte)connectionNumber;
        Span<byte> accept = stackalloc byte[AcceptSize];
        accept.Clear();
        accept[0] = ConnectAccept;
        BinaryPrimitives.WriteInt64LittleEndian(accept[TimeOffset..], time);
        accept[NumberOffset] = number;
        BinaryPrimitives.WriteInt32LittleEndian(accept[PeerIdOffset..], CookieOf(endPoint, time, number, CurrentTick));
        Server.SendUnconnectedMessage(accept, endPoint);
        Server.SendUnconnectedMessage([PeerNotFound], endPoint);
    }

    /// <summary>
    /// Returns the milliseconds that have passed at least since the cookie was sent, or null if the proof is not valid.
    /// </summary>
    private ushort? RoundTripOf(IPEndPoint endPoint, ReadOnlySpan<byte> proof)
    {
        var time = BinaryPrimitives.ReadInt64LittleEndian(proof[TimeOffset..]);
        var number = proof[NumberOffset];
        var cookie = BinaryPrimitives.ReadInt32LittleEndian(proof[PeerIdOffset..]);
        var now = CurrentTick;
        var age = (int)(now - cookie & CookieTickMask);
        return number <= NumberMask && cookie == CookieOf(endPoint, time, number, now - age)
            ? (ushort)(Math.Max(0, age - 1) * CookieTickMilliseconds)
            : null;
    }

    /// <summary>Returns a number that only this server can compute. A peer ID can't be negative.</summary>
    private int CookieOf(IPEndPoint endPoint, long time, byte number, long tick)
    {
        Span<byte> source = stackalloc byte[16 + sizeof(int) + sizeof(long) + 1 + sizeof(long)];
        source.Clear();
        endPoint.Address.TryWriteBytes(source, out _);
        BinaryPrimitives.WriteInt32LittleEndian(source[16..], endPoint.Port);
        BinaryPrimitives.WriteInt64LittleEndian(source[20..], time);
        source[28] = number;
        BinaryPrimitives.WriteInt64LittleEndian(source[29..], tick);
        Span<byte> hash = stackalloc byte[HMACSHA256.HashSizeInBytes];
        HMACSHA256.HashData(_key, source, hash);
        return BinaryPrimitives.ReadInt32LittleEndian(hash) & int.MaxValue & ~CookieTickMask | (int)(tick & CookieTickMask);
    }
}
