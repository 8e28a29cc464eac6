/*
 * Checks that a gate offered several addresses settles on the one that replies first.
 */
using System.Net;
using LiteNetLib;
using Vek.Network.Transport;
using Vek.Testing;

namespace Vek.Network.Tests.Transport;

public sealed class ConnectionGateTests
{
    [Fact]
    public void Only_the_first_address_that_replies_gets_through()
    {
        var (first, second, stranger) = (FreePort.Udp(), FreePort.Udp(), FreePort.Udp());
        var gate = new ConnectionGate();
        var socket = new NetManager(new EventBasedNetListener(), gate);
        socket.StartInManualMode(0);
        // Both addresses are candidates until a packet arrives: the stranger is refused, the
        // second wins by answering first, and from then on the first is refused as well.
        gate.Connect(socket, [new IPEndPoint(IPAddress.Loopback, first), new IPEndPoint(IPAddress.Loopback, second)]);

        // As the transport reports senders while it doesn't list their peers yet.
        Assert.Equal([false, true, false, true], new[] { stranger, second, first, second }.Select(port => Passes(gate, port)));
        socket.Stop();
    }

    private static bool Passes(ConnectionGate gate, int port)
    {
        var (sender, data, length) = (new IPEndPoint(IPAddress.Loopback, port), new byte[1], 1);
        // The gate discards a packet by setting its length to 0.
        gate.ProcessInboundPacket(ref sender, ref data, ref length);
        return length > 0;
    }
}
