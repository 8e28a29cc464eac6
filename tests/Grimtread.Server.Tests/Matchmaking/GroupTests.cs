/*
 * Drives the matchmaking groups through joins, leaves and updates on a fake clock and checks the
 * battles that come out. Query builds a player's request from one shared save, Run advances the
 * clock and updates the groups, and Handler takes the place of the lobby and writes finished
 * battles and seat requests to two lists, which the tests read after Run. A test that needs a
 * special player has to change the save before it calls Query. The choice of a battle server is
 * tested apart from the groups.
 */
using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Maps;
using Grimtread.Model.MatchMaking;
using Grimtread.Model.Messages;
using Grimtread.Model.Play;
using Grimtread.Model.Vehicles;
using Grimtread.Server.Backend.Matching;
using Grimtread.Server.Matchmaking.Groups;
using Grimtread.Server.Players;
using Grimtread.Server.Players.Saves;
using Grimtread.Server.Tests.Lobby;
using Microsoft.Extensions.Time.Testing;
using Vek.Cloud.Lobby;
using Vek.Cloud.Rooms;
using Vek.Core.Configuration;
using Vek.Core.Time;

namespace Grimtread.Server.Tests.Matchmaking;

/// <summary>
/// xUnit creates a new instance for each test case, so groups and lists start empty. The clock is
/// static and has to be put back in Dispose.
/// </summary>
public sealed class GroupTests : IDisposable
{
    private readonly FakeTimeProvider _time = new(DateTimeOffset.UnixEpoch.AddYears(55));
    /// <summary>
    /// Serves for all players of a test. This relies on an opponent keeping the values that the
    /// save had when Query created it.
    /// </summary>
    private readonly SaveItem _save = TestProfiles.Load("{}");
    private readonly List<(RoomPassport Passport, BattleConfiguration Configuration)> _battles = [];
    private readonly List<int> _reservedSeats = [];
    private readonly MatchMakingGroupStorage _groups;

    public GroupTests()
    {
        Clock.Replace(_time);
        // The storage gets a factory and not a handler, so every handler it creates has to share
        // the same two lists.
        _groups = new MatchMakingGroupStorage(() => new Handler(_battles, _reservedSeats));
    }

    public void Dispose() => Clock.Reset();

    /// <summary>
    /// Players 5 and 6 leave and the repeated search of player 2 counts once, so three groups
    /// remain: 1 with 2, 3 with another tier, and 4 on another map. None is full, so nothing may
    /// start in the first 7 s. By 16 s bots have filled each battle to two teams of five, which
    /// takes eight bots for the first and nine for each of the others.
    /// </summary>
    [Fact]
    public void Players_meet_only_with_equal_tier_and_map_and_bots_fill_the_rest_after_the_wait()
    {
        _groups.ProcessJoin(Query(1));
        _groups.ProcessJoin(Query(2));
        _groups.ProcessJoin(Query(2, token: 22)); // asks again
        _groups.ProcessJoin(Query(3, tier: 2));
        _groups.ProcessJoin(Query(4, map: MapConfig.Identifier.ControlSectors01));
        _groups.ProcessJoin(Query(5));
        _groups.ProcessJoin(Query(6, tier: 3));
        _groups.ProcessLeave(5);
        _groups.ProcessLeave(6);

        Run(milliseconds: 7000);
        Assert.Empty(_battles);
        Run(milliseconds: 9000);
        Assert.Equal(
            [("1 2", false), ("3", true), ("4", true)],
            _battles.Select(battle => (Players(battle.Configuration), battle.Passport.IsOfflineMode)).Order());
        Assert.Equal([0, 0, 2], _reservedSeats.Order()); // only the two who meet come to the battle server
        Assert.All(_battles, battle =>
            Assert.Equal([5, 5], battle.Configuration.BattleOpponents!.CountBy(o => o.TeamIndex).Select(team => team.Value)));
    }

