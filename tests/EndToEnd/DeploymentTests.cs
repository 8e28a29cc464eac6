using EndToEnd.Tests.Players;
using EndToEnd.Tests.Servers;
using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Maps;
using Grimtread.Model.Messages;
using Grimtread.Model.Social;
using Vek.Cloud.Rooms;
using Vek.Network;
using Vek.Testing;
using Deployment = EndToEnd.Tests.Servers.Deployment;
using ErrorCode = Vek.Cloud.ErrorCode;

namespace EndToEnd.Tests;

/// <summary>Runs backend, lobby and battle servers as separate processes, with scripted players moving between them.</summary>
[Collection(nameof(InProcessClients))]
public sealed class DeploymentTests
{
    private const MapConfig.Identifier TeamMap = MapConfig.Identifier.TeamDeathMatch01;

    // A party's leader and two strangers ask for a mode that is locked for new players.
    private static readonly string Developers = Deployment.Developers("ann", "dan", "eve");

    [Fact]
    public void Players_play_on_servers_that_share_the_embedded_bus()
    {
        using var servers = new Deployment($$"""{{Deployment.EmbeddedBus()}}, "backend": { {{Developers}} }""");
        Play(servers);
    }

    [Fact]
    public void Players_play_on_servers_that_share_RabbitMQ_Redis_and_PostgreSQL()
    {
        using var names = ServerProgram.ErlangNames();
        using var postgres = ServerProgram.Postgres();
        using var rabbitMq = ServerProgram.RabbitMq(names);
        using var redis = ServerProgram.Redis();
        using var servers = new Deployment($$"""
            "rabbit_mq": { "host": "127.0.0.1", "port": {{rabbitMq.Port}}, "user": "guest", "password": "guest" },
            "redis": { "host": "127.0.0.1", "port": {{redis.Port}}, "password": "" },
            "backend": { "postgres": "Host=127.0.0.1;Port={{postgres.Port}};Username=test;Database=postgres", {{Developers}} }
            """);
        var lobby = Play(servers);
        Assert.Contains("max connections = 256", lobby.Output); // as config.json says, not the 1024 of a server without it
        var log = string.Concat(Directory.GetFiles(Path.Combine(servers.Home, "logs"), "lobby_*").Select(File.ReadAllText));
        Assert.Contains("broker :: connected to 127.0.0.1:" + rabbitMq.Port, log);
        Assert.Contains("cache :: connected to 127.0.0.1:" + redis.Port, log);
        Assert.Contains("database :: opened postgres", servers.Backend.Output);
    }

    [Fact]
    public void A_solo_battle_found_while_the_backend_hangs_counts()
    {
        using var names = ServerProgram.ErlangNames();
        using var rabbitMq = ServerProgram.RabbitMq(names); // delivers messages to a hanging process, which handles them late
        using var redis = ServerProgram.Redis();
        using var servers = new Deployment($$"""
            "rabbit_mq": { "host": "127.0.0.1", "port": {{rabbitMq.Port}}, "user": "guest", "password": "guest" },
            "redis": { "host": "127.0.0.1", "port": {{redis.Port}}, "password": "" }
            """);
        using var crowd = new Crowd(servers.ClientGate);
        var lobby = servers.StartLobby(out var port);
        servers.StartBattleServer(out _);
        lobby.WaitFor("Game server context started"); // it learns of battle servers from the backend
        lobby.WaitFor("switched to remote");
        var player = crowd.Add("ann");
        player.EnterLobby(port);

        servers.Backend.Signal("STOP");
        player.FindBattle(GameMode.BattleIO, MapConfig.Identifier.BattleIO01);
        lobby.WaitFor("sent join local matching request");
        servers.Backend.Signal("CONT");

        var (passport, configuration) = player.WaitForBattle();
        player.Pause(seconds: 4); // no battle is over sooner
        Assert.True(player.TrySaveResult(passport, CreateResult(player, passport, configuration)));
        player.EnterLobby(port);
        Assert.Equal(1, player.Battles);
    }

