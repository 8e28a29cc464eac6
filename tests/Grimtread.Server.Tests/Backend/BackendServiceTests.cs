/*
 * Checks the backend's services against a real SQLite store in a temporary folder, mostly by
 * building a request, calling the service method directly and reading its response or the store
 * afterwards. xUnit creates the class anew for each test case, so each one starts with an empty
 * database, and its first user gets the id 1. The last test takes the longer way: it starts a
 * Redis-type server and a whole backend, and loads results through the bus as a game server would.
 * Time is either passed in as elapsed milliseconds or taken from the static clock, which a test
 * has to reset after replacing it.
 */
using Grimtread.Model.Battle;
using Grimtread.Model.Social;
using Grimtread.Server.Backend;
using Grimtread.Server.Backend.Database;
using Grimtread.Server.Backend.Documents;
using Grimtread.Server.Backend.Profiles;
using Grimtread.Server.Contracts;
using Grimtread.Server.Storage;
using Grimtread.Server.Tests.Battle;
using Microsoft.Extensions.Time.Testing;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Vek.Cloud.Rooms;
using Vek.Cloud.Server;
using Vek.Cloud.Service;
using Vek.Core.Json;
using Vek.Core.Registry;
using Vek.Core.Time;
using Vek.Network.Service;
using Vek.Testing;

namespace Grimtread.Server.Tests.Backend;

/// <summary>The backend's services, called as the service bus calls them.</summary>
public sealed class BackendServiceTests : IDisposable
{
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("grimtread-test-");
    private readonly BackendStore _store;

    public BackendServiceTests()
    {
        // Message types and service operations are registered before a test builds its first
        // request.
        ServerBootstrap.RegisterMessages();
        ServiceOperationFactory.Init(typeof(ProfileLoadRequest).Assembly);
        _store = new BackendStore(new SqliteEngine(Path.Combine(_folder.FullName, "backend.db")));
    }

    public void Dispose()
    {
        // The store goes first, because an open database file can keep its folder from being
        // deleted.
        _store.Dispose();
        _folder.Delete(recursive: true);
    }

    [Fact]
    public void Developer_rights_end_at_the_next_login_after_the_device_is_removed()
    {
        var save = LogIn("device", ["device"]);
        Assert.True((bool)save["access"]!["is_developer"]!);
        // The stored document still says is_developer = true, so the second login has to work the
        // flag out again from the device list instead of trusting what it loads.
        var stamp = new SaveStamp { Writer = "lobby", Revision = 1, IsFinal = true };
        Assert.True(_store.SaveProfile(1, "ann", save.ToString(), stamp, ""));

        Assert.False((bool)LogIn("device", [])["access"]!["is_developer"]!);
    }

    /// <summary>
    /// A positive id is a player and a negative one a bot. Of the 40 configurations with player 1
    /// as the sole human, the last 8 remain. The team battle (1, 2, -3) has two humans and the
    /// other solo battle belongs to player 2, so neither counts towards that limit.
    /// </summary>
    [Fact]
    public void Searching_for_solo_battles_again_and_again_replaces_the_earlier_configurations()
    {
        var documents = new DocumentService(_store, new GiftFile(Path.Combine(_folder.FullName, "gifts.json")));
        var team = Store(1, 2, -3);
        var solo = Enumerable.Range(0, 40).Select(_ => Store(1, -2)).ToList();
        var other = Store(2, -3);

        Assert.Equal(solo.TakeLast(8), solo.Where(token => _store.FindDocument(token) != null));
        Assert.All([team, other], token => Assert.NotNull(_store.FindDocument(token)));

        string Store(params int[] userIds)
        {
            var battle = new BattleConfiguration { BattleOpponents = [.. userIds.Select(id => new BattleOpponent { UserId = id })] };
            var text = JsonConvert.SerializeObject(battle, JsonSettings.AutoSettings);
            var request = new DocumentTemporarySetRequest { Data = { Value = text } };
            return ((DocumentTemporarySetResponse)documents.OnTemporarySet(request)).Token.Value;
        }
    }

    [Theory]
    [InlineData(false, 3)] // longer than any battle on a server, which a player can rejoin
    [InlineData(true, 7 * 24)] // a client delivers the result when it can
    public void A_battles_passport_and_configuration_are_kept_for_as_long_as_they_are_needed(bool isSolo, int hours)
    {
        var documents = new DocumentService(_store, new GiftFile(Path.Combine(_folder.FullName, "gifts.json")));
        var time = new FakeTimeProvider();
        // The clock is static and outlives the test, hence the reset in the finally block, which
        // also runs when an assertion fails.
        Clock.Replace(time);
        try
        {
            var configuration = new DocumentTemporarySetRequest { Data = { Value = "configuration" } };
            var token = ((DocumentTemporarySetResponse)documents.OnTemporarySet(configuration)).Token.Value;
            // The solo flag travels inside the serialized passport. Storing the passport under the
            // configuration's token is what sets how long both are kept: 3 hours or 168.
            var passport = new RoomPassport("127.0.0.1", 0, 1, "battle", token, isSolo, RoomCreationOptions.Default()).Serialize();
            documents.OnCumulativeSet(new DocumentCumulativeSetRequest { Token = { Value = token }, Data = { Value = passport } });

            time.Advance(TimeSpan.FromHours(hours) - TimeSpan.FromMilliseconds(1));
            documents.DeleteExpired();
            Assert.Equal(("configuration", passport), (_store.FindDocument(token), _store.FindPassport(token)));
            // DeleteExpired is not called again after this last millisecond, so the lookup itself
            // must treat the document as expired.
            time.Advance(TimeSpan.FromMilliseconds(1));
            Assert.Null(_store.FindDocument(token));
        }
        finally
        {
            Clock.Reset();
        }
    }

