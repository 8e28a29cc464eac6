using Dapper;
using EndToEnd.Tests.Players;
using EndToEnd.Tests.Servers;
using Grimtread.Model;
using Grimtread.Model.Accounts;
using Grimtread.Model.Battle;
using Grimtread.Model.Maps;
using Grimtread.Model.Messages;
using Microsoft.Data.Sqlite;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Vek.Core.Content;
using Vek.Core.Json;
using Vek.Network;
using Deployment = EndToEnd.Tests.Servers.Deployment;
using InventorySyncRequest = Vek.Cloud.Messages.InventorySyncRequest;
using InventorySyncResponse = Vek.Cloud.Messages.InventorySyncResponse;

namespace EndToEnd.Tests;

/// <summary>A player's progress is neither lost nor counted twice when servers die or the player moves between them.</summary>
[Collection(nameof(InProcessClients))]
public sealed class ProgressTests : IDisposable
{
    private static readonly int GoldForDefeat =
        (int)JToken.Parse(File.ReadAllText(ContentFiles.PathOf("Configs/0", "play.json"))).SelectToken("data.mode.gold_for_battle")!;

    /// <summary>The statements of a login: loading the profile, and saving it with the result. Null is the moment after that.</summary>
    private static readonly string?[] Steps = ["INSERT ON credentials", "UPDATE OF applied_at ON results", null];

    private readonly Deployment _servers = new();
    private readonly Crowd _crowd;
    private readonly SqliteConnection _database;
    private int _results;

    public ProgressTests()
    {
        _crowd = new Crowd(_servers.ClientGate);
        _database = new SqliteConnection($"Data Source={Path.Combine(_servers.Home, "backend.db")};Pooling=false");
        _database.Open();
    }

    public void Dispose()
    {
        _database.Dispose();
        _crowd.Dispose();
        _servers.Dispose();
    }

    [Theory]
    [InlineData("lobby")]
    [InlineData("backend")]
    public void A_result_counts_once_at_whichever_step_a_server_is_killed(string victim)
    {
        var lobby = _servers.StartLobby(out var port);
        var player = _crowd.Add("ann");
        player.EnterLobby(port);
        var startingGold = player.Gold;

        // A trigger holds the backend inside the step for a moment.
        _database.Execute(
            "CREATE VIEW slow AS WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n LIMIT 6e6) SELECT max(i) FROM n");
        foreach (var step in Steps)
        {
            Reconnect(player, port);
            StoreResult(player);
            if (step != null)
                _database.Execute($"CREATE TRIGGER stall BEFORE {step} BEGIN SELECT * FROM slow; END");

            player.BeginLogIn();
            _crowd.WaitUntil(step != null ? IsBackendStalled : IsResultApplied, "the backend reaches " + (step ?? "the end of the save"));

            (victim == "lobby" ? lobby : _servers.Backend).Kill();
            _database.Execute("DROP TRIGGER IF EXISTS stall");
            if (victim == "lobby")
                lobby = _servers.StartLobby(out port);
            else
                _servers.StartBackend();

            player.EnterLobby(port);
            Assert.Equal((_results, startingGold + _results * GoldForDefeat), (player.Battles, player.Gold));
        }
    }

    [Fact]
    public void A_solo_result_that_the_client_has_kept_counts_once_for_the_player_who_was_given_the_battle()
    {
        _servers.StartBattleServer(out _);
        var lobby = _servers.StartLobby(out var port);
        lobby.WaitFor("switched to remote");
        var (ann, bob) = (_crowd.Add("ann"), _crowd.Add("bob"));
        ann.EnterLobby(port);
        bob.EnterLobby(port);
        ann.FindBattle(GameMode.BattleIO, MapConfig.Identifier.BattleIO01);
        var (passport, _) = ann.WaitForBattle();
        Assert.InRange(_database.ExecuteScalar<int>("SELECT length(document) FROM documents"), 1, 2000); // the check needs no vehicles
        Assert.False(TrySend(ann, wave: 20)); // long before anyone could have got that far
        ann.Pause(seconds: 4);
        ann.EnterLobby(port);

        Assert.False(TrySend(bob, wave: 1));
        Assert.True(TrySend(ann, wave: 1) && TrySend(ann, wave: 1));
        _crowd.WaitUntil(() => ann.Battles == 1, "the battle counts while the player is in the lobby");
        ann.EnterLobby(port);
        Assert.Equal((1, 0), (ann.Battles, bob.Battles));

        bool TrySend(Player player, int wave)
        {
            var request = new SaveKeptResultRequest { RoomPassportToken = { Value = passport.Token } };
            request.BattleResult.Value = new BattleResult
            {
                PassportHash = passport.Hash,
                Opponents = [new BattleOpponent { UserId = player.UserId }],
                OpponentsResult = [new OpponentResult { UserId = player.UserId, Place = wave }],
            };
            return player.Ask<SaveKeptResultResponse>(request).IsSuccessful.Value;
        }
    }

