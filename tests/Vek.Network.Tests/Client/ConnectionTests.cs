using Vek.Core.Settings;
using Vek.Network.Client;
using Vek.Network.Client.Ping;
using Vek.Network.Unplaced;
using Vek.Testing;
using static Vek.Network.Client.NetworkStatus;

namespace Vek.Network.Tests.Client;

public sealed class ConnectionTests : IDisposable
{
    private readonly ClientLoop _client = new();

    public void Dispose() => _client.Dispose();

    [Theory]
    [InlineData(ConnectionProtocol.Udp)]
    [InlineData(ConnectionProtocol.Tcp)]
    public void A_player_connects_agrees_on_a_key_and_plays(ConnectionProtocol protocol)
    {
        using var server = ScriptedServer.Start(protocol);
        bool? isConnected = null;
        Assert.True(_client.Engine.Connect(server.Address, result => isConnected = result));
        _client.RunUntilAccepted(server, visits: 1);
        Assert.True(isConnected);

        var isWelcome = false;
        _client.Engine.OnHandShakeOperationReceived += _ => isWelcome = true;
        _client.Engine.Send(new HandShakeOperation());
        _client.RunUntil(() => isWelcome);
        _client.Complete(new LetsEncryptTask());
        _client.Complete(new PingTask());
        var text = new string('x', 200_000);
        Assert.Equal(text, _client.Echo(text));

        var session = Assert.Single(server.Sessions);
        Assert.Equal([1, 2, 3, 4, 5, 6], session.Counters);
        Assert.Equal(2, session.EncryptedDatagrams);

        var scores = new List<byte>();
        var observer = new NetworkEventObserver<EchoEvent>(score => scores.Add(score.Score.Value));
        session.SendEvent(251, 3);
        session.SendEvent(251, 4);
        _client.RunUntil(() => scores.Count == 2);
        Assert.Equal([3, 4], scores);

        observer.Cleanup();
        Assert.Equal([(Connected, 0)], _client.Statuses);
    }

    [Fact]
    public void The_key_exchange_ends_with_the_latency_simulator_on()
    {
        using var server = new ScriptedUdpServer();
        _client.Connect(server);
        (_client.Engine.IsDelayEnabled, _client.Engine.ConstDelay) = (true, 0.1f);

        _client.Complete(new LetsEncryptTask());

        Assert.Equal("secret", _client.Echo("secret"));
    }

    [Theory]
    [InlineData(ConnectionProtocol.Udp)]
    [InlineData(ConnectionProtocol.Tcp)]
    public void Malformed_data_and_failing_listeners_do_not_block_later_messages(ConnectionProtocol protocol)
    {
        using var server = ScriptedServer.Start(protocol);
        _client.Engine.OnSetStatus += (_, _) => throw new InvalidOperationException("A listener of the status");
        _client.Engine.OnPingOperationReceived += _ => throw new InvalidOperationException("A listener of pings");
        _client.Connect(server);
        _client.Engine.Send(new PingOperation());
        Assert.Single(server.Sessions).SendUnknownFrame();

        Assert.Equal("still here", _client.Echo("still here"));
    }

    [Theory]
    [InlineData(ConnectionProtocol.Udp, DisconnectCode.DuplicateUser)]
    [InlineData(ConnectionProtocol.Tcp, DisconnectCode.Undefined)]
    public void The_servers_disconnect_reason_reaches_the_client(ConnectionProtocol protocol, int code)
    {
        using var server = ScriptedServer.Start(protocol);
        _client.Connect(server);
        server.DisconnectAll(DisconnectCode.DuplicateUser);
        _client.RunUntil(() => !_client.Engine.IsConnected());

        Assert.Equal([(Connected, 0), (Disconnected, code)], _client.Statuses);
        Assert.False(_client.Engine.Send(new PingOperation()));
    }

    [Fact]
    public void The_clients_disconnect_reason_reaches_the_server()
    {
        using var server = ScriptedServer.Start(ConnectionProtocol.Udp);
        _client.Connect(server);
        _client.Quit();
        _client.RunUntil(() => !server.DisconnectCodes.IsEmpty);

        Assert.Equal([DisconnectCode.ClientOnExit], server.DisconnectCodes);
    }