    /// <summary>
    /// The two queries of a case differ only in the user id, so two separate battles show that
    /// isAlone keeps the players apart.
    /// </summary>
    [Theory]
    [InlineData(GameMode.BattleIO, MapConfig.Identifier.BattleIO01)]
    [InlineData(GameMode.BattleIOTutorial, MapConfig.Identifier.BattleIO01)]
    [InlineData(GameMode.Trial, MapConfig.Identifier.Trial)]
    [InlineData(GameMode.BattleRoyal, MapConfig.Identifier.BattleRoyal01)]
    [InlineData(GameMode.ControlSectorsTutorial, MapConfig.Identifier.ControlSectorsTutorial)]
    public void A_player_who_plays_alone_gets_one_full_battle_without_waiting(GameMode mode, MapConfig.Identifier map)
    {
        _groups.ProcessJoin(Query(1, mode: mode, map: map, isAlone: true));
        _groups.ProcessJoin(Query(2, mode: mode, map: map, isAlone: true));
        Run(milliseconds: 2000);

        Assert.Equal(["1", "2"], _battles.Select(battle => Players(battle.Configuration)));
        var opponents = _battles[0].Configuration.BattleOpponents!;
        // Counting distinct user ids instead of opponents also catches a bot that shares its id
        // with another bot or with the player.
        Assert.Equal(Application.Get<MapConfigStorage>().GetConfig(map)!.MaxPlayers, opponents.DistinctBy(o => o.UserId).Count());
        Assert.DoesNotContain(opponents, opponent => opponent.TeamIndex == 0);
    }

    [Fact]
    public void The_bots_of_a_wave_battle_have_every_vehicle_and_distinct_names()
    {
        _groups.ProcessJoin(Query(1, mode: GameMode.BattleIO, map: MapConfig.Identifier.BattleIO01, isAlone: true));
        Run(milliseconds: 2000);

        var bots = Assert.Single(_battles).Configuration.BattleOpponents!.FindAll(opponent => opponent.IsBot);
        var vehicles = PlayConfigStorage.PlayConfig.AvailableVehicles;
        // Checked before the vehicles themselves, because this message names the map setting that
        // disagrees, while the comparison below would only show two unequal lists.
        Assert.True(
            bots.Count == vehicles.Count, $"max_players of BattleIO01 allows {bots.Count} bots, but there are {vehicles.Count} vehicles.");
        Assert.Equal(vehicles.Order(), bots.Select(bot => bot.VehicleIdentifier).Order());
        Assert.Distinct(bots.Select(bot => bot.PlayerName));
    }

    [Fact]
    public void The_bots_of_a_first_royal_battle_are_numbered()
    {
        _groups.ProcessJoin(Query(1, mode: GameMode.BattleRoyalTutorial, map: MapConfig.Identifier.BattleRoyal01, isAlone: true));
        Run(milliseconds: 2000);

        var names = Assert.Single(_battles).Configuration.BattleOpponents!.Where(opponent => opponent.IsBot).Select(bot => bot.PlayerName);
        // Intersect drops duplicates and other names, so 9 means nine different names out of Bot_0
        // to Bot_9. Which number is left out doesn't matter.
        Assert.Equal(9, names.Intersect(Enumerable.Range(0, 10).Select(number => $"Bot_{number}")).Count());
    }

    [Fact]
    public void Clients_see_bots_of_the_highest_level_with_a_player_of_any_experience()
    {
        var vehicle = VehicleConfig.Identifier.TankHeavy01;
        _save.Model.SlotsData.Vehicles = [new VehicleSlot { VehicleConfigId = vehicle, Experience = 50_000 }];
        for (var userId = 1; userId <= 5; userId++)
            _groups.ProcessJoin(Query(userId, mode: GameMode.BattleRoyal, map: MapConfig.Identifier.BattleRoyal01, isAlone: true));
        Run(milliseconds: 2000);

        // Each opponent goes through BattleOpponentParam because the experience read back from it
        // is what counts here, not the one in the configuration. The players are not filtered out,
        // so their 50,000 experience has to give level 10 as well.
        var levels = _battles.SelectMany(battle => battle.Configuration.BattleOpponents!)
            .Select(opponent => new BattleOpponentParam { Value = opponent }.Value.VehicleExp)
            .Select(experience => new VehicleLevelModule(vehicle, experience, null).Level);
        Assert.Equal([10], levels.Distinct());
    }