    [Fact]
    public void A_private_gift_counts_once_when_its_save_or_its_removal_fails()
    {
        var lobby = _servers.StartLobby(out var port);
        var player = _crowd.Add("ann");
        player.EnterLobby(port);
        var goldWithGift = player.Gold + 200;
        File.WriteAllText(Path.Combine(_servers.Home, "gifts.json"), $$"""
            [{ "token": "mine", "user_id": {{player.UserId}},
               "gift": { "Box": { "items": [{ "$type": "soft_currency_box_item", "amount": 200 }] } } }]
            """);

        // The lobby server dies before the grant is saved.
        _database.Execute("CREATE TRIGGER refuse BEFORE UPDATE ON profiles BEGIN SELECT RAISE(ABORT, 'refused'); END");
        Claim();
        lobby.Kill();
        _database.Execute("DROP TRIGGER refuse");
        _servers.StartLobby(out port);

        // The grant is saved, but the backend goes on offering the gift.
        _database.Execute("CREATE TRIGGER refuse BEFORE INSERT ON claimed_gifts BEGIN SELECT RAISE(ABORT, 'refused'); END");
        for (var login = 0; login < 2; login++)
        {
            player.EnterLobby(port);
            Claim();
            Assert.Equal(goldWithGift, player.Gold);
        }

        void Claim() => player.Ask<RemoteGiftResponse>(new RemoteGiftRequest { PrivateGiftToken = { Value = "mine" } });
    }

    [Fact]
    public void A_player_who_logs_in_on_two_lobby_servers_by_turns_loses_nothing()
    {
        int[] ports = [0, 0];
        _servers.StartLobby(out ports[0]);
        _servers.StartLobby(out ports[1]);
        Player[] devices = [_crowd.Add("ann"), _crowd.Add("ann")];
        devices[0].EnterLobby(ports[0]);

        for (var turn = 1; turn <= 4; turn++) // the results of more would have to wait
        {
            // The new name is saved at the latest when the player leaves, which here is when the other lobby server takes over.
            var (old, fresh) = (devices[(turn + 1) % 2], devices[turn % 2]);
            old.Ask<ChangePlayersPropertiesResponse>(new ChangePlayersPropertiesRequest { Name = { Value = "turn " + turn } });
            StoreResult(old);
            fresh.EnterLobby(ports[turn % 2]);

            _crowd.WaitUntil(() => old.DisconnectCode == DisconnectCode.DuplicateUser, "the older connection ends");
            Assert.Equal(turn, fresh.Battles);
            var info = fresh.Ask<PlayerInfoResponse>(new PlayerInfoRequest { UserId = { Value = fresh.UserId } });
            Assert.Equal("turn " + turn, info.Name.Value);
        }
    }

    [Fact]
    public void A_new_name_and_a_tutorial_step_are_saved_while_the_player_stays()
    {
        _servers.StartLobby(out var port);
        var player = _crowd.Add("ann");
        player.EnterLobby(port);

        player.Ask<ChangePlayersPropertiesResponse>(new ChangePlayersPropertiesRequest { Name = { Value = "Ann" } });
        _crowd.WaitUntil(() => _database.ExecuteScalar<string>("SELECT name FROM profiles") == "Ann", "the name is saved");

        var step = new InventorySyncRequest();
        step.Items.Add(new() { Value = InventoryCode.Tutorial.CurrentStage }, new(false) { Value = (byte)2 });
        player.Ask<InventorySyncResponse>(step);
        _crowd.WaitUntil(
            () => _database.ExecuteScalar<string>("SELECT document FROM profiles")!.Contains("\"current_stage\":2"), "the step is saved");
    }

