/*
 * Checks how the lobby reads stored battle results and pays them out over time. The reading tests
 * serialize a participant or a result and parse the text again, in one case after renaming a
 * value. The payment tests put a ResultStorage into a SteppedContext, log in a profile whose peer
 * belongs to that context, and call ApplyNewResults. Callbacks delayed through the context run
 * only when RunDue is called after the clock has moved on. Profiles are abandoned and a replaced
 * clock is reset, so that they don't affect later tests.
 */
using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Vehicles;
using Grimtread.Server.Lobby.Battles;
using Grimtread.Server.Players;
using Grimtread.Server.Players.Social;
using Grimtread.Server.Storage;
using Microsoft.Extensions.Time.Testing;
using Newtonsoft.Json;
using Vek.Cloud.Server;
using Vek.Core.Json;
using Vek.Core.Time;
using Vek.Testing;
using Level = Grimtread.Model.Bots.BotConfig.BotDifficulty.Level;

namespace Grimtread.Server.Tests.Lobby;

public sealed class StoredResultTests
{
    [Fact]
    public void The_lobby_reads_the_participant_fields_under_the_keys_that_this_release_and_earlier_ones_write()
    {
        var written = new BattleOpponent
        {
            UserId = 12, VehicleIdentifier = VehicleConfig.Identifier.TankHeavy02, BotDifficulty = Level.IO, TeamMode = TeamMode.Triple,
        };
        var settings = ResultOpponentConverter.CreateSettings(userId: 12);
        foreach (var writer in new[] { JsonSettings.AutoSettings, settings })
        {
            var text = JsonConvert.SerializeObject(written, writer);
            // The comparison goes through ToString, so a field that it leaves out isn't checked
            // here.
            Assert.Equal(written.ToString(), JsonConvert.DeserializeObject<BattleOpponent>(text, settings)!.ToString());
        }
    }

    [Theory]
    [InlineData("vehicle_tank_heavy_01", "vehicle_of_next_year", false)]
    [InlineData("team_deathmatch", "mode_of_next_year", false)]
    [InlineData("vehicle_tank_heavy_02", "vehicle_of_next_year", true)] // another player's
    public void A_result_waits_for_the_release_that_knows_its_mode_and_the_players_own_vehicle(string known, string newer, bool isRead)
    {
        var battle = Win("battle");
        battle.Opponents!.Add(new BattleOpponent { UserId = 2, VehicleIdentifier = VehicleConfig.Identifier.TankHeavy02 });
        var text = JsonConvert.SerializeObject(battle, JsonSettings.AutoSettings);
        // If the text lacked the known name, Replace would change nothing and the test would prove
        // nothing.
        Assert.Contains(known, text);

        var result = RemoteBattleResultStorageComponent.Parse(text.Replace(known, newer), TestProfiles.UserId);
        // Null is expected when the whole result is held back. In the third row only the other
        // player's vehicle is unknown, which must not stop the reading.
        Assert.Equal(isRead ? VehicleConfig.Identifier.TankHeavy01 : null, result?.Opponents![0].VehicleIdentifier);
    }

    [Fact]
    public void Results_that_come_too_soon_are_all_paid_in_turn_and_cost_the_backend_one_load_each()
    {
        using var log = new LogCapture();
        var time = new FakeTimeProvider(DateTimeOffset.UnixEpoch.AddYears(55));
        Clock.Replace(time);
        try
        {
            var lobby = new SteppedContext();
            // Created after the clock is replaced, because Win stamps the current time; the five
            // battles end at the same instant.
            var storage = new ResultStorage([Win("1"), Win("2"), Win("3"), Defeat("4"), Win("5")]);
            var processing = CreateProcessing(lobby, storage);
            var profile = EnterLobby(lobby);
            processing.ApplyNewResults(profile.Actor.Peer!);
            processing.ApplyNewResults(profile.Actor.Peer!); // another request of the player
            var trophies = new HashSet<int>();
            for (var second = 0; second < 500; second++) // the saves have no backend, and log an error after 600 s
            {
                // The set reduces 500 readings to the totals that occurred. Two wins of 8 are
                // already paid at the first reading, hence 16; the third win makes 24, the
                // defeat's 3 make 27 and the last win 35.
                trophies.Add(profile.GameInventory.Player.TrophyRoad.Value);
                time.Advance(TimeSpan.FromSeconds(1));
                lobby.RunDue();
            }

            profile.Abandon(); // its saves would otherwise log errors into later tests
            Assert.Equal([16, 24, 27, 35], trophies); // the cheaper defeat doesn't overtake the third win
            Assert.Equal(5, storage.Loads);
            Assert.Equal(2, log.Lines.Count(line => line.StartsWith("[Warning]", StringComparison.Ordinal))); // for the third and fifth
        }
        finally
        {
            Clock.Reset();
        }
    }

