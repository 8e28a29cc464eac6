using System.Net;
using LiteNetLib.Layers;

namespace Vek.Network.Transport;

/// <summary>
/// Holds back incoming packets while a connection is being opened. The transport sends a new peer's first packet before it lists the peer;
/// if the reply arrived in between, it would answer "peer not found" and so end the connection that it has just made.
/// </summary>
public sealed class ConnectionGate() : PacketLayerBase(extraPacketSizeForLayer: 0)
{
    private readonly Lock _lock = new();

    /// <summary>Closes the gate until the result is disposed of.</summary>
    public Lock.Scope Close() => _lock.EnterScope();

    public override void ProcessInboundPacket(ref IPEndPoint endPoint, ref byte[] data, ref int length) => Close().Dispose();

    public override void ProcessOutBoundPacket(ref IPEndPoint endPoint, ref byte[] data, ref int offset, ref int length)
    {
    }
}
