/*
 * Runs the network engine over real UDP sockets on the local machine and checks handshake,
 * encryption, context switches, limits, time-outs and shutdown. A TestServer plays the server,
 * with an entrance context and a room, and ScriptedClient plays the players, whose WaitUntil,
 * WaitFor and Ask drive the exchange until a condition holds. Tests that depend on time replace
 * the clock before they build the server or client whose timing matters. Wire sits below a client
 * to count or replace packets, and two peer factories replace the server's logic where only the
 * engine is under test.
 */
using System.Net;
using LiteNetLib.Layers;
using Microsoft.Extensions.Time.Testing;
using Vek.Cloud.Messages;
using Vek.Cloud.Server.Network;
using Vek.Core.Settings;
using Vek.Core.Time;
using Vek.Network;
using Vek.Testing;
using static Vek.Cloud.Tests.Waiting;

namespace Vek.Cloud.Tests.Server;

public sealed class NetworkEngineTests : IDisposable
{
    private readonly FakeTimeProvider _time = new();
    /// <summary>
    /// Created anew for each test, and before the test body can replace the clock.
    /// </summary>
    private readonly TestServer _server = new();

    /// <summary>
    /// The server stops before the clock is reset. One test has already disposed it by then, so a
    /// second Dispose must be harmless.
    /// </summary>
    public void Dispose()
    {
        _server.Dispose();
        Clock.Reset();
    }

    [Fact]
    public void A_client_handshakes_encrypts_sends_requests_and_switches_context()
    {
        using var client = ScriptedClient.Enter(_server.Port);
        client.Encrypt();
        Assert.Equal("hello", client.Ask<EchoResponse>(EchoRequest.Of("hello")).Text.Value);

        client.Send(new PingOperation());
        client.WaitFor<PingOperation>();
        client.WaitUntil(() => _server.Entrance.GetPeers().Single().Ping > 0); // measured once a second

        client.Send(new MoveRequest { TemporaryIdentifier = 200 });
        client.WaitUntil(() => _server.Room.Visits == 1);
        // The request says "hello", but the room answers "room", which proves that the new context
        // handles it.
        Assert.Equal("room", client.Ask<EchoResponse>(EchoRequest.Of("hello")).Text.Value);
        Assert.Equal((0, 1, 1), (_server.Entrance.PeersAmount, _server.Room.PeersAmount, _server.Room.Visits));
    }

    [Fact]
    public void A_server_for_IPv6_has_IPv4_clients_too()
    {
        using var server = new TestServer(address: IPAddress.IPv6Any);
        using var client = ScriptedClient.Enter(server.Port);
        Assert.Equal("hello", client.Ask<EchoResponse>(EchoRequest.Of("hello")).Text.Value);
    }

    [Fact]
    public void Lost_and_repeated_datagrams_keep_no_client_out_of_a_server_that_is_just_full()
    {
        // The server has exactly as many slots as there are clients. If a repeated connection
        // request took a second slot, some client would find the server full and the wait below
        // would not succeed.
        const int Clients = 50;
        Clock.Replace(_time); // some connect late, while others would have to log in
        using var server = new TestServer(maxConnections: Clients);
        using var relay = new UnreliableRelay(server.Port);
        var clients = ScriptedClient.Connect(relay.Port, Clients);
        Array.ForEach(clients, client => client.Send(new HandShakeOperation()));
        ScriptedClient.WaitUntil(clients, client => client.Received.OfType<HandShakeOperation>().Any());

        Assert.Equal(Clients, server.Entrance.PeersAmount);
        Array.ForEach(clients, client => client.Dispose());
    }

    [Fact]
    public void A_client_can_connect_from_the_port_of_one_that_vanished()
    {
        // Port 0 lets the system choose at first; later rounds reuse the port of the client that
        // has just vanished without a goodbye.
        for (int i = 0, port = 0; i < 3; i++)
        {
            using var client = new ScriptedClient(_server.Port, localPort: port);
            client.Send(new HandShakeOperation());
            client.WaitFor<HandShakeOperation>();
            Assert.Equal("hello", client.Ask<EchoResponse>(EchoRequest.Of("hello")).Text.Value);
            // The server may still count the old peer for a moment, so the count has to settle at
            // one: the newcomer replaces its predecessor.
            client.WaitUntil(() => _server.Entrance.PeersAmount == 1);
            port = client.LocalPort;
            client.Vanish();
        }
    }