    [Fact]
    public void A_failing_database_a_damaged_profile_and_a_second_backend_are_reported_and_cost_nothing_that_was_saved()
    {
        var lobby = _servers.StartLobby(out var port);
        var player = _crowd.Add("ann");
        player.EnterLobby(port);
        StoreResult(player);

        // Saves fail as they do on a full disk.
        Reconnect(player, port);
        _database.Execute("CREATE TRIGGER refuse BEFORE UPDATE ON profiles BEGIN SELECT RAISE(ABORT, 'database or disk is full'); END");
        bool? isAuthorized = null;
        player.BeginLogIn(answer => isAuthorized = answer.IsAuthorized.Value);
        _crowd.WaitUntil(() => isAuthorized != null, "the login is answered");
        Assert.False(isAuthorized);
        _servers.Backend.WaitFor("database :: SaveProfile failed");
        _database.Execute("DROP TRIGGER refuse");
        player.LogIn(); // on the same connection
        Assert.Equal(1, player.Battles);

        Reconnect(player, port);
        var intact = _database.ExecuteScalar<string>("SELECT document FROM profiles")!;
        var damaged = intact.Replace("\"currency\":{", "\"currency\":[");
        _database.Execute("UPDATE profiles SET document = @damaged", new { damaged });
        player.EnterLobby(port);
        lobby.WaitFor("SAVE WILL BE RESET");
        Assert.Equal(0, player.Battles);
        Assert.Contains(damaged, _database.Query<string>("SELECT document FROM profile_versions"));

        var otherPorts = Path.Combine(_servers.Home, "second.json");
        File.WriteAllText(otherPorts, $$"""{ {{Deployment.EmbeddedBus()}}, "master_server": { "port": 0 } }""");
        using var second = new ServerProcess(
            _servers.Home, new Dictionary<string, string>(), "--server_type=backend", "--settings=" + otherPorts);
        Assert.Equal(1, second.End());
        Assert.Contains("Another backend is using the database", second.Output);
    }

    [Fact]
    public void A_search_during_which_the_database_fails_for_a_moment_still_ends_in_a_battle()
    {
        var lobby = _servers.StartLobby(out var port);
        _servers.StartBattleServer(out _);
        lobby.WaitFor("Game server context started"); // it knows the battle server
        var player = _crowd.Add("ann");
        player.EnterLobby(port);

        _database.Execute("CREATE TRIGGER refuse BEFORE INSERT ON documents BEGIN SELECT RAISE(ABORT, 'database or disk is full'); END");
        player.FindBattle(GameMode.BattleIO, MapConfig.Identifier.BattleIO01);
        _servers.Backend.WaitFor("database :: AddDocument failed");
        _database.Execute("DROP TRIGGER refuse");

        player.WaitForBattle();
        Assert.DoesNotContain("the group is dropped", _servers.Backend.Output + lobby.Output); // a client doesn't wait for a second one
    }

    /// <summary>Leaves the lobby, waits for the last save, and connects again without logging in.</summary>
    private void Reconnect(Player player, int port)
    {
        player.Connect(port);
        _crowd.WaitUntil(() => _database.ExecuteScalar<string>("SELECT lobby_channel FROM profiles") == "", "the last save");
    }

    /// <summary>Stores a lost team deathmatch, as a battle server would.</summary>
    private void StoreResult(Player player)
    {
        var result = new BattleResult
        {
            PassportHash = "battle" + ++_results,
            GameMode = GameMode.TeamDeathmatch,
            Opponents = [new BattleOpponent { UserId = player.UserId }],
            OpponentsResult = [new OpponentResult { UserId = player.UserId }],
        };
        var text = JsonConvert.SerializeObject(result, JsonSettings.AutoSettings);
        _database.Execute(
            "INSERT INTO results (user_id, result_key, ordinal, document) VALUES (@UserId, @PassportHash, @ordinal, @text)",
            new { player.UserId, result.PassportHash, ordinal = _results, text });
    }

    private bool IsResultApplied() => _database.ExecuteScalar<int>("SELECT COUNT(*) FROM results WHERE applied_at IS NULL") == 0;

    /// <summary>True when the backend has held the write lock for longer than any ordinary transaction does.</summary>
    private bool IsBackendStalled()
    {
        SQLitePCL.raw.sqlite3_busy_timeout(_database.Handle, 150);
        return SQLitePCL.raw.sqlite3_exec(_database.Handle, "BEGIN IMMEDIATE; ROLLBACK") == SQLitePCL.raw.SQLITE_BUSY;
    }
}
