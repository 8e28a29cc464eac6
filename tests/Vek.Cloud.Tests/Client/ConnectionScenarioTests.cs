/*
 * Takes the client through handshake, authorization and joining a room, or through the choice of a
 * lobby server, and breaks the chain at different points. Results are read from the callbacks and
 * errors that CloudClientLoop records, in their order. FakeServer runs in the process and can
 * ignore a type of message or drop the connection, while ScriptedUdpServer stands in for a server
 * elsewhere, reached by its address. Time moves on with Pass and RunUntil, so the waits in the
 * tests are tied to the time limits of the steps.
 */
using System.Collections;
using Vek.Cloud.Client;
using Vek.Cloud.Client.Connection;
using Vek.Cloud.Client.GameServer;
using Vek.Cloud.Messages;
using Vek.Cloud.Messages.Game;
using Vek.Core.Scenarios;
using Vek.Core.Scheduling;
using Vek.Core.Settings;
using Vek.Network;
using Vek.Network.Client;
using Vek.Network.GameServer;
using Vek.Testing;
using RoomJoinEvent = Vek.Cloud.Messages.Lobby.RoomJoinEvent;

namespace Vek.Cloud.Tests.Client;

public sealed class ConnectionScenarioTests : IDisposable
{
    private readonly CloudClientLoop _client = new();
    private readonly FakeServer _server = new();

    private ICloud Cloud => _client.Cloud;

    public void Dispose()
    {
        _client.Dispose();
        _server.Dispose();
    }

    /// <summary>
    /// Each row silences the server one step later, so the callbacks of the completed steps come
    /// before the failure. The error texts have to be spelt just as the client logs them.
    /// </summary>
    [Theory]
    [InlineData(typeof(HandShakeOperation), "HandShake opertion timeouted ", "passport,failed")]
    [InlineData(typeof(AuthRequest), "Authorization request timeouted", "passport,failed")]
    [InlineData(typeof(JoinRoomRequest), "Join room request timeout", "passport,battle authorized,join failed Timeout,failed")]
    public void An_unanswered_step_fails_and_leaves_the_connection_open(Type ignored, string error, string callbacks)
    {
        _server.Ignored = ignored;
        Cloud.StartConnection(FakeServer.AsBattleServer);
        _client.Pass(60_000); // a server in this process has a minute: on a slow machine, it takes long to create a room
        Assert.DoesNotContain("failed", _client.Callbacks);

        // The limit counts from the start of the waiting step, which is a little after the start
        // of the connection. Hence a minute alone isn't enough, and 300 ms more are.
        _client.Pass(300);
        Assert.Equal(callbacks.Split(','), _client.Callbacks);
        Assert.Contains(error, _client.Log.Errors.Last());

        _server.Ignored = null;
        Cloud.StartConnection(FakeServer.AsBattleServer);
        _client.Pass(300);
        // The failed chain has left the connection open, so a new start is refused until
        // StopConnection is called.
        Assert.EndsWith("Allready connected to some server", _client.Log.Errors.Last());

        Cloud.StopConnection(DisconnectCode.ClientForceClose);
        Cloud.StartConnection(FakeServer.AsBattleServer);
        _client.Pass(300);
        Assert.True(Cloud.IsInRoom());
    }

    [Fact]
    public void A_server_elsewhere_has_five_seconds_for_each_step()
    {
        using var server = new ScriptedUdpServer();
        Cloud.StartConnection(CloudSettings.DirectlyGameServer(server.Address, FakeServer.CreatePassport("room"), null));
        // Stops at the start of the authorization, which this server leaves unanswered. The 4900
        // ms therefore fall inside the five seconds of that step alone, and 400 more exceed them.
        _client.RunUntil(ScenarioState.AuthrorizedOnBattleServer);
        _client.Pass(4900);
        Assert.DoesNotContain("failed", _client.Callbacks);

        _client.Pass(400);
        Assert.EndsWith("Authorization request timeouted", _client.Log.Errors.Last());
    }