    [Fact]
    public void A_message_is_repeated_only_a_few_times_before_a_distant_new_client_can_have_acknowledged_it()
    {
        var wire = new Wire();
        using var client = new ScriptedClient(_server.Port, wire);
        // Delay always returns true and only slows each round of polling by 200 ms, which makes
        // the client look distant to the server.
        client.WaitUntil(() => Delay() && client.IsConnected);
        // Ten characters repeated 2000 times give 20,000 bytes, the least that one copy can take.
        // Three copies make about 60,000 and four about 80,000, hence the upper bound of 90,000.
        client.Send(new HandShakeOperation(), EchoRequest.Of("0123456789", times: 2000));
        client.WaitUntil(() => Delay() && client.Received.OfType<EchoResponse>().Any());

        Assert.InRange(wire.ReceivedBytes, 20_000, 90_000); // three copies, and one more on a slow machine

        static bool Delay()
        {
            Thread.Sleep(200);
            return true;
        }
    }

    [Fact]
    public void Forged_connection_requests_neither_end_nor_flood_a_client_s_connection()
    {
        var wire = new Wire();
        using var client = new ScriptedClient(_server.Port, wire);
        client.Send(new HandShakeOperation());
        client.WaitFor<HandShakeOperation>();
        // Counted from here, so that the packets of the handshake do not blur the result.
        var before = wire.ReceivedPackets;

        // While this is set, each packet the client sends goes out as these bytes, whatever it
        // held. The pings below serve only to cause packets.
        wire.Replacement = [6, 13, 0, 0, 0, 255, 255, 255, 255, 255, 255, 255, 10, 0, 0, 0, 0, 16, .. new byte[16]];
        for (var i = 0; i < 100; i++)
            client.Send(new PingOperation());

        // With normal packets restored, the same connection must still carry a request and its
        // answer.
        wire.Replacement = null;
        Assert.Equal("still here", client.Ask<EchoResponse>(EchoRequest.Of("still here")).Text.Value);
        Assert.InRange(wire.ReceivedPackets - before, 1, 100); // two for each request would be 200
    }

    [Theory]
    [InlineData(new byte[] { 13, 1, 0, 0, 9 })] // ends with half a length
    [InlineData(new byte[] { 13, 3, 0, 4, 1, 0, 3, 0, 4, 2, 0 })] // pings, hundreds of which fit into a packet
    public void A_merged_packet_that_no_honest_client_sends_ends_the_connection(byte[] packet)
    {
        var wire = new Wire();
        using var attacker = new ScriptedClient(_server.Port, wire);
        // The handshake goes through unaltered, so the server judges the packet as part of an
        // established connection.
        attacker.Send(new HandShakeOperation());
        attacker.WaitFor<HandShakeOperation>();

        wire.Replacement = packet;
        attacker.Send(new PingOperation());

        attacker.WaitUntil(() => attacker.DisconnectCode == DisconnectCode.System);
    }

    [Fact]
    public void Nothing_is_sent_unencrypted_during_the_key_exchange()
    {
        using var client = ScriptedClient.Enter(_server.Port);
        // The callback runs while the exchange is unfinished. Of the two messages sent then, the
        // response is held back and delivered afterwards, while the event is dropped.
        client.Encrypt(beforeLastStep: () =>
        {
            var peer = _server.Entrance.GetPeers().Single();
            peer.Send(new TimeSyncEvent());
            peer.Send(new EchoResponse { TemporaryIdentifier = 9, Text = { Value = "held" } });
        });

        // The response was sent after the event, so its arrival is the moment to check that the
        // event did not come.
        Assert.Equal("held", client.WaitFor<EchoResponse>().Text.Value);
        Assert.DoesNotContain(client.Received, operation => operation is TimeSyncEvent);
    }

    [Fact]
    public void An_idle_server_closes_a_connection_without_delay()
    {
        // A round that takes 200 ms or longer returns false and is tried again with a new client.
        // One quick round is enough, because a thread that slept out its pause would rarely manage
        // it.
        Eventually(() =>
        {
            using var client = ScriptedClient.Enter(_server.Port);
            var pause = Stopwatch.StartNew();
            client.WaitUntil(() => pause.ElapsedMilliseconds > 200); // the server's thread now pauses for up to 500 ms

            var closing = Stopwatch.StartNew();
            _server.Entrance.GetPeers().Single().Disconnect(DisconnectCode.DuplicateUser);
            client.WaitUntil(() => client.DisconnectCode == DisconnectCode.DuplicateUser);
            // Also leaves the entrance empty for the next round, where Single would otherwise
            // throw.
            Eventually(() => _server.Entrance.PeersAmount == 0);
            return closing.ElapsedMilliseconds < 200; // not every time on a busy machine
        });
    }