    /// <summary>Plays the whole scenario, shuts the servers down and returns a lobby server's process.</summary>
    private static ServerProcess Play(Deployment servers)
    {
        using var crowd = new Crowd(servers.ClientGate);
        var firstLobby = servers.StartLobby(out var firstPort);
        var secondLobby = servers.StartLobby(out var secondPort);
        var battleServer = servers.StartBattleServer(out _);
        servers.Backend.WaitFor("valid count = 2");
        firstLobby.WaitFor("switched to remote");
        secondLobby.WaitFor("switched to remote");

        var players = new[] { "ann", "bob", "cat", "dan", "eve", "fay" }.Select(crowd.Add).ToArray();
        for (var i = 0; i < players.Length; i++)
            players[i].EnterLobby(i % 2 == 0 ? firstPort : secondPort);
        var (party, strangers, loner) = (players[..3], players[3..5], players[5]);

        // The party opens a group, and two strangers on two lobby servers join it.
        QueueAsParty(party);
        party[0].WaitFor<MatchMakingPendingEvent>();
        servers.Backend.WaitFor("creating for party, size = 3");
        Array.ForEach(strangers, player => player.FindBattle(GameMode.TeamDeathmatch, TeamMap));
        PlayAlone(loner, crowd.Add("trudy").Impersonate(loner), secondPort);

        var battles = players[..5].Select(player => player.WaitForBattle()).ToList();
        var (passport, configuration) = battles[0];
        Assert.All(battles, battle => Assert.Equal(passport.Hash, battle.Passport.Hash));
        Assert.False(passport.IsOfflineMode);
        Assert.Equal(5, configuration.BattleOpponents!.Count(opponent => !opponent.IsBot));
        Assert.All(party, member => Assert.Equal(1, configuration.BattleOpponents!.Single(o => o.UserId == member.UserId).TeamIndex));
        Assert.NotEqual(ErrorCode.None, loner.TryJoinBattle(passport));
        Assert.NotEqual(ErrorCode.None, crowd.Add("mallory").Impersonate(party[0]).TryJoinBattle(passport));
        Array.ForEach(players[..5], player => player.JoinBattle(passport));

        // One lobby server dies. The battle goes on, and a player who drops out finds the way back through the other one.
        firstLobby.Kill();
        var login = party[0].EnterLobby(secondPort);
        Assert.Equal(passport.Hash, login.RejoinRoomPassport.Value.Hash);
        party[0].JoinBattle(login.RejoinRoomPassport.Value);

        Assert.Equal(0, secondLobby.End("TERM"));
        Assert.Equal(0, battleServer.End("INT"));
        crowd.WaitUntil(() => players.All(player => player.DisconnectCode == DisconnectCode.ContextTerminate), "all are disconnected");
        Assert.Equal(0, servers.Backend.End("TERM"));

        var lines = new[] { secondLobby, battleServer, servers.Backend }.SelectMany(server => server.Output.Split('\n'));
        Assert.DoesNotContain(lines, ProgramProcess.IsError);
        return secondLobby;
    }

    /// <summary>A new player gets the starting gold and vehicle and plays a solo wave battle, whose result counts once.</summary>
    private static void PlayAlone(Player player, Player impostor, int lobbyPort)
    {
        Assert.Equal((400, 1), (player.Gold, player.Vehicles.Count));
        player.FindBattle(GameMode.BattleIO, MapConfig.Identifier.BattleIO01);
        var (passport, configuration) = player.WaitForBattle();
        Assert.True(passport.IsOfflineMode);

        var result = CreateResult(player, passport, configuration);
        Assert.False(impostor.TrySaveResult(passport, result));
        player.Pause(seconds: 4); // no battle is over sooner
        Assert.True(player.TrySaveResult(passport, result));

        player.EnterLobby(lobbyPort);
        var (gold, trophies) = (player.Gold, player.Trophies);
        Assert.Equal(1, player.Battles);
        Assert.True(trophies > 0);
        player.EnterLobby(lobbyPort);
        Assert.Equal((1, gold, trophies, 1), (player.Battles, player.Gold, player.Trophies, player.Vehicles.Count));
    }

    private static BattleResult CreateResult(Player player, RoomPassport passport, BattleConfiguration configuration) => new()
    {
        PassportHash = passport.Hash,
        GameMode = GameMode.BattleIO,
        MapIdentifier = configuration.MapIdentifier,
        Opponents = configuration.BattleOpponents,
        OpponentsResult = [new OpponentResult { UserId = player.UserId, Place = 1 }],
    };

    private static void QueueAsParty(Player[] members)
    {
        var leader = members[0];
        var partyId = leader.Ask<CreatePartyResponse>(new CreatePartyRequest()).Party.PartyId.Value;
        foreach (var member in members[1..])
        {
            leader.Send(new InvitePartyRequest { TargetUserId = { Value = member.UserId }, PartyId = { Value = partyId } });
            member.WaitFor<InvitePartyEvent>();
            var join = new JoinPartyRequest { UserId = { Value = member.UserId }, PartyId = { Value = partyId } };
            Assert.True(member.Ask<JoinPartyResponse>(join).Party.IsInitialized);
        }

        leader.Send(new PartyMessageRequest
        {
            PartyId = { Value = partyId },
            PartyMessage = new PartyMessage(leader.UserId, PartyMessage.MessageType.UserText) { UserText = "go" },
        });
        Assert.All(members, member => Assert.Equal("go", member.WaitFor<PartyMessageEvent>().PartyMessage!.UserText));

        var records = Array.ConvertAll(members, member =>
        {
            var request = new GetBattleOpponentRequest { PartyRole = { Value = 0 }, PartyToken = { Value = partyId } };
            return member.Ask<GetBattleOpponentResponse>(member.Choose(request, GameMode.TeamDeathmatch, TeamMap)).Opponent.Value;
        });
        foreach (var member in members.Reverse())
        {
            var find = new FindPartyGroupRequest();
            find.Opponents.SetValues(records);
            member.Ask<FindPartyGroupResponse>(find);
        }
    }
}