    [Theory]
    [InlineData(ConnectionProtocol.Udp)]
    [InlineData(ConnectionProtocol.Tcp)]
    public void Reconnecting_from_the_disconnect_callback_keeps_the_new_connection(ConnectionProtocol protocol)
    {
        using var server = ScriptedServer.Start(protocol);
        _client.Connect(server);
        var results = new List<bool>();
        _client.Engine.OnSetStatus += (status, _) =>
        {
            if (status == Disconnected)
                Assert.True(_client.Engine.Connect(server.Address, results.Add));
        };

        _client.Engine.Disconnect(DisconnectCode.ClientLeaveServer);
        _client.RunUntilAccepted(server, visits: 2);
        Assert.Equal("still here", _client.Echo("still here"));

        server.DisconnectAll(DisconnectCode.BattleFinished);
        _client.RunUntilAccepted(server, visits: 3);
        Assert.Equal("still here", _client.Echo("still here"));
        Assert.Equal([true, true], results);
        Assert.Equal([Connected, Disconnected, Connected, Disconnected, Connected], _client.Statuses.Select(change => change.Status));
    }

    [Fact]
    public void Every_attempt_to_connect_has_its_own_result()
    {
        using var server = ScriptedServer.Start(ConnectionProtocol.Udp);
        using var fullServer = new ScriptedUdpServer { IsFull = true };
        var results = new List<string>();
        _client.Engine.Connect(server.Address, result => results.Add("first " + result));
        _client.Engine.Connect(server.Address, result => results.Add("second " + result));
        _client.RunUntil(() => results.Count == 2);
        _client.Engine.Connect(fullServer.Address, result => results.Add("third " + result));
        _client.RunUntil(() => results.Count == 3);

        Assert.Equal(["first False", "second True", "third False"], results);

        // On a loaded machine the rejection can arrive before the UDP library has recorded its request; the connection then fails after
        // its last attempt.
        Assert.True(_client.Statuses[^1] is (Disconnected, DisconnectCode.ConnectionRejected or DisconnectCode.ConnectionFailed));
    }

    [Theory]
    [InlineData("", 7000, ConnectionProtocol.Udp)]
    [InlineData("127.0.0.1", 7000, ConnectionProtocol.Undefined)]
    [InlineData("127.0.0.1", 70000, ConnectionProtocol.Udp)]
    [InlineData("no host", 7000, ConnectionProtocol.Tcp)]
    [InlineData("127.0.0.1", 7000, ConnectionProtocol.Offline)]
    public void An_attempt_that_cannot_start_leaves_nothing_behind(string host, int port, ConnectionProtocol protocol)
    {
        Assert.False(_client.Engine.Connect(new ConnectionConfig(host, port, protocol), null));
        Assert.Null(_client.Engine.Peer);

        using var server = ScriptedServer.Start(ConnectionProtocol.Udp);
        _client.Statuses.Clear();
        _client.Connect(server);
        Assert.Equal([(Connected, 0)], _client.Statuses);
    }

    [Fact]
    public void Servers_are_measured_one_after_the_other()
    {
        using var near = ScriptedServer.Start(ConnectionProtocol.Udp);
        using var far = ScriptedServer.Start(ConnectionProtocol.Tcp);
        var second = new PingServerTask(far.Address, 2);
        var first = new PingServerTask(near.Address, 3);
        first.AddOnComplete(_ => second.Launch());
        first.Launch();
        _client.RunUntil(() => second.IsDone);

        Assert.True(first.PingResult > 0 && second.PingResult > 0);
        Assert.Equal(3, Assert.Single(near.Sessions).Counters.Count);
        Assert.Equal(2, Assert.Single(far.Sessions).Counters.Count);
        (NetworkStatus, int)[] visit = [(Connected, 0), (Disconnected, DisconnectCode.ClientLeaveAfterPing)];
        Assert.Equal([.. visit, .. visit], _client.Statuses);
    }

    [Fact]
    public void A_slow_network_can_be_simulated()
    {
        using var server = ScriptedServer.Start(ConnectionProtocol.Udp);
        _client.Connect(server);
        _client.Engine.IsDelayEnabled = true;
        _client.Engine.ConstDelay = 0.2f;
        var ping = _client.Complete(new PingTask());

        Assert.InRange(ping.PingResult, 190, 1000);
    }
}
