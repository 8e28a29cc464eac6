using System.Net;
using LiteNetLib;
using LiteNetLib.Layers;

namespace Vek.Network.Transport;

/// <summary>
/// Opens a client's connection, and passes on only the packets of the first address that replies. A server keeps nothing for a client until
/// the client has answered it, so one that is reached at several addresses still has one connection.
/// </summary>
public sealed class ConnectionGate() : PacketLayerBase(extraPacketSizeForLayer: 0)
{
    private readonly Lock _lock = new();
    private NetPeer[] _attempts = [];
    private volatile NetPeer? _server;

    /// <summary>The peer that has replied first, or null.</summary>
    public NetPeer? Server => _server;

    /// <summary>
    /// Sends a connection request to each address. The transport sends a peer's first packet before it lists the peer; if the reply were
    /// handled in between, the transport would answer "peer not found" and so end the connection that it has just made.
    /// </summary>
    public void Connect(NetManager socket, IEnumerable<IPEndPoint> addresses)
    {
        lock (_lock)
            _attempts = [.. addresses.Select(address => socket.Connect(address, string.Empty))];
    }

    public override void ProcessInboundPacket(ref IPEndPoint endPoint, ref byte[] data, ref int length)
    {
        if (_server == null)
        {
            var sender = endPoint;
            lock (_lock)
                _server = Array.Find(_attempts, peer => peer.Equals(sender));
        }

        if (!endPoint.Equals(_server))
            length = 0;
    }

    public override void ProcessOutBoundPacket(ref IPEndPoint endPoint, ref byte[] data, ref int offset, ref int length)
    {
    }
}