    [Fact]
    public void Five_hundred_abrupt_disconnects_leak_no_peers()
    {
        // The counter is static and covers more than this server, so the test compares it with its
        // earlier value.
        var peersBefore = ClientPeer.TotalPeers;
        // The factor 7 scatters the durations over 0 to 60 ms, so that sessions break off at
        // different stages: i = 9 gives 63 % 61 = 2 ms, i = 10 gives 9 ms. Even sessions close
        // properly and odd ones vanish.
        Parallel.For(0, 500, new ParallelOptions { MaxDegreeOfParallelism = 25 }, i => RunShortSession(i * 7 % 61, isClean: i % 2 == 0));

        Eventually(() => ClientPeer.TotalPeers == peersBefore);
        // Without at least one login, the next check would pass on an empty collection.
        Assert.NotEmpty(_server.Visitors);
        Assert.All(_server.Visitors, visitor => Assert.Equal(1, visitor.Saves));
        Assert.Equal((0, 0, 0), (_server.Entrance.PeersAmount, _server.Room.PeersAmount, _server.Room.Visits));
    }

    [Fact]
    public void A_server_stopped_under_load_saves_each_player_once()
    {
        var clients = ScriptedClient.Connect(_server.Port, 100);
        foreach (var client in clients)
            client.Send(new HandShakeOperation(), new LoginRequest { TemporaryIdentifier = 1 });

        // Keeps requests coming from all clients until each has been disconnected. Until Join
        // returns, only this thread uses the clients.
        var load = new Thread(() => ScriptedClient.WaitUntil(clients, client =>
        {
            client.Send(EchoRequest.Of("more"));
            return client.DisconnectCode != null;
        }));
        load.Start();
        // Each player must be logged in before the stop, or there would be nothing to save for it.
        Eventually(() => _server.Visitors.Count == clients.Length);
        _server.Dispose();
        // Checked without waiting: the saves must be complete by the time Dispose returns.
        Assert.All(_server.Visitors, visitor => Assert.Equal(1, visitor.Saves));

        load.Join();
        Assert.All(clients, client => Assert.Equal(DisconnectCode.ContextTerminate, client.DisconnectCode));
        Array.ForEach(clients, client => client.Dispose());
    }

    [Fact]
    public void Requests_before_the_handshake_are_queued_up_to_a_limit()
    {
        using var client = new ScriptedClient(_server.Port);
        // Of the 150 requests sent too early, the first 100 are kept and answered in order, 0 to
        // 99, and the other 50 are lost.
        client.Send([.. Enumerable.Range(0, 150).Select(i => EchoRequest.Of(i.ToString()))]);
        client.Send(new HandShakeOperation());
        client.WaitFor<HandShakeOperation>();
        Assert.Equal("last", client.Ask<EchoResponse>(EchoRequest.Of("last")).Text.Value);
        // The cast would throw on a handshake, and "last" is not expected among the answers, so
        // this relies on WaitFor and Ask taking what they return out of Received.
        var answers = client.Received.Cast<EchoResponse>().Select(echo => echo.Text.Value);
        Assert.Equal(Enumerable.Range(0, 100).Select(i => i.ToString()), answers);
    }