    [Fact]
    public void A_long_wait_leaves_one_warning_however_often_the_player_logs_in()
    {
        using var log = new LogCapture();
        var lobby = new SteppedContext();
        // One component serves the three logins, since what it remembers from one login to the
        // next is under test.
        var processing = CreateProcessing(lobby, new ResultStorage([Win("1")]));
        for (var login = 0; login < 3; login++)
        {
            var profile = EnterLobby(lobby);
            // Leaves the player no saved time, so the win can't be paid at once and has to wait.
            profile.Save.Model.MatchMakingData.TimeSpentUntil = TimeInfo.GlobalTimestamp;
            processing.ApplyNewResults(profile.Actor.Peer!);
            profile.Abandon();
        }

        Assert.Single(log.Lines, line => line.StartsWith("[Warning]", StringComparison.Ordinal));
    }

    private static BattleResultProcessingComponent CreateProcessing(SteppedContext lobby, ResultStorage storage)
    {
        var processing = new BattleResultProcessingComponent();
        lobby.AddCustomComponent(new OfflineUserStatusComponent());
        lobby.AddCustomComponent(storage);
        lobby.AddCustomComponent(processing);
        return processing;
    }

    /// <summary>
    /// Moves the peer into the test's context, so that delayed work scheduled through the peer's
    /// context waits for RunDue.
    /// </summary>
    private static Profile EnterLobby(SteppedContext lobby)
    {
        var profile = TestProfiles.LogIn();
        ((TestPeer)profile.Actor.Peer!).Context = lobby;
        return profile;
    }

    private static BattleResult Defeat(string passportHash)
    {
        var result = Win(passportHash);
        result.OpponentsResult![0].IsWinner = false;
        return result;
    }

    private static BattleResult Win(string passportHash) => new()
    {
        PassportHash = passportHash,
        GameMode = GameMode.TeamDeathmatch,
        EndTimestamp = TimeInfo.GlobalTimestamp,
        Opponents = [new BattleOpponent { UserId = TestProfiles.UserId, VehicleIdentifier = VehicleConfig.Identifier.TankHeavy01 }],
        OpponentsResult = [new OpponentResult { UserId = TestProfiles.UserId, IsWinner = true, NeedValidation = true }],
    };

    /// <summary>A context whose delayed callbacks run when the test says so.</summary>
    private sealed class SteppedContext() : BaseContext(null)
    {
        private readonly List<Delayed> _delayed = [];

        public override IDisposable Schedule(Action callback, long delayInMs)
        {
            var delayed = new Delayed(callback, TimeInfo.LocalTimestamp + delayInMs);
            _delayed.Add(delayed);
            return delayed;
        }

        public void RunDue()
        {
            // Due callbacks are picked and removed before the first one runs, so one that is
            // scheduled meanwhile stays in the list for the next pass, even without a delay. They
            // run in the order of scheduling, not of due time.
            var due = _delayed.FindAll(delayed => delayed.Due <= TimeInfo.LocalTimestamp);
            _delayed.RemoveAll(due.Contains);
            due.ForEach(delayed => delayed.Callback?.Invoke());
        }

        private sealed class Delayed(Action callback, long due) : IDisposable
        {
            public Action? Callback { get; private set; } = callback;

            public long Due => due;

            /// <summary>
            /// Cancels by dropping the callback; the entry stays in the list until it is due and
            /// then invokes nothing. This also stops one that an earlier callback of the same pass
            /// cancels.
            /// </summary>
            public void Dispose() => Callback = null;
        }
    }

    private sealed class ResultStorage(List<BattleResult> results) : IBattleResultStorageComponent
    {
        public int Loads { get; private set; }

        public void Init(BaseContext context)
        {
        }

        /// <summary>
        /// These tests only read results, so an attempt to save one throws.
        /// </summary>
        public void SaveResult(BattleResult battleResult, List<int>? mask) => throw new NotSupportedException();

        public void SaveResult(BattleResult battleResult, int userId, Action<bool> callback) => throw new NotSupportedException();

        public void DeleteResult(int userId)
        {
        }

        /// <summary>
        /// The callback runs before this method returns and gets the same list each time.
        /// DeleteResult doesn't shorten that list, so the storage itself doesn't leave out results
        /// that are already paid.
        /// </summary>
        public void LoadResult(int userId, Action<List<BattleResult>> callback)
        {
            Loads++;
            callback(results);
        }
    }
}
