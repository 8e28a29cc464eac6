/*
 * Plays whole battles in each game mode and checks who wins, when the battle ends and what is
 * saved and sent. A test may adjust the rules, then starts the server with seats of user id and
 * team, and steers the battle by moving, destroying or setting health. RunUntil waits for a state,
 * Pass for a fixed time. AssertEnd then lets more time pass and checks what the modes have in
 * common, while Record picks out one player's figures.
 */
using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.ControlPoints;
using Grimtread.Model.Battle.Waves;
using Grimtread.Model.Maps;
using Grimtread.Model.Messages;
using Grimtread.Model.Rules;
using Grimtread.Model.Vehicles;
using Grimtread.Server.Battle.Modes.ControlPoints;
using Grimtread.Server.Battle.Room;
using Grimtread.Server.Battle.Spawning;
using Vek.Core.Geometry;
using Vek.Network;
using Vek.Simulation.Characters;

namespace Grimtread.Server.Tests.Battle;

/// <summary>Tests every mode on its shipped map, from the join to the saved result.</summary>
public sealed class GameModeTests : IDisposable
{
    private readonly TestBattleServer _server = new();

    /// <summary>
    /// The rules are reached through a static property, not through the server, so a test can
    /// change them before Start. A change belongs before the battle that is meant to follow it.
    /// </summary>
    private static GameConfigModel Rules => GameConfigStorage.ConfigModel;

    /// <summary>
    /// Reads the first room's map, so it can be used only after Start has created a room.
    /// </summary>
    private MapConfig Map => _server.Rooms[0].RequireComponent<RoomConfiguratorComponent>().Map;

    public void Dispose() => _server.Dispose();

    [Fact]
    public void Team_deathmatch_goes_to_the_first_team_with_the_required_kills()
    {
        Rules.TeamDeathmatch.KillsRequired = 3;
        var players = _server.Start(GameMode.TeamDeathmatch, (1, 1), (2, 2), (-1, 2));
        for (var kill = 0; kill < Rules.TeamDeathmatch.KillsRequired; kill++)
        {
            Assert.Empty(_server.Backend.Saved);
            // The victim must have returned before it can be destroyed again. The check above it
            // shows that fewer than three kills do not end the battle.
            _server.RunUntil(() => _server.FindVehicle(1) != null);
            _server.Destroy(players[1], _server.Vehicle(1));
        }

        var result = AssertEnd(players, winner: 2, isTimerUp: false, intermediateFlag: null);
        // User 2 made all the kills, user 1 suffered all the deaths, and the bot on team 2 only
        // shares the win.
        Assert.Equal((3, 3, 2), (Record(result, 2).Kills, Record(result, 1).Deaths, result.MvpUserId));
        Assert.True(Record(result, 2) is { IsBestPlayer: true, FinishAsBot: false, HitTargetShotsCount: > 3 });
        Assert.True(Record(result, 2).ExperienceChange > Record(result, 1).ExperienceChange);
        Assert.Equal([0, 3], players[0].Last<ScoreEvent>().TeamsScore.Params.Select(team => (int)team.Score.Value));
        Assert.Equal(KillRateType.FirstBlood, players[1].All<KillRateEvent>()[0].Type.Value);
        // Spawn events match the losses: user 1 lost three vehicles and receives three, user 2
        // lost none and receives none.
        Assert.Equal(3, players[0].All<CharacterSpawnEvent>().Count);
        Assert.Empty(players[1].All<CharacterSpawnEvent>());
    }

    [Theory]
    [InlineData(GameMode.TeamDeathmatch, 0, null)]
    [InlineData(GameMode.BaseDestroy, 0, null)]
    [InlineData(GameMode.ControlPoints, 0, null)]
    [InlineData(GameMode.ResourceHunting, 0, null)]
    [InlineData(GameMode.ControlSectors, 2, false)]
    [InlineData(GameMode.BattleRoyal, 0, false)]
    public void A_tied_battle_ends_at_the_announced_time(GameMode mode, int winner, bool? intermediateFlag)
    {
        // Without damage from the shrinking area both vehicles outlive the round, so the royal
        // case also reaches the time limit.
        Rules.BattleRoyal.DeathAreaDamagePercent = 0;
        var players = _server.Start(mode, (1, 1), (2, 2));
        _server.RunUntil(() => _server.Backend.Saved.Count > 0, 300);

        var result = AssertEnd(players, winner, isTimerUp: true, intermediateFlag);
        var announced = players[0].All<TimerEvent>()[0].BattleEndTimestamp.Value;
        // Timestamps are in milliseconds and RoundTime in seconds: a round of 120 would be
        // announced to end 123,000 after the start. The battle may end up to 150 ms late but not
        // early.
        Assert.Equal(result.StartTimestamp + 3000 + Map.RoundTime * 1000, announced);
        Assert.InRange(result.EndTimestamp - announced, 0, 150);
    }

