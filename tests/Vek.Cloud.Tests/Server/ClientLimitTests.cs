using System.Net;
using System.Net.Sockets;
using LiteNetLib.Layers;
using Microsoft.Extensions.Time.Testing;
using Vek.Cloud.Messages;
using Vek.Cloud.Server;
using Vek.Core.Time;
using Vek.Network;
using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;
using Vek.Testing;

namespace Vek.Cloud.Tests.Server;

public sealed class ClientLimitTests : IDisposable
{
    private readonly FakeTimeProvider _time = new();

    public ClientLimitTests()
    {
        Clock.Replace(_time);
        NetworkOperationFactory.Init(typeof(TimeSyncRequest).Assembly);
    }

    public void Dispose() => Clock.Reset();

    [Fact]
    public void A_client_that_exceeds_the_request_limit_is_refused_and_then_disconnected_alone()
    {
        using var server = new TestServer();
        using var attacker = ScriptedClient.Enter(server.Port);
        attacker.Send([.. Enumerable.Range(0, 100).Select(_ => new TimeSyncRequest { TemporaryIdentifier = 1 })]);

        attacker.WaitUntil(() => attacker.DisconnectCode == DisconnectCode.System);
        Assert.InRange(attacker.Received.OfType<TimeSyncResponse>().Count(response => response.ErrorCode == 0), 0, 30);
        using var player = ScriptedClient.Enter(server.Port);
        Assert.Equal(0, player.Ask<TimeSyncResponse>(new TimeSyncRequest()).ErrorCode);
    }

    [Fact]
    public void An_error_response_is_written_without_an_error_for_each_missing_value()
    {
        using var log = new LogCapture();
        var writer = new BinaryCacheWriter(100);
        NetworkOperationFactory.Serialize(writer, new TimeSyncResponse { TemporaryIdentifier = 1, ErrorCode = 3 });

        Assert.Empty(log.Errors);
        var read = NetworkOperationFactory.Deserialize(DataReader.GetBinaryReader(writer.Written.ToArray()));
        Assert.Equal(3, Assert.IsType<TimeSyncResponse>(read).ErrorCode);
    }

    [Fact]
    public void An_address_that_keeps_reconnecting_must_wait_for_the_next_minute()
    {
        using var server = new TestServer(maxPerAddress: 3);
        for (var i = 0; i < 12; i++)
            ScriptedClient.Enter(server.Port).Dispose();

        using var rejected = new ScriptedClient(server.Port);
        rejected.WaitUntil(() => rejected.DisconnectCode == DisconnectCode.ConnectionRejected);

        _time.Advance(TimeSpan.FromMinutes(1));
        ScriptedClient.Enter(server.Port).Dispose();
    }

    [Theory]
    [InlineData(1, null, "the limit of 1 connections is reached")]
    [InlineData(10, 1, "clients of 127.0.0.1 are rejected: the limit for an address is 1 connections")]
    public void Rejected_clients_cause_one_warning_a_minute_that_names_the_limit(int maxConnections, int? maxPerAddress, string text)
    {
        using var log = new LogCapture();
        using var server = new TestServer(maxConnections, maxPerAddress);
        using var player = ScriptedClient.Enter(server.Port);
        player.Ask<LoginResponse>(new LoginRequest());

        Reject();
        Reject();
        Assert.Single(log.Lines, line => line.Contains(text));

        _time.Advance(TimeSpan.FromMinutes(1));
        Reject();
        Assert.Contains(log.Lines, line => line.Contains(text) && line.EndsWith("(1 more since the last warning)"));

        void Reject()
        {
            using var client = new ScriptedClient(server.Port);
            client.WaitUntil(() => client.DisconnectCode == DisconnectCode.ConnectionRejected);
        }
    }

    [Fact]
    public void A_client_that_leaves_messages_unfinished_is_disconnected()
    {
        using var server = new TestServer();
        using var attacker = new ScriptedClient(server.Port, new FragmentForger());
        for (var i = 0; i < 5; i++)
            attacker.SendBytes(new byte[3000]);

        attacker.WaitUntil(() => attacker.DisconnectCode == DisconnectCode.System);
    }

    [Fact]
    public void A_client_that_ignores_its_disconnect_loses_its_slot()
    {
        using var server = new TestServer(maxConnections: 1);
        using var attacker = new ScriptedClient(server.Port, new DeafClient());
        attacker.Send(new HandShakeOperation());
        attacker.WaitFor<HandShakeOperation>(); // a client can look connected before it has a slot
        _time.Advance(TimeSpan.FromSeconds(10));

        attacker.WaitUntil(() =>
        {
            if (attacker.IsConnected) // until the server ignores its pings for long enough
                attacker.SendBytes([1]);

            using var player = new ScriptedClient(server.Port);
            player.Send(new HandShakeOperation());
            player.WaitUntil(() => player.Received.Count > 0 || player.DisconnectCode != null);
            return player.Received.Count > 0;
        });
    }