    [Theory]
    [InlineData(typeof(HandShakeOperation), "passport,battle disconnected,failed")]
    [InlineData(typeof(AuthRequest), "passport,battle disconnected,failed")]
    [InlineData(typeof(JoinRoomRequest), "passport,battle authorized,battle disconnected,join failed ConnetionLost,failed")]
    public void A_disconnect_fails_the_waiting_step_once(Type ignored, string callbacks)
    {
        _server.Ignored = ignored;
        Cloud.StartConnection(FakeServer.AsBattleServer);
        // Long enough to reach the ignored step, and far from its limit of a minute, so the
        // failure can only come from the drop.
        _client.Pass(1000);
        _server.Drop();
        // Gives a second failure time to show up. The exact list of callbacks and the single error
        // would reveal it.
        _client.Pass(6000);

        Assert.Equal(callbacks.Split(','), _client.Callbacks);
        Assert.EndsWith("Communication with the server was gone", Assert.Single(_client.Log.Errors));
    }

    /// <summary>
    /// A refusal can stand in the error of the room or in that of the request. The second kind is
    /// reported as InternalError.
    /// </summary>
    [Theory]
    [InlineData(ErrorCode.RoomIsClosed, Network.GameServer.ErrorCode.NoError, ErrorCode.RoomIsClosed)]
    [InlineData(ErrorCode.None, Network.GameServer.ErrorCode.ServerError, ErrorCode.InternalError)] // the server's handler has thrown
    public void A_refusal_to_join_ends_the_wait_however_late_it_comes(ErrorCode error, byte requestError, ErrorCode reported)
    {
        _server.Ignored = typeof(JoinRoomRequest);
        Cloud.StartConnection(FakeServer.AsBattleServer);
        // Well past the five seconds that a server elsewhere would get, and still within the
        // minute.
        _client.Pass(10_000);
        Assert.DoesNotContain("failed", _client.Callbacks);

        var request = _server.Received.OfType<JoinRoomRequest>().Single();
        // The answer is built from the request that the client really sent and that the server
        // ignored.
        var response = (JoinRoomResponse)NetworkOperationFactory.CreateResponse(request)!;
        response.Error.Code = error;
        response.ErrorCode = requestError;
        _server.Send(response);
        Assert.Equal([$"join failed {reported}", "failed"], _client.Callbacks[^2..]);
    }

    [Fact]
    public void A_connection_that_drops_between_two_polls_does_not_capture_the_next_lobby_login()
    {
        using var server = new ScriptedUdpServer();
        Cloud.StartConnection(CloudSettings.DirectlyGameServer(server.Address, FakeServer.CreatePassport("room"), null));
        // The handler must be in place before the first change of status, which is the one it
        // reacts to.
        NetworkEngine.Instance.OnSetStatus += DropOnce;
        // The first chain has to end by itself before the lobby login starts. Anything it left
        // behind would then disturb that login.
        _client.RunUntil(ScenarioState.Idle);

        Cloud.StartConnection(FakeServer.AsLobby);
        _client.Pass(300);
        Assert.Equal("lobby authorized hero", _client.Callbacks[^1]);

        static void DropOnce(NetworkStatus status, int code)
        {
            // Unsubscribes at once, or the disconnect it causes and the later login would set it
            // off again.
            NetworkEngine.Instance.OnSetStatus -= DropOnce;
            // Disconnects one frame later and not inside the status event, so the chain finds the
            // connection gone at its next poll.
            _ = new TimingHandleNextFrame(() => NetworkEngine.Instance.Disconnect(DisconnectCode.Timeout));
        }
    }

    [Fact]
    public void A_chain_that_another_routine_stops_does_not_connect_afterwards()
    {
        // The stop has to come from another coroutine, which is started ahead of the chain. A
        // chain that carried on regardless would create a peer.
        TimingManager.Instance.StartCoroutine(Stop());
        Cloud.StartConnection(CloudSettings.DirectlyLobbyServer(new ConnectionConfig("127.0.0.1", FreePort.Udp(), "udp"), null, null, 0));
        _client.Pass(100);
        Assert.Null(NetworkEngine.Instance.Peer);

        IEnumerator Stop()
        {
            Cloud.StopConnection(DisconnectCode.ClientForceClose);
            yield break;
        }
    }

