/*
 * Runs the cloud client against master, lobby and battle servers that are started in this process
 * on free local ports. The constructor points client and servers at the same master address, but
 * starts nothing, so that a test can decide which servers exist and when. Tests then advance the
 * client until it reaches a state or a condition holds, and compare the recorded callbacks, whose
 * order is part of what is checked. Much of the configuration is static, so it is reset after each
 * test.
 */
using Vek.Cloud;
using Vek.Cloud.Client;
using Vek.Cloud.Client.GameServer;
using Vek.Cloud.Client.LobbyServer;
using Vek.Cloud.Client.Players;
using Vek.Cloud.Master;
using Vek.Cloud.Rooms;
using Vek.Cloud.Server;
using Vek.Cloud.Server.Network;
using Vek.Core.Collections;
using Vek.Core.Scenarios;
using Vek.Core.Settings;
using Vek.Network;
using Vek.Simulation.Servers;
using Vek.Simulation.Tests.Rooms;
using Vek.Testing;
using LobbyInitializer = Vek.Cloud.Lobby.Initializer;

namespace Vek.Simulation.Tests.Client;

/// <summary>The cloud client against real master, lobby and battle servers.</summary>
public sealed class CloudClientTests : IDisposable
{
    private readonly CloudClientLoop _client = new();
    private readonly int _masterPort = FreePort.Tcp();
    private readonly int _lobbyPort = FreePort.Udp();
    /// <summary>
    /// The servers are null until a test starts them, and again after a test has stopped one
    /// itself, so that Dispose doesn't stop it twice.
    /// </summary>
    private MasterServer? _master;
    private Instance? _lobby;
    private BattleServer? _battle;

    public CloudClientTests()
    {
        var master = $"http://127.0.0.1:{_masterPort}/development/master";
        // The client uses its own path below the master's address, while the servers are pointed
        // at the address itself. Both contain the port that StartMaster opens later.
        CloudConfig.MasterServer.Gate = master + "/client";
        ServerConfig.MasterServer.Gate.PointTo(master);
        ServerConfig.Engine.Lobby.UdpPort = _lobbyPort;
    }

    private ICloud Cloud => _client.Cloud;

    public void Dispose()
    {
        // The client goes first, while its servers still exist; the static settings are restored
        // last, when nothing uses them any more.
        _client.Dispose();
        OfflineBattleServer.Stop();
        _lobby?.Stop();
        _battle?.Dispose();
        _master?.Dispose();
        ServerConfig.Reset();
        NetworkPool.IsEnabled = false;
    }

    [Fact]
    public void A_client_that_starts_before_its_servers_reaches_a_battle_and_notices_when_that_server_goes_away()
    {
        // As the game does it: the second chain starts inside the last step of the first.
        Cloud.ChooseLobbyServer("app", "test", 1, ConnectionUserData.Default, server =>
            Cloud.StartConnection(CloudSettings.DirectlyLobbyServer(server, "app", "test", 1)));
        // Waits until a request has failed for want of a master. The servers start only then, so
        // reaching the lobby proves that the client tries again.
        _client.RunUntil(() => _client.Log.Lines.Any(line => line.Contains("Web client exception")));
        StartMaster();
        StartLobby();
        _battle = new BattleServer();
        _client.RunUntil(ScenarioState.LobbyServerVisiting);
        Assert.Equal(["listed 1", "stopped", "chosen", "lobby authorized hero"], _client.Callbacks);
        _client.Callbacks.Clear();

        var lobbyHero = Cloud.GetHeroPlayer();
        var passport = _battle.CreatePassport("arena");
        _client.Frame(1);
        // Launching the passport event is what sends the client from the lobby to the battle
        // server. It leaves the lobby on the way, so the hero object from there goes offline and
        // the room has a new one.
        new RoomPassportReceivedEvent(passport).Launch();
        _client.RunUntil(ScenarioState.GameServerVisiting);
        _client.RunUntil(Cloud.IsHeroMaster);
        Assert.False(lobbyHero.Online || Cloud.IsOnLobbyServer());

        var room = Cloud.GetCurrentRoom()!;
        Assert.Equal(passport.Hash, room.Hash);
        // The second player is in the room only within this block. Leaving it disconnects the
        // player, and the client is then expected to count one player again.
        using (_battle.Join(7, passport))
        {
            _client.RunUntil(() => room.Players.Count == 2);
            Assert.Equal([(CloudClientLoop.UserId, true), (7, false)], room.Players.Select(player => (player.UserId, player.IsMe)));
            Assert.Same(Cloud.GetHeroPlayer(), room.Players[0]);

            IDataTable? changes = null;
            Cloud.Events.OnRoomPropertiesChanged += table => changes = table;
            Assert.True(room.ChangeProperties(new DataTable { ["round"] = 2 }));
            _client.RunUntil(() => changes != null);
            // The event delivers the changed entries and not the whole set of room properties.
            Assert.Equal(new DataTable { ["round"] = 2 }, changes);
        }

        _client.RunUntil(() => room.Players.Count == 1);
        _battle.Dispose();
        _battle = null;
        _client.RunUntil(ScenarioState.Idle);
        Assert.Equal(
            ["passport", "lobby disconnected 32", "battle authorized", "room joined", "room left", "battle disconnected", "failed"],
            _client.Callbacks);
        // Losing the connection clears the player number that the server gave out, but the hero
        // keeps the user id.
        Assert.Equal((0, CloudClientLoop.UserId), (Cloud.PlayerIdentifier, Hero.Instance.UserId));
    }