    [Fact]
    public void Malformed_data_is_ignored_and_a_flooding_peer_is_disconnected()
    {
        using var client = ScriptedClient.Enter(_server.Port);
        // Four kinds of nonsense in a row: too few bytes, senseless bytes, a response from a
        // client, and an encryption step out of turn. Only the last gets an answer, Discard, and
        // the connection survives them all.
        client.SendBytes([1, 2, 3]);
        client.SendBytes([.. Enumerable.Repeat((byte)255, 3000)]);
        client.Send(new EchoResponse { TemporaryIdentifier = 1 });
        client.Send(new LetsEncryptOperation(LetsEncryptOperation.EncryptionStep.HandShake, 0));
        Assert.Equal(LetsEncryptOperation.EncryptionStep.Discard, client.WaitFor<LetsEncryptOperation>().Step);
        Assert.Equal("still here", client.Ask<EchoResponse>(EchoRequest.Of("still here")).Text.Value);

        using var shouter = ScriptedClient.Enter(_server.Port);
        // A single message above the size limit is enough to lose the connection.
        shouter.SendBytes(new byte[NetworkConfig.MessageMaxSize + 100]);
        using var chatterer = ScriptedClient.Enter(_server.Port);
        using var isFree = new ManualResetEventSlim();
        // Blocks the entrance so that the requests of the chatterer pile up unhandled. Both
        // disconnects must therefore happen without the help of the context.
        _server.Entrance.Schedule(() => isFree.Wait(TimeSpan.FromSeconds(20)));
        ScriptedClient.WaitUntil([shouter, chatterer], client =>
        {
            // Sent at each check of either client, so the queue grows for as long as the wait
            // lasts.
            chatterer.Send(EchoRequest.Of("and another thing"));
            return client.DisconnectCode == DisconnectCode.System;
        });
        isFree.Set();
        Assert.Equal("still here", client.Ask<EchoResponse>(EchoRequest.Of("still here")).Text.Value);
    }

    [Fact]
    public void A_thousand_silent_connections_time_out_after_ten_seconds()
    {
        // The clock stands still while 1024 clients connect, so none can time out before the
        // server is full.
        Clock.Replace(_time);
        using var server = new TestServer(maxConnections: 1024);
        var peersBefore = ClientPeer.TotalPeers;
        var strangers = ScriptedClient.Connect(server.Port, 1024);
        // All slots must be taken before the next client tries, or it would be let in.
        ScriptedClient.WaitUntil(strangers, _ => ClientPeer.TotalPeers - peersBefore == 1024);

        using var refused = new ScriptedClient(server.Port);
        refused.WaitUntil(() => refused.DisconnectCode == DisconnectCode.ConnectionRejected);

        _time.Advance(TimeSpan.FromSeconds(10));
        ScriptedClient.WaitUntil(strangers, stranger => stranger.DisconnectCode == DisconnectCode.SystemTimeout);
        // The disconnected clients may hold their slots a little longer, so probing has to go on
        // until one is free.
        Eventually(() => HasFreeSlot(server.Port)); // the server looks for free slots every 33 ms
        using var player = ScriptedClient.Enter(server.Port);
        Array.ForEach(strangers, stranger => stranger.Dispose());
    }

    [Fact]
    public void A_handshake_and_pings_keep_no_slot_without_a_login()
    {
        Clock.Replace(_time);
        using var server = new TestServer(maxPerAddress: 2);
        using var squatter = ScriptedClient.Enter(server.Port);
        using var player = ScriptedClient.Enter(server.Port);
        // The login is the only difference between the two clients, and it decides which one
        // outlasts the ten seconds.
        player.Ask<LoginResponse>(new LoginRequest());
        // Both places for this address are taken, so a third client is turned away at once.
        using var third = new ScriptedClient(server.Port);
        third.WaitUntil(() => third.DisconnectCode == DisconnectCode.ConnectionRejected);

        _time.Advance(TimeSpan.FromSeconds(10));

        squatter.WaitUntil(() => squatter.DisconnectCode == DisconnectCode.SystemTimeout);
        Assert.Equal("in", player.Ask<EchoResponse>(EchoRequest.Of("in")).Text.Value);
    }

    [Theory]
    [InlineData(NetworkOperationType.Request, 99)] // an unknown code
    [InlineData(NetworkOperationType.Response, 223)] // no client sends responses
    [InlineData(NetworkOperationType.Ping, 0)] // each would get a response
    public void A_flood_of_frames_costs_a_few_log_lines_and_the_senders_connection(NetworkOperationType kind, byte code)
    {
        using var log = new LogCapture();
        using var attacker = ScriptedClient.Enter(_server.Port);
        byte[] frame = [4, 0, 0, 0, (byte)((int)kind | 4 << 3), code, 1, 0];
        if (kind == NetworkOperationType.Response)
            frame = [6, 0, 0, 0, (byte)((int)kind | 6 << 3), code, 1, 0, 0, 1];

        // Sent as one block of 25,000 frames: 200,000 bytes, or 250,000 for the longer response
        // frame.
        attacker.SendBytes([.. Enumerable.Repeat(frame, 25_000).SelectMany(bytes => bytes)]);

        attacker.WaitUntil(() => attacker.DisconnectCode == DisconnectCode.System);
        // At least one line must report the trouble, but 25,000 bad frames may cost no more than
        // 15.
        Assert.InRange(log.Errors.Count(), 1, 15);
    }