    [Fact]
    public void Connection_requests_from_forged_addresses_take_no_slots()
    {
        using var server = new TestServer(maxConnections: 2);
        byte[] request = [6, 13, .. new byte[15], 16, .. new byte[18]];
        for (byte i = 1; i <= 20; i++)
        {
            using var forger = new UdpClient(new IPEndPoint(new IPAddress([127, 0, 1, i]), 0));
            forger.Send(request, "127.0.0.1", server.Port);
        }

        using var first = ScriptedClient.Enter(server.Port);
        using var second = ScriptedClient.Enter(server.Port);
        Assert.Equal(2, server.Entrance.PeersAmount);
    }

    [Fact]
    public void A_client_that_responds_early_to_pings_looks_no_nearer_than_it_was_when_it_connected()
    {
        using var server = new TestServer();
        var layer = new DistantClient();
        using var client = new ScriptedClient(server.Port, layer);
        client.Send(new HandShakeOperation());
        client.WaitFor<HandShakeOperation>();
        client.WaitUntil(() => layer.HasReconnected);
        client.Ask<EchoResponse>(EchoRequest.Of("still here"));
        client.WaitUntil(() => server.Entrance.GetPeers().Single().Ping > 0); // measured once a second

        Assert.True(server.Entrance.GetPeers().Single().Ping >= 80);
    }

    [Fact]
    public void A_client_can_send_large_requests_only_after_its_login()
    {
        using var server = new TestServer();
        using var stranger = new ScriptedClient(server.Port);
        stranger.Send(EchoRequest.Of(new string('a', 4500)));
        stranger.WaitUntil(() => stranger.DisconnectCode == DisconnectCode.System);

        using var player = ScriptedClient.Enter(server.Port);
        player.Ask<LoginResponse>(new LoginRequest());
        Assert.Equal(0, player.Ask<EchoResponse>(EchoRequest.Of(new string('a', 4500))).ErrorCode);

        using var log = new LogCapture();
        player.Send(EchoRequest.Of(new string('a', 9000)));
        Assert.Equal("still here", player.Ask<EchoResponse>(EchoRequest.Of("still here")).Text.Value);
        Assert.Single(log.Errors, line => line.Contains("the limit is 8192"));
    }

    [Fact]
    public void One_backlog_does_not_hold_up_the_other_work_of_its_thread()
    {
        var thread = new Queue<Action>();
        var handled = new List<string>();
        var slow = new WorkQueue<int>(_ => Thread.Sleep(3), thread.Enqueue);
        var quick = new WorkQueue<string>(handled.Add, thread.Enqueue);
        slow.Open();
        quick.Open();
        for (var i = 0; i < 10; i++)
            slow.TryAdd(i);
        quick.TryAdd("ping");

        thread.Dequeue()();
        thread.Dequeue()();
        Assert.Equal(["ping"], handled);
    }

    /// <summary>Returns the server's cookie after 200 ms, and all else at once. Then tries to connect again without a cookie.</summary>
    private sealed class DistantClient() : PacketLayerBase(extraPacketSizeForLayer: 0)
    {
        private const byte Acknowledgement = 3;
        private const byte Cookie = 15;

        public bool HasReconnected { get; private set; }

        public override void ProcessInboundPacket(ref IPEndPoint endPoint, ref byte[] data, ref int length)
        {
        }

        public override void ProcessOutBoundPacket(ref IPEndPoint endPoint, ref byte[] data, ref int offset, ref int length)
        {
            var kind = data[offset] & 0x1F;
            if (kind == Cookie)
                Thread.Sleep(200);

            if (kind != Acknowledgement || HasReconnected)
                return;

            data = [6, 13, 0, 0, 0, .. BitConverter.GetBytes(long.MaxValue), 0, 0, 0, 0, 16, .. new byte[16]];
            (offset, length, HasReconnected) = (0, data.Length, true);
        }
    }

    /// <summary>Never learns that the server has ended the connection.</summary>
    private sealed class DeafClient() : PacketLayerBase(extraPacketSizeForLayer: 0)
    {
        private const byte Disconnect = 8;

        public override void ProcessInboundPacket(ref IPEndPoint endPoint, ref byte[] data, ref int length)
        {
            if ((data[0] & 0x1F) == Disconnect)
                length = 0;
        }

        public override void ProcessOutBoundPacket(ref IPEndPoint endPoint, ref byte[] data, ref int offset, ref int length)
        {
        }
    }

    /// <summary>Makes every fragment announce more parts than its message has.</summary>
    private sealed class FragmentForger() : PacketLayerBase(extraPacketSizeForLayer: 0)
    {
        private const byte FragmentFlag = 0x80;
        private const int TotalOffset = 8;

        public override void ProcessInboundPacket(ref IPEndPoint endPoint, ref byte[] data, ref int length)
        {
        }

        public override void ProcessOutBoundPacket(ref IPEndPoint endPoint, ref byte[] data, ref int offset, ref int length)
        {
            if ((data[offset] & FragmentFlag) != 0)
                data[offset + TotalOffset] = 100;
        }
    }
}