    [Fact]
    public void A_party_stays_in_one_team_and_a_stranger_joins_the_other()
    {
        _groups.CreateGroup([Query(1), Query(2), Query(3)]);
        _groups.ProcessJoin(Query(4));
        Run(milliseconds: 16_000);

        var players = Assert.Single(_battles).Configuration.BattleOpponents!.Where(opponent => !opponent.IsBot);
        // The order matters too: the three of the party come first and the stranger, who joined
        // later, is last.
        Assert.Equal([1, 1, 1, 2], players.Select(player => (int)player.TeamIndex));
    }

    /// <summary>
    /// The numbers are a bot's damage divided by the normal damage of its vehicle's level, first
    /// for the team against the first player, then for his own. Bots against a newcomer have 0.75
    /// and bots that only help one have 1.25, so a normal damage of 100 becomes 75 or 125. With
    /// players in both teams, one of them new, every bot faces a player and all have 0.75. Without
    /// a newcomer the ratio is 1.
    /// </summary>
    [Theory]
    [InlineData("newcomer", 0.75, 1.25)] // the bots of the other team, and of the first player's own
    [InlineData("newcomer, newcomer", 0.75, 0.75)]
    [InlineData("newcomer, veteran", 0.75, 0.75)]
    [InlineData("veteran, newcomer", 0.75, 0.75)]
    [InlineData("veteran, late newcomer", 0.75, 1.25)] // joins the same team
    [InlineData("newcomer, leaving veteran", 0.75, 1.25)]
    [InlineData("veteran, leaving newcomer", 1, 1)]
    [InlineData("veteran, veteran", 1, 1)]
    [InlineData("veteran, untrained veteran", 1, 1)] // drives a new vehicle, which doesn't earn the other weak bots
    public void A_newcomer_makes_all_bots_easier_and_they_favour_no_player_over_another(string players, double enemyDamage, double allyDamage)
    {
        // Index counts from 0, so the players get the user ids 1 and 2, and the one marked as
        // leaving is always 2.
        foreach (var (index, player) in players.Split(", ").Index())
        {
            if (player.StartsWith("late"))
                Run(milliseconds: 5200); // the first bot has joined

            // The end of the word decides the battles played and its beginning the vehicle: an
            // untrained veteran has 100 battles but 0 experience, so he doesn't count as a
            // newcomer.
            var isVeteran = player.EndsWith("veteran");
            var experience = isVeteran && !player.StartsWith("untrained") ? 5000 : 0;
            _save.Model.StatisticsData.TotalBattles = _save.Model.StatisticsData.TotalTeamDeathmatchBattles = isVeteran ? 100 : 0;
            _save.Model.SlotsData.Vehicles =
                [new VehicleSlot { VehicleConfigId = VehicleConfig.Identifier.TankHeavy01, Experience = experience }];
            _groups.ProcessJoin(Query(userId: index + 1));
        }

        // Bots have begun to join by now, so when a player leaves, those already in the group have
        // to be adapted to whoever remains.
        Run(milliseconds: 5200);
        if (players.Contains("leaving"))
            _groups.ProcessLeave(2);
        Run(milliseconds: 9000);

        var opponents = Assert.Single(_battles).Configuration.BattleOpponents!;
        var bots = opponents.FindAll(opponent => opponent.IsBot);
        // Taken from the finished battle and not from the test's input, so a newcomer who left no
        // longer counts.
        var hasNewcomer = opponents.Exists(opponent => opponent is { IsBot: false, TotalBattlesPlayed: 0 });
        Assert.All(bots, bot => Assert.Equal(hasNewcomer, bot.VehicleExp < 100));
        // The tolerance allows for rounded damage: 0.75 accepts ratios from 0.70 to 0.80, which
        // stays clear of 1 and 1.25.
        Assert.All(bots, bot => Assert.Equal(
            bot.TeamIndex == opponents[0].TeamIndex ? allyDamage : enemyDamage,
            (double)bot.OrvaneAmmoConfig!.Damage / bot.VehicleSlot.GetCurrentLevelConfig(UserCategory.A).AmmoDamage,
            tolerance: 0.05));
    }