    [Fact]
    public void Valid_requests_cannot_fill_the_log_nor_silence_other_players()
    {
        // With the clock standing still, no passing of time can influence how many lines are let
        // through.
        Clock.Replace(_time);
        using var log = new LogCapture();
        using var attacker = ScriptedClient.Enter(_server.Port);
        using var player = ScriptedClient.Enter(_server.Port);

        attacker.Send([.. Enumerable.Range(0, 250).Select(_ => new LoginRequest { TemporaryIdentifier = 1 })]);
        // All 250 logins are carried out; only their log lines are limited.
        attacker.WaitUntil(() => _server.Visitors.Count == 250);
        player.Ask<LoginResponse>(new LoginRequest());

        // 100 lines come from the attacker, whose other 150 are suppressed, and one from the
        // player, who has an allowance of its own. A single further line announces the
        // suppression.
        Assert.Equal(101, log.Lines.Count(line => line.Contains("test :: login")));
        Assert.Single(log.Lines, line => line.Contains("causes too many lines"));
    }

    [Fact]
    public void The_faults_in_a_message_cannot_fill_the_log()
    {
        Clock.Replace(_time);
        using var log = new LogCapture();
        using var attacker = ScriptedClient.Enter(_server.Port);
        var request = new FaultyRequest { TemporaryIdentifier = 1 };
        // Each of the 250 parameters logs an error when the server reads it, so one message alone
        // tries to exceed the limit of 100 lines.
        request.Params.Add(Enumerable.Range(0, 250).Select(_ => new FaultyRequest.FaultyParam { IsInitialized = true }));

        attacker.Send(request);
        // The answer shows that the server is done with the faulty request before the lines are
        // counted.
        attacker.Ask<EchoResponse>(EchoRequest.Of("after it"));

        Assert.Equal(100, log.Errors.Count(line => line.Contains("test :: fault")));
    }

    [Fact]
    public void Refused_requests_count_against_their_sender_too()
    {
        using var attacker = ScriptedClient.Enter(_server.Port);
        attacker.Send(new MoveRequest { TemporaryIdentifier = 1 });
        // The requests must reach the room, since the entrance would handle a login.
        attacker.WaitUntil(() => _server.Room.Visits == 1);

        attacker.Send([.. Enumerable.Range(0, 40).Select(_ => new LoginRequest { TemporaryIdentifier = 1 })]); // the room has no handler

        attacker.WaitUntil(() => attacker.DisconnectCode == DisconnectCode.System);
    }

    [Fact]
    public void An_error_caused_by_one_peer_does_not_affect_the_others()
    {
        var factory = new FactoryOfBrokenPeers();
        var port = FreePort.Udp();
        var engine = new NetworkEngine(factory, new NetworkEngine.Config(port, 0, 10, 0, 1));
        using (var first = new ScriptedClient(port))
        using (var second = new ScriptedClient(port))
        {
            first.Send(new PingOperation());
            // The second client speaks only after the first has caused an exception, so its own
            // failure proves that the engine still receives and dispatches.
            first.WaitUntil(() => factory.Failures == 1);
            second.Send(new PingOperation());
            second.WaitUntil(() => factory.Failures == 2);
        }

        engine.Stop(TimeSpan.FromSeconds(10));
    }

    [Fact]
    public void A_vanished_client_takes_its_unsent_messages_along()
    {
        var factory = new FactoryOfBusyPeers();
        var port = FreePort.Udp();
        var engine = new NetworkEngine(factory, new NetworkEngine.Config(port, 0, 10, 0, 1));
        using (var client = new ScriptedClient(port))
        {
            // Connection is set last in CreatePeer, so by now the whole backlog is queued.
            client.WaitUntil(() => factory.Connection != null);
            client.Vanish();
        }

        // IsAlive stays true until a collection runs, so each round forces one. The engine is
        // stopped only afterwards, because the connection must be released while it is still
        // running.
        Eventually(() =>
        {
            Thread.Sleep(200);
            GC.Collect();
            return !factory.Connection!.IsAlive;
        });
        engine.Stop(TimeSpan.FromSeconds(10));
    }