    [Fact]
    public void A_dead_lobby_server_is_passed_over_and_a_lobby_that_goes_away_ends_the_group_and_the_chain()
    {
        using var full = new ScriptedUdpServer { IsFull = true };
        // The server that is set up as full is added first, so the client can only reach the lobby
        // by going on to the second address.
        LobbyServerManager.Instance.AddCustomLobbyServer(full.Address);
        LobbyServerManager.Instance.AddCustomLobbyServer(new ConnectionConfig("127.0.0.1", _lobbyPort, ConnectionProtocol.Udp));
        ServerConfig.LocalMode.DisableLobbyReport = true;
        StartMaster();
        StartLobby();

        Assert.True(Cloud.StartConnection(null));
        _client.RunUntil(ScenarioState.LobbyServerVisiting);
        Assert.True(Cloud.CreateOrJoinGroup("squad"));
        _client.RunUntil(Cloud.IsInGroup);

        _lobby!.Stop();
        _lobby = null;
        _client.RunUntil(ScenarioState.Idle);
        // The group has to be left before the disconnect is reported, and the failure of the chain
        // comes last. Any disconnect code is accepted.
        Assert.Matches(
            @"^listed 2,chosen,lobby authorized hero,group joined,group left,lobby disconnected \d+,failed$",
            string.Join(',', _client.Callbacks));
    }

    [Theory]
    [InlineData(false, ConnectionErrorType.MasterFailed, "result == false")]
    [InlineData(true, ConnectionErrorType.MasterNoServers, "lobby server array size == 0")]
    public void Without_a_lobby_server_the_choice_fails_after_five_seconds(bool hasMaster, ConnectionErrorType expected, string reason)
    {
        if (hasMaster)
            StartMaster();

        var results = new List<IConnectionConfig?>();
        Cloud.ChooseLobbyServer(null, null, 1, null, results.Add);
        // Waits for the first answer or failure, so that the time measured from here begins after
        // the client has already learnt that there is no lobby.
        _client.RunUntil(() => _client.Log.Lines.Any(line => line.Contains(hasMaster ? "web :: response" : "Web client exception")));
        var start = Cloud.Timestamp;
        _client.RunUntil(() => Cloud.Timestamp > start + 300);
        Assert.Empty(results);

        // Nothing was reported 300 ms after the first failure. Another 5200 ms exceed the five
        // seconds, and the callback must then have been called exactly once, with null.
        _client.Pass(5200);
        Assert.Equal([null], results);
        Assert.Equal(expected, Cloud.LastErrorType);
        Assert.Contains(reason, Assert.Single(_client.Log.Errors));
    }

    [Fact]
    public void An_offline_passport_leads_into_the_server_of_this_process_again_and_again()
    {
        NetworkPool.IsEnabled = true; // as in the game
        // The second round shows that the client and the offline server can both be stopped and
        // started again in one process. The token differs between the rounds.
        for (var battle = 0; battle < 2; battle++)
        {
            _client.Callbacks.Clear();
            OfflineBattleServer.Start(new PlainGame());
            var passport = new RoomPassport("local", 0, 1, "solo", "token " + battle, isOfflineMode: true, new RoomCreationOptions());
            var server = new ConnectionConfig(passport.Host, passport.PortUdp, ConnectionProtocol.Offline);

            Assert.True(Cloud.StartConnection(CloudSettings.DirectlyGameServer(server, passport, "app")));
            _client.Pass(12_000); // longer than the server lets a silent client stay
            Assert.Equal(ScenarioState.GameServerVisiting, Cloud.CurrentState);
            Assert.True(Cloud.IsHeroMaster());

            // The client leaves before its server stops, so the callbacks end in "stopped", as for
            // a chain ended on request, and not in "failed". The 100 ms give the remaining
            // callbacks time to arrive.
            Cloud.StopConnection(DisconnectCode.ClientForceClose);
            OfflineBattleServer.Stop();
            _client.Pass(100);
            Assert.Equal(
                ["passport", "battle authorized", "room joined", "room left", "battle disconnected", "stopped"], _client.Callbacks);
        }

        Assert.Empty(_client.Log.Errors);
    }

    private void StartMaster() => _master = new MasterServer(new MasterServerSettings { Port = _masterPort });

    /// <summary>
    /// The "test" and 1 match the values that the clients above pass when they choose a lobby
    /// server.
    /// </summary>
    private void StartLobby() =>
        _lobby = new Instance(new NetworkEngine.Config(_lobbyPort, 0, 100, 0, 1), new LobbyInitializer(null, "test", 1));
}