    [Fact]
    public void The_leader_of_team_deathmatch_wins_when_the_time_is_up()
    {
        var players = _server.Start(GameMode.TeamDeathmatch, (1, 1), (2, 2));
        // Health is set directly, without a shot from user 1, and the loss still puts team 1 ahead
        // when the time runs out.
        _server.World.HealthSystem.SetHealth(_server.Vehicle(2), 0);
        _server.RunUntil(() => _server.Backend.Saved.Count > 0, 300);

        AssertEnd(players, winner: 1, isTimerUp: true, intermediateFlag: null);
    }

    [Fact]
    public void Battle_royal_destroys_vehicles_outside_the_shrinking_area_and_repairs_those_inside()
    {
        var players = _server.Start(GameMode.BattleRoyal, (1, 1), (2, 2));
        // Only vehicle 1 is brought to a place inside the area. It starts with 1 health, so full
        // health at the end proves the repair, while vehicle 2 is left where it spawned until the
        // area destroys it.
        _server.Move(players[0], new Vector2(0, 3));
        _server.Vehicle(1).Health = 1;
        _server.RunUntil(() => _server.FindVehicle(2) == null, 240);

        Assert.Equal(_server.Vehicle(1).MaxHealth, _server.Vehicle(1).Health);
    }

    [Fact]
    public void Power_ups_that_pile_up_at_the_border_stay_inside_the_map()
    {
        _server.Start(GameMode.BattleRoyal, (1, 1), (2, 2));
        var (spawner, edge) = (new ChestSpawner(_server.Rooms[0]), Map.WorldBoundary.minY);
        for (var i = 0; i < 6; i++)
            spawner.DropPowerUp(new Vector2(0, edge + 7), new Vector2(0, edge + 6), CollectableType.Points);

        var drops = _server.World.CollectableSystem.Collectables.FindAll(item => item.IsPoints);
        Assert.Equal(6, drops.Count);
        Assert.All(drops, item => Assert.InRange(item.Position.y, edge + 2, edge + 6));
    }

    [Theory]
    [InlineData(GameMode.BattleIO)]
    [InlineData(GameMode.BattleIOTutorial)]
    public void Waves_grow_until_the_player_falls_or_the_tutorial_is_over(GameMode mode)
    {
        // Five bots are seated, but the waves bring 2, 2 and 3 of them, which makes the seven
        // kills and seven gold checked below.
        var player = _server.Start(mode, (1, 1), (-1, 2), (-2, 2), (-3, 2), (-4, 2), (-5, 2))[0];
        List<int> sizes = [];
        for (var wave = 1; wave <= 3; wave++)
        {
            _server.RunUntil(() => Enemies().Count > 0);
            sizes.Add(Enemies().Count);
            Assert.All(Enemies(), enemy => Assert.Equal(IOConfig.GetHealth(VehicleConfig.Identifier.TankHeavy01, wave, 0), enemy.Health));
            // Enemies() asks the server anew on each call, so after this the next RunUntil waits
            // for the following wave.
            Enemies().ForEach(enemy => _server.Destroy(player, enemy));
        }

        if (mode == GameMode.BattleIO)
        {
            _server.RunUntil(() => Enemies().Count > 0);
            // In the normal mode the player falls in the fourth wave, so place and points are 4.
            // The tutorial ends by itself after the third and gives 3.
            _server.World.HealthSystem.SetHealth(_server.Vehicle(1), 0);
        }

        var record = Record(AssertEnd([player], winner: 1, isTimerUp: false, intermediateFlag: false), 1);
        var reached = mode == GameMode.BattleIO ? 4 : 3;
        Assert.Equal([2, 2, 3], sizes);
        Assert.Equal((7, 7, reached, reached), (record.Kills, record.RoundGold, record.Place, record.Points));
        Assert.Equal(7, player.Last<ScoreEvent>().HeroScore.Value);
        // A start and an end are told apart by whether IsWaveStart was set at all, not by its
        // value.
        Assert.Equal(["start 1", "end 1", "start 2"], player.All<BattleIOWaveEvent>().Take(3)
            .Select(wave => $"{(wave.IsWaveStart.IsInitialized ? "start" : "end")} {wave.WaveIndex.Value}"));

        // Even after the battle has ended, removing the enemies must not leave the field empty for
        // good.
        Enemies().ForEach(enemy => _server.World.HealthSystem.SetHealth(enemy, 0));
        _server.Pass(10_000);
        Assert.NotEmpty(Enemies());

        List<Character> Enemies() => _server.World.CharacterSystem.GetCharactersByTeamIndex(2);
    }