    [Fact]
    public void The_least_loaded_battle_server_with_room_is_chosen()
    {
        var chain = new GameServersChainComponent();
        List<BattleServerReflection> servers = [Server(1, 10, 12), Server(2, 7, 11), Server(3, 11, 12)];
        // The second chain arrives without servers, and that is why HasChain(2) is false below
        // although the response contains it.
        chain.OnServersChainResponse([new(new(1), servers, null), new(new(2), [], null)]);

        Assert.Equal([2, 2, 1, 1, null], Enumerable.Range(0, 5).Select(_ => chain.SelectBattleServer(1, 2)?.BattleServerId));
        // Asking for no seats still finds a server after a request for two seats got null.
        Assert.Equal([2, 2], Enumerable.Range(0, 2).Select(_ => chain.SelectBattleServer(1, 0)?.BattleServerId)); // for solo battles
        Assert.False(chain.HasChain(2));

        static BattleServerReflection Server(int id, int online, int max) =>
            new() { BattleServerId = id, TotalOnline = online, MaxOnline = max };
    }

    private static string Players(BattleConfiguration configuration) =>
        string.Join(' ', configuration.BattleOpponents!.Where(opponent => !opponent.IsBot).Select(opponent => opponent.UserId));

    private MatchMakingQuery Query(
        int userId,
        long? token = null,
        int tier = 1,
        GameMode mode = GameMode.TeamDeathmatch,
        MapConfig.Identifier map = MapConfig.Identifier.TeamDeathMatch01,
        bool isAlone = false)
    {
        // Has to come before CreateOpponent, which takes the user id from the save.
        _save.UserIdentity.UserId = userId;
        var choice = new BattleChoice(VehicleConfig.Identifier.TankHeavy01, 0, mode, default, TeamMode.Single, map, 0);
        var opponent = BattleOpponentFactory.CreateOpponent(_save, UserCategory.A, choice);
        opponent.IsForceSingle = isAlone;
        return new MatchMakingQuery(token ?? userId, opponent, 1, "", tier);
    }

    private void Run(int milliseconds)
    {
        // Update runs once after each period, so groups pass through all steps between, such as
        // the first bot joining, which one large jump would skip. A duration that is no multiple
        // of the period is rounded up.
        for (var elapsed = 0L; elapsed < milliseconds; elapsed += MatchMakingGroupStorage.UpdatePeriod)
        {
            _time.Advance(TimeSpan.FromMilliseconds(MatchMakingGroupStorage.UpdatePeriod));
            _groups.Update();
        }
    }

    private sealed class Handler(List<(RoomPassport, BattleConfiguration)> battles, List<int> reservedSeats) : IMatchMakingGroupHandler
    {
        public void CreateAndBroadcastPassport(RoomPassport passport, BattleConfiguration configuration, BattleServerAddress server) =>
            battles.Add((passport, configuration));

        /// <summary>
        /// Calls back at once, so a battle is finished within the call that saves it and no test
        /// has to wait for a store.
        /// </summary>
        public void SaveBattleConfiguration(BattleConfiguration configuration, Action<string?> callback) => callback("token");

        public BattleServerAddress SelectBattleServer(int lobbyServerId, int expectedPlayers)
        {
            reservedSeats.Add(expectedPlayers);
            return new BattleServerAddress("127.0.0.1", 1);
        }

        public void Register(MatchMakingGroup group)
        {
        }

        public void SendInfoEvent(List<PendingOpponent> pendingOpponents, int eventIndex)
        {
        }
    }
}
