using System.Net;
using LiteNetLib;
using LiteNetLib.Layers;

namespace Vek.Network.Transport;

/// <summary>
/// Checks the packets that a client receives.
/// <para>
/// It holds them back while a connection is being opened. The transport sends a new peer's first packet before it lists the peer; if the
/// reply arrived in between, it would answer "peer not found" and so end the connection that it has just made.
/// </para>
/// <para>
/// Of several addresses that the client tries, only the first that replies gets through. A server keeps nothing for a client until the
/// client has answered it, so it never has a second connection.
/// </para>
/// </summary>
public sealed class ConnectionGate() : PacketLayerBase(extraPacketSizeForLayer: 0)
{
    private readonly Lock _lock = new();
    private volatile NetPeer? _server;

    /// <summary>The peer that has replied first, or null.</summary>
    public NetPeer? Server => _server;

    /// <summary>Closes the gate until the result is disposed of.</summary>
    public Lock.Scope Close() => _lock.EnterScope();

    public override void ProcessInboundPacket(ref IPEndPoint endPoint, ref byte[] data, ref int length)
    {
        Close().Dispose();
        _server ??= endPoint as NetPeer;
        if (!ReferenceEquals(endPoint, _server))
            length = 0;
    }

    public override void ProcessOutBoundPacket(ref IPEndPoint endPoint, ref byte[] data, ref int offset, ref int length)
    {
    }
}