    [Fact]
    public void The_next_wave_comes_after_a_pause_and_brings_the_chests_back()
    {
        _server.Start(GameMode.BattleIO, (1, 1), (-1, 2));
        var chests = Chests();
        chests.ForEach(chest => _server.World.HealthSystem.SetHealth(chest, 0));
        _server.World.HealthSystem.SetHealth(_server.Vehicle(-1), 0);
        // Stops 100 ms short of the pause between waves: with a pause of 5 seconds, that is 4900
        // ms. The enemy must still be missing then and appear shortly afterwards.
        _server.Pass((int)(1000 * Rules.BattleIO.WaveSleepTime) - 100);
        Assert.Null(_server.FindVehicle(-1));

        _server.RunUntil(() => _server.FindVehicle(-1) != null, 2);
        Assert.Equal(chests.Count, Chests().Count);

        // Copies the chests into a new list, so destroying them does not disturb the loop that
        // goes through it.
        List<Chest> Chests() => [.. _server.World.CharacterSystem.Characters.OfType<Chest>()];
    }

    [Fact]
    public void In_a_wave_battle_the_wave_sets_the_enemies_damage_and_power_ups_strengthen_the_player()
    {
        _server.Start(GameMode.BattleIO, (1, 1), (-1, 2));
        var (room, player, enemy) = (_server.Rooms[0], _server.Vehicle(1), _server.Vehicle(-1));
        var gun = room.ConfigComponent.AmmoConfigStorage.GetConfig(OrvaneConfigurator.GetBaseAmmoConfigId(-1))!;
        // Creates the enemy's shot directly, so its damage can be compared with the value for wave
        // 1 without waiting for the bot to fire.
        var shot = _server.World.AmmoSystem.CreateAmmo(enemy, enemy.Position, player.Position, gun)!;
        Assert.Equal(IOConfig.GetDamage(VehicleConfig.Identifier.TankHeavy01, 1, 0), shot.Damage);

        var health = player.MaxHealth;
        room.SpawnCollectable(OrvaneConfigurator.PointsCollectableConfigId, player.Position, player.Position);
        // The wait itself is the check: it is over once the power-up has raised the player's
        // maximum health.
        _server.RunUntil(() => player.MaxHealth > health);
    }

    [Theory]
    [InlineData(GameMode.BattleRoyalTutorial, false)]
    [InlineData(GameMode.BattleIOTutorial, true)]
    public void Newcomers_meet_weak_enemies_and_are_repaired_in_their_first_wave_battle(GameMode mode, bool isRepaired)
    {
        _server.Start(mode, (1, 1), (-1, 2));
        var player = _server.Vehicle(1);
        Assert.True(_server.Vehicle(-1).DamageDealingMultiplier < player.DamageDealingMultiplier);

        // The same 200 ms pass in both tutorials, but only the wave one may have restored full
        // health by then.
        player.Health = 1;
        _server.Pass(200);
        Assert.Equal(isRepaired, player.Health == player.MaxHealth);
    }