    [Fact]
    public void A_user_who_stores_one_result_after_the_other_cannot_fill_the_database()
    {
        var documents = new DocumentService(_store, new GiftFile(Path.Combine(_folder.FullName, "gifts.json")));
        // Count calls Store 120 times and counts the accepted ones. Each call has its own passport
        // hash, so the 20 refusals come from the limit of 100 per user and not from duplicates.
        Assert.Equal(100, Enumerable.Range(0, 120).Count(Store));

        bool Store(int battle)
        {
            var request = new DocumentCumulativeSetRequest { Token = { Value = "1" } };
            request.Data.Value = $$"""{"passport_hash": "{{battle}}"}""";
            return ((DocumentCumulativeSetResponse)documents.OnCumulativeSet(request)).Successfully.Value;
        }
    }

    [Fact]
    public void A_player_goes_offline_after_20_seconds_without_a_report_but_not_because_the_backend_stood_still()
    {
        BattleSetups.LoadShippedContent();
        var presence = new PresenceService(_store);
        var report = new SetUserStatusEvent();
        (report.UserStatus.UserId.Value, report.UserStatus.OnlineStatusCode.Value) = (1, (byte)OnlineStatus.LobbyOnline);
        presence.OnSetUserStatus(report);

        // One long gap stands for a backend that stood still, and must not count in full. The loop
        // variable follows the age as the test reckons it: 2 seconds for this call, then nine
        // steps of 2 up to 20, where the player is still online. The next step makes 22 and takes
        // the player offline.
        presence.AgeStatuses(elapsed: 60_000);
        for (var seconds = 4; seconds <= 20; seconds += 2)
            presence.AgeStatuses(elapsed: 2000);
        Assert.Equal(OnlineStatus.LobbyOnline, presence.GetStatus(1).OnlineStatus);

        presence.AgeStatuses(elapsed: 2000);
        Assert.Equal(OnlineStatus.LobbyOffline, presence.GetStatus(1).OnlineStatus);
    }

    [Fact]
    public async Task Results_that_have_to_wait_for_a_newer_release_hold_back_no_others()
    {
        const int User = 12;
        for (var battle = 0; battle < 70; battle++) // more than fit into two responses
        {
            // Battles 34 and 69 have a known mode, each behind 34 results of an unknown one. A
            // loader that stopped at the first response, or kept asking for the same waiting
            // results, would not reach them.
            var mode = battle % 35 == 34 ? "team_deathmatch" : "mode_of_next_year";
            _store.AddResult(User, $"{battle}", $$"""{"passport_hash": "{{battle}}", "game_mode": "{{mode}}"}""");
        }

        var port = FreePort.Tcp();
        using var server = new DataServer(port);
        // Disposal runs in reverse order of declaration, so the backend stops before the server it
        // is connected to.
        using var backend = ServerBootstrap.StartBackend(
            _store,
            new BackendSettings(),
            _folder.FullName,
            serverKey: "",
            channels => new BrokerConfig(channels, $"127.0.0.1:{port}", "", "") { Type = BrokerType.Redis });
        var bus = (BrokerEngine)StaticSingleton<IBroker, BrokerEngine>.Instance;
        // The connection is made in the background, so the test waits for it before it sends the
        // load request.
        Assert.True(SpinWait.SpinUntil(() => bus.IsConnected, SlowMachine.Timeout));
        var storage = new RemoteBattleResultStorageComponent();
        storage.Init(new InlineContext());
        var loaded = new TaskCompletionSource<List<BattleResult>>();
        storage.LoadResult(User, loaded.SetResult);

        var results = await loaded.Task.WaitAsync(SlowMachine.Timeout);
        Assert.Equal(["34", "69"], results.Select(result => result.PassportHash));
    }

    /// <summary>
    /// Builds a new service per login, which lets the list of developer devices change between two
    /// logins while the store stays the same. AutoCreate makes the user at the first login; the
    /// second finds it by its device.
    /// </summary>
    private JObject LogIn(string device, string[] developerDevices)
    {
        var profiles = new ProfileService(_store, new PresenceService(_store), developerDevices);
        var request = new ProfileLoadRequest { DeviceId = { Value = device }, AutoCreate = { Value = true } };
        return JObject.Parse(((ProfileLoadResponse)profiles.OnLoad(request)!).Save.Value);
    }

    /// <summary>
    /// Runs a callback at once on the calling thread, so the storage component needs no game loop
    /// to deliver its answer.
    /// </summary>
    private sealed class InlineContext() : BaseContext(null)
    {
        public override void Schedule<T>(Action<T> callback, T arg) => callback(arg);
    }
}
