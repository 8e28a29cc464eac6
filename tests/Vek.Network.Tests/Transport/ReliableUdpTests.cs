using System.Net;
using LiteNetLib.Layers;
using Vek.Testing;

namespace Vek.Network.Tests.Transport;

public class ReliableUdpTests
{
    [Fact]
    public void A_lost_movement_message_is_not_sent_again()
    {
        using var server = new ScriptedUdpServer();
        var wire = new CutWire();
        using var client = new ScriptedClient(server.Address.Port, wire);
        client.WaitUntil(() => client.IsConnected && !server.Sessions.IsEmpty);

        wire.IsCut = true;
        client.Send(new EchoEvent { IsReliable = false, IsOrdered = true });
        wire.IsCut = false;
        for (var i = 0; i < 100; i++) // longer than a reliable message waits for its confirmation
        {
            client.Poll();
            Thread.Sleep(1);
        }

        client.Send(new EchoEvent { IsReliable = false, IsOrdered = true });
        var session = Assert.Single(server.Sessions);
        client.WaitUntil(() => session.Counters.Count > 0);
        Assert.Equal([2], session.Counters);
    }

    /// <summary>Loses everything that is sent while it is cut.</summary>
    private sealed class CutWire() : PacketLayerBase(extraPacketSizeForLayer: 0)
    {
        public bool IsCut { get; set; }

        public override void ProcessInboundPacket(ref IPEndPoint endPoint, ref byte[] data, ref int length)
        {
        }

        public override void ProcessOutBoundPacket(ref IPEndPoint endPoint, ref byte[] data, ref int offset, ref int length) =>
            length = IsCut ? 0 : length;
    }
}