    [Fact]
    public void Without_waves_an_enemy_comes_back_one_level_higher()
    {
        Rules.BattleIO.IsWaves = false;
        var player = _server.Start(GameMode.BattleIO, (1, 1), (-1, 2), (-2, 2))[0];
        _server.Destroy(player, _server.Vehicle(-1));
        // The enemy is still missing after 1.5 seconds and back after 2.7, now at level 2 instead
        // of 1.
        _server.Pass(1500);
        Assert.Null(_server.FindVehicle(-1));

        _server.Pass(1200);
        Assert.Equal(2, _server.Vehicle(-1).Level);
        Assert.Empty(player.All<BattleIOWaveEvent>());
    }

    [Theory]
    [InlineData(GameMode.BattleRoyal)]
    [InlineData(GameMode.BattleRoyalTutorial)]
    public void Battle_royal_saves_each_player_once_with_their_place(GameMode mode)
    {
        var players = _server.Start(mode, (1, 1), (2, 2), (-1, 3));
        var baseHealth = _server.Vehicle(1).MaxHealth;
        _server.Destroy(players[0], _server.Vehicle(2));

        // The first loss is saved at once, and the mask names the only user it is for. No team was
        // out before, so the place is 3 of 3.
        var (intermediate, mask) = Assert.Single(_server.Backend.Saved);
        Assert.Equal([2], mask);
        Assert.Equal(3, Record(intermediate, 2).Place);
        Assert.True(Assert.Single(players[1].All<BattleFinishEvent>()).IsIntermediateResult.Value);

        // Collects points to show that the maximum health also grows in this mode.
        _server.Move(players[0], _server.World.CollectableSystem.Collectables.Last(item => item.IsPoints).Position);
        _server.RunUntil(() => _server.Vehicle(1).MaxHealth > baseHealth);
        _server.Destroy(players[0], _server.Vehicle(-1));
        // AssertEnd expects exactly one saved result and one finish event per player, so the
        // intermediate ones, already checked, are taken out first.
        _server.Backend.Saved.RemoveAt(0);
        players[1].Received.Remove(players[1].All<BattleFinishEvent>()[0]);

        var result = AssertEnd(players, winner: 1, isTimerUp: false, intermediateFlag: false);
        // The final save leaves out user 2, who already has a result, so nobody is saved twice.
        // The places follow the order of the seats 1, 2 and -1.
        Assert.Equal([1, -1], _server.Backend.Saved[0].Mask);
        Assert.Equal([1, 3, 2], result.Opponents!.Select(opponent => Record(result, opponent.UserId).Place));
        Assert.All(result.Opponents!, opponent => Assert.Equal(1, opponent.TotalBattlesPlayed));
    }

    [Fact]
    public void A_royal_player_who_returns_after_the_loss_of_the_vehicle_gets_the_result_at_once()
    {
        var players = _server.Start(GameMode.BattleRoyal, (1, 1), (2, 2), (-1, 3), (-2, 4));
        players[1].Disconnect(DisconnectCode.Timeout);
        _server.Pass(300);
        _server.Destroy(players[0], _server.Vehicle(2));
        _server.Pass(1000);
        _server.Destroy(players[0], _server.Vehicle(-1));
        // Nothing is saved while the player is away, although the vehicle is already lost; the
        // return triggers it.
        Assert.Empty(_server.Backend.Saved);

        var returned = _server.Join(2);
        _server.Pass(300);

        Assert.True(Assert.Single(returned.All<BattleFinishEvent>()).IsIntermediateResult.Value);
        var (result, mask) = Assert.Single(_server.Backend.Saved);
        Assert.Equal([2], mask);
        // The place stays 4, as at the moment of the loss, although bot -1 has fallen since.
        Assert.Equal(4, Record(result, 2).Place);
    }