    [Fact]
    public void The_lobby_server_that_responds_fastest_is_chosen()
    {
        var latencies = new Queue<int>([90, 30, 60]);
        // The answer to a ping costs the next latency of the queue in time, so the client measures
        // 90, 30 and 60 ms.
        _server.OnPing = () => _client.Time.Advance(TimeSpan.FromMilliseconds(latencies.Dequeue()));
        // Going through the queue doesn't empty it. The latency serves as port only to tell the
        // servers apart.
        IConnectionConfig[] servers = [.. latencies.Select(latency => new ConnectionConfig("local", latency, ConnectionProtocol.Offline))];
        IArgument? chosen = null;
        var choice = new ChooseLobbyServer();
        choice.OnComplete += result => chosen = result;

        // One iteration means one ping for each server. A fourth ping would find the queue empty
        // and throw.
        var argument = new ChooseLobbyArgument(servers, Iterations: 1);
        TimingManager.Instance.StartCoroutine(choice.Start(argument, ScenarioState.ChooseLobbyServer));
        _client.Pass(500);

        Assert.Equal(new ConnectServerArgument(servers[1]), chosen);
    }

    [Fact]
    public void Lobby_servers_that_let_no_connection_through_are_reported_as_unreachable()
    {
        using var full = new ScriptedUdpServer { IsFull = true };
        // Starts from a different error, so the check at the end can't pass on a value that was
        // there before.
        Cloud.LastErrorType = ConnectionErrorType.NoInternet;
        var choice = new ChooseLobbyServer();
        var hasFailed = false;
        choice.OnFail += () => hasFailed = true;

        var argument = new ChooseLobbyArgument([full.Address, full.Address], Iterations: 1);
        TimingManager.Instance.StartCoroutine(choice.Start(argument, ScenarioState.ChooseLobbyServer));
        _client.RunUntil(() => hasFailed);

        Assert.Equal(ConnectionErrorType.ConnectionFailed, Cloud.LastErrorType);
    }

    [Fact]
    public void A_stopped_lobby_choice_reports_failure_once()
    {
        var results = new List<IConnectionConfig?>();
        Cloud.ChooseLobbyServer(null, null, 0, null, results.Add);
        // No frame has passed yet, so the stop itself must report the null.
        Cloud.StopConnection(DisconnectCode.ClientForceClose);
        Assert.Equal([null], results);

        // A later connection and its loss must not reach the old callback, or the list would hold
        // a second entry.
        Cloud.StartConnection(FakeServer.AsLobby);
        _client.Pass(300);
        _server.Drop();
        Assert.Equal([null], results);
    }

    [Fact]
    public void A_listener_that_throws_fails_the_chain_instead_of_hanging_it()
    {
        Cloud.Events.OnLobbyServerConnecting += () => throw new InvalidOperationException();
        Cloud.StartConnection(FakeServer.AsLobby);
        _client.Pass(100);
        // The failure must come within 100 ms, not after a time limit, and no other callback may
        // precede it.
        Assert.Equal(["failed"], _client.Callbacks);
    }

    [Fact]
    public void The_lobby_visit_ignores_an_invalid_passport_and_follows_the_latest_valid_one()
    {
        Cloud.StartConnection(FakeServer.AsLobby);
        _client.Pass(300);
        // An empty room name makes the passport invalid. The client must log that and stay in the
        // lobby.
        new RoomPassportReceivedEvent(FakeServer.CreatePassport(string.Empty)).Launch();
        _client.Pass(300);
        Assert.Equal(ScenarioState.LobbyServerVisiting, Cloud.CurrentState);
        Assert.Contains("Received passport is not valid", Assert.Single(_client.Log.Errors));

        // Both passports arrive before the next frame, one as a local event and one from the
        // server. Only the later may lead to a request to join.
        new RoomPassportReceivedEvent(FakeServer.CreatePassport("first")).Launch();
        _server.Send(new RoomJoinEvent { Passport = { Value = FakeServer.CreatePassport("second") } });
        _client.Pass(1000);
        Assert.Equal("second", _server.Received.OfType<JoinRoomRequest>().Single().Passport.RoomName.Value);
    }
}