    [Fact]
    public void An_oversized_response_becomes_an_error()
    {
        using var client = ScriptedClient.Enter(_server.Port);
        // Five characters times 100,000 make a text of 500,000, too large to send. The client must
        // get an error for this request instead of waiting in vain.
        var answer = client.Ask<EchoResponse>(EchoRequest.Of("hello", times: 100_000));
        Assert.Equal(Vek.Network.GameServer.ErrorCode.ServerError, answer.ErrorCode);
    }

    /// <summary>Runs the start of a client session and disconnects partway through.</summary>
    private void RunShortSession(int milliseconds, bool isClean)
    {
        // Not in a using statement, because the session ends in one of two ways, chosen below.
        var client = new ScriptedClient(_server.Port);
        var hasSpoken = false;
        // With a duration of zero the body does not run, and the client ends without having polled
        // once.
        for (var end = Clock.Elapsed + TimeSpan.FromMilliseconds(milliseconds); Clock.Elapsed < end; Thread.Sleep(1))
        {
            client.Poll();
            // Speaks once, as soon as it is connected, and spends the remaining time polling. A
            // short session may end before that.
            if (!client.IsConnected || hasSpoken)
                continue;

            hasSpoken = true;
            var (login, move) = (new LoginRequest { TemporaryIdentifier = 1 }, new MoveRequest { TemporaryIdentifier = 2 });
            client.Send(new HandShakeOperation(), login, move);
        }

        if (isClean)
            client.Dispose();
        else
            client.Vanish();
    }

    /// <summary>
    /// Tries to connect and reports whether the server accepted. The probing client is disposed on
    /// return, so it does not keep the slot it found.
    /// </summary>
    private static bool HasFreeSlot(int port)
    {
        using var client = new ScriptedClient(port);
        client.WaitUntil(() => client.IsConnected || client.DisconnectCode != null);
        return client.IsConnected;
    }

    /// <summary>Counts what a client receives, and can replace each packet that it sends.</summary>
    private sealed class Wire() : PacketLayerBase(extraPacketSizeForLayer: 0)
    {
        /// <summary>
        /// Null lets packets through unchanged. Otherwise every outgoing packet is affected,
        /// including those the network library sends by itself.
        /// </summary>
        public byte[]? Replacement { get; set; }

        public int ReceivedPackets { get; private set; }

        public int ReceivedBytes { get; private set; }

        public override void ProcessInboundPacket(ref IPEndPoint endPoint, ref byte[] data, ref int length)
        {
            ReceivedPackets++;
            ReceivedBytes += length;
        }

        public override void ProcessOutBoundPacket(ref IPEndPoint endPoint, ref byte[] data, ref int offset, ref int length)
        {
            // Hands over a fresh copy each time, so that nothing written into the packet later can
            // alter Replacement.
            if (Replacement != null)
                (data, offset, length) = ([.. Replacement], 0, Replacement.Length);
        }
    }

    /// <summary>Sends each client more than it can acknowledge at once.</summary>
    private sealed class FactoryOfBusyPeers : INetworkPeerFactory
    {
        /// <summary>
        /// Weak, so that the factory does not itself keep alive the connection whose release is
        /// being tested.
        /// </summary>
        public WeakReference? Connection { get; private set; }

        public PeerPair CreatePeer(ConnectionProtocol protocol, ITransportPeer transportPeer)
        {
            var connection = new FakeConnection();
            transportPeer.NetworkPeer = connection;
            // Queues 1000 reliable messages of 1000 bytes, about a megabyte, far more than can be
            // acknowledged before the client vanishes.
            for (var i = 0; i < 1000; i++)
                ((UdpTransportPeer)transportPeer).Send(new byte[1000], isReliable: true, isOrdered: true);

            Connection = new WeakReference(transportPeer);
            return new PeerPair(connection, connection.Peer);
        }
    }

    private sealed class FactoryOfBrokenPeers : INetworkPeerFactory
    {
        public int Failures { get; private set; }

        public PeerPair CreatePeer(ConnectionProtocol protocol, ITransportPeer transportPeer)
        {
            var connection = new FakeConnection();
            // Set after FakeConnection has built its peer, so that OnReceive calls this handler.
            // It counts before it throws, which lets the test see each failure from outside.
            connection.OnReceiveBinaryHandler = _ =>
            {
                Failures++;
                throw new InvalidOperationException("It is broken.");
            };
            transportPeer.NetworkPeer = connection;
            return new PeerPair(connection, connection.Peer);
        }
    }
}