    [Fact]
    public void A_royal_player_whose_friend_still_drives_gets_the_place_of_the_own_loss()
    {
        var players = _server.Start(GameMode.BattleRoyal, (1, 1), (2, 2), (3, 2), (4, 2), (-1, 3));
        players[3].Disconnect(DisconnectCode.Timeout);
        // Vehicles 2 and 4 fall while user 3 still drives for their team, then team 3 ends with
        // the bot, and last user 1 falls, which leaves team 2 as the winner.
        foreach (var userId in new[] { 2, 4, -1, 1 })
        {
            _server.World.HealthSystem.SetHealth(_server.Vehicle(userId), 0);
            _server.Pass(100);
        }

        // Users 2 and 4 fell before any team was out and get place 3, as does the bot; user 1 fell
        // after team 3 and gets 2. Connected losers are saved at once, the absent user 4 and the
        // bot only with the final result.
        Assert.Equal(["2: 3", "1: 2", "3: 1, 4: 3, -1: 3"], _server.Backend.Saved.Select(saved =>
            string.Join(", ", saved.Mask!.Select(userId => $"{userId}: {Record(saved.Result, userId).Place}"))));
        Assert.Equal(3, Record(players[1].Last<BattleFinishEvent>().BattleResult.Value, 2).Place);
    }

    [Theory]
    [InlineData(GameMode.ControlSectors, false)]
    [InlineData(GameMode.ControlPoints, null)]
    public void Holding_all_control_points_wins_before_the_time_is_up(GameMode mode, bool? intermediateFlag)
    {
        var players = _server.Start(mode, (1, 1), (2, 2), (3, 1));
        CaptureAll(players[0]);
        var income = new ControlPointsIncome(_server.World).GetIncome(teamIndex: 1);
        Assert.True(income > Map.ControlPoints!.Sum(point => point.ScorePerPoint)); // more points are worth more than their sum
        _server.RunUntil(() => _server.Backend.Saved.Count > 0, 200);

        var result = AssertEnd(players, winner: 1, isTimerUp: false, intermediateFlag);
        // The percentage is personal: user 1 made all the captures, so team-mate 3 has 0 in spite
        // of the shared win.
        Assert.Equal((100, 0), (Record(result, 1).ControlPointsPercentScore, Record(result, 3).ControlPointsPercentScore));
        Assert.True(result.ControlPointTeamScore is [> 0, 0]);
    }

    [Fact]
    public void The_sectors_tutorial_heals_in_own_sectors_and_shows_its_result_without_saving_it()
    {
        var player = _server.Start(GameMode.ControlSectorsTutorial, (1, 1), (-1, 2))[0];
        var (enemy, post) = (_server.Vehicle(-1), _server.Vehicle(-1).Position);
        // Here the player's connection moves the bot's vehicle. Capture takes the team from the
        // vehicle, so this sector goes to team 2.
        Capture(player, Map.ControlPoints![0], enemy);
        _server.Move(player, post, enemy); // out of its team's only sector
        CaptureAll(player);
        // Both start from 1 health. The player stands in an own sector and heals fully, while the
        // enemy, outside any sector of its team, must stay at 1.
        _server.Vehicle(1).Health = _server.Vehicle(-1).Health = 1;
        _server.RunUntil(() => player.All<BattleFinishEvent>().Count > 0, 200);

        Assert.Equal((_server.Vehicle(1).MaxHealth, 1), (_server.Vehicle(1).Health, _server.Vehicle(-1).Health));
        Assert.True(Record(player.Last<BattleFinishEvent>().BattleResult.Value, 1) is { IsWinner: true, Points: >= 20 });
        Assert.Empty(_server.Backend.Saved);
    }

    [Fact]
    public void Destroying_the_enemy_radar_wins_base_destroy()
    {
        var config = BattleSetups.Create(GameMode.BaseDestroy, (1, 1), (2, 2));
        // The configuration is built by hand because the modifier has to be in place before the
        // battle starts and creates the radars.
        config.BattleModifiers!.RadarHealthModifier = 0.5f;
        var players = _server.Start(config);
        var radar = _server.World.CharacterSystem.Characters.OfType<Radar>().Single(radar => radar.TeamIndex == 1);
        Assert.Equal(Rules.BaseDestroy.RadarHealth / 2, radar.Health);
        _server.Destroy(players[1], radar);

        var result = AssertEnd(players, winner: 2, isTimerUp: false, intermediateFlag: null);
        Assert.True(Record(result, 2).EnemyBaseDamaged >= radar.MaxHealth);
    }

    [Fact]
    public void Resources_win_only_when_they_are_kept_through_the_countdown()
    {
        Rules.ResourceHunting.ResourceRequired = 2;
        var players = _server.Start(GameMode.ResourceHunting, (1, 1), (2, 2));
        // Player 1 starts the countdown first and loses the vehicle during it, which must cancel
        // it: the latest timer event then carries no countdown end.
        CollectUntilCountdown(players[0]);
        _server.Destroy(players[1], _server.Vehicle(1));
        Assert.False(players[0].Last<TimerEvent>().CountdownEndTimestamp.IsInitialized);

        CollectUntilCountdown(players[1]);
        _server.RunUntil(() => _server.Backend.Saved.Count > 0, 16);
        AssertEnd(players, winner: 2, isTimerUp: false, intermediateFlag: null);

        void CollectUntilCountdown(TestPlayer player) =>
            _server.RunUntil(() => player.Last<TimerEvent>().CountdownEndTimestamp.IsInitialized, eachStep: () =>
            {
                // The pattern matches only a list that is not empty; while nothing lies on the map
                // the player waits for the next step.
                if (_server.World.CollectableSystem.Collectables is [var item, ..])
                    _server.Move(player, item.Position);
            });
    }

    [Fact]
    public void Trial_targets_come_back_at_their_posts_and_the_room_ends_when_the_player_leaves()
    {
        var player = _server.Start(GameMode.Trial, (1, 1), (-1, 2))[0];
        _server.Destroy(player, _server.Vehicle(-1));
        _server.RunUntil(() => _server.FindVehicle(-1) != null, 4);

        var post = Rules.Trial.Bots![0].SpawnPoint!;
        // The target returns to the configured post, and its damage multiplier of 0 means that it
        // cannot hurt the player.
        Assert.Equal((new Vector2(post.X, post.Y), 0), (_server.Vehicle(-1).Position, _server.Vehicle(-1).DamageDealingMultiplier));
        player.Disconnect(DisconnectCode.ClientLeaveServer);
        _server.RunUntil(() => _server.Rooms.Count == 0, 6);
        Assert.Empty(_server.Backend.Saved);
    }

    /// <summary>
    /// Single also checks the result itself, since it throws if a user has no record or more than
    /// one.
    /// </summary>
    private static OpponentResult Record(BattleResult result, int userId) =>
        result.OpponentsResult!.Single(record => record.UserId == userId);

    /// <summary>
    /// Visits the points one after another with the player's own vehicle. Points captured earlier
    /// are left unguarded, which works only while no enemy takes them back.
    /// </summary>
    private void CaptureAll(TestPlayer player) =>
        Map.ControlPoints!.ForEach(point => Capture(player, point, _server.Vehicle(player.UserId)));

    private void Capture(TestPlayer player, MapConfig.ControlPoint point, Vehicle vehicle)
    {
        _server.Move(player, point.Position, vehicle);
        _server.RunUntil(() => _server.World.RequireSystem<ControlPointsSystem>().IsSectorCapturedBy(point.Id, vehicle.TeamIndex));
    }

    /// <summary>
    /// Expects exactly one saved result and one finish event for each given player. A winner of 0
    /// means that nobody won; intermediateFlag is null where the event must leave the flag unset,
    /// which differs from sending false.
    /// </summary>
    private BattleResult AssertEnd(TestPlayer[] players, int winner, bool isTimerUp, bool? intermediateFlag)
    {
        _server.Pass(20_000); // nothing may end it a second time
        var result = Assert.Single(_server.Backend.Saved).Result;
        Assert.Equal((winner, isTimerUp, _server.Passport.Hash), (result.VictoryTeamIndex, result.IsTimerUp, result.PassportHash));
        Assert.Empty(_server.Backend.Passports);
        Assert.All(result.Opponents!, opponent => Assert.Equal(opponent.TeamIndex == winner, Record(result, opponent.UserId).IsWinner));
        // Across all records, damage dealt and damage taken must balance, so no damage is booked
        // on one side only.
        Assert.Equal(0, result.OpponentsResult!.Sum(record => record.TotalDamageDealed - record.TotalDamageTaken));
        foreach (var player in players)
        {
            var finish = Assert.Single(player.All<BattleFinishEvent>());
            Assert.Equal(winner, finish.BattleResult.Value.VictoryTeamIndex);
            Assert.Equal(intermediateFlag, finish.IsIntermediateResult.IsInitialized ? finish.IsIntermediateResult.Value : null);
        }

        return result;
    }
}
