/*
 * Checks the counters that StatisticsSystem keeps for owners and teams. The constructor starts a
 * battle, and the tests then cause damage, shots, pickups, deaths and scores through TestBattle
 * and the world's systems. They read the results through Of, which finds them by owner, so they
 * outlive the vehicle that earned them.
 */
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.ControlPoints;
using Grimtread.Model.Battle.Statistics;
using Grimtread.Model.Tests.Battle.Abilities;
using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Simulation.Characters;
using Vek.Simulation.Collectables;
using Vek.Testing;

namespace Grimtread.Model.Tests.Battle.Statistics;

public sealed class StatisticsTests : IDisposable
{
    private readonly TestBattle _battle = new();
    private readonly StatisticsSystem _statistics;

    public StatisticsTests()
    {
        _statistics = _battle.System<StatisticsSystem>();
        _battle.Start();
    }

    public void Dispose() => _battle.Dispose();

    [Fact]
    public void The_last_hit_makes_the_kill_and_the_others_assist()
    {
        var victim = _battle.AddVehicle();
        var (first, second, killer) = (_battle.AddVehicle(team: 2), _battle.AddVehicle(team: 2), _battle.AddVehicle(team: 2));
        _battle.Hurt(victim, first, 200);
        _battle.Hurt(victim, killer, 200);
        _battle.Hurt(victim, second, 200);
        _battle.Hurt(victim, first, 100);
        // Only damage that takes health away counts. The victim has 1000 - 700 = 300 left, so the
        // killer is credited with 200 + 300 = 500, of which 300 by ability.
        _battle.Hurt(victim, killer, 1000, DamageType.Ability);
        _battle.Tick();

        Assert.Equal((1, 0, 0, 1000), (Of(victim).Deaths, Of(victim).Kills, Of(victim).Assists, Of(victim).TotalDamageTaken));
        Assert.Equal((1, 1, 0, 500), (Of(killer).Kills, Of(killer).AbilityKills, Of(killer).Assists, Of(killer).TotalDamageDealed));
        Assert.Equal((500, 300, 1), (Of(killer).EnemyVehicleDamaged, Of(killer).AbilityEnemyVehicleDamaged, Of(killer).MaxKillStreak));
        // Two hits by the same attacker still make one assist, and the killer gets none for their
        // own kill.
        Assert.Equal((0, 1, 300), (Of(first).Kills, Of(first).Assists, Of(first).TotalDamageDealed));
        Assert.Equal(1, Of(second).Assists);
    }

    [Fact]
    public void An_environmental_death_credits_no_killer()
    {
        using var log = new LogCapture();
        var victim = _battle.AddVehicle(ability: new AbilityDashConfig());
        var enemy = _battle.AddVehicle(team: 2, ability: new AbilityDashConfig());
        _battle.Hurt(victim, enemy, 300);
        // With no damager, the 700 health still left is booked under owner id 0 as damage but not
        // as a kill. The enemy who did the first 300 gets an assist.
        _battle.Hurt(victim, null, 1000, DamageType.DeathArea);
        _battle.Tick();

        Assert.Equal((1, 1, 0), (Of(victim).Deaths, Of(enemy).Assists, Of(enemy).Kills));
        Assert.Equal((0, 700), (_statistics.CreateOrGetStatisticsFor(0).Kills, _statistics.CreateOrGetStatisticsFor(0).TotalDamageDealed));
        Assert.Empty(log.Errors);
    }

    [Fact]
    public void Bases_shots_and_abilities_have_counters_of_their_own()
    {
        var shooter = _battle.AddVehicle(ability: new AbilityDashConfig());
        var radar = AddRadar();
        var shot = _battle.Shoot(shooter, 0, 9);
        _battle.World.DamageSystem.ProcessDamage(radar, shooter, 70, shot);
        // The same shot hits again: its damage adds up, but it counts as one ammo that hit. Base
        // damage is 70 + 70 + 30 = 170, with the ability's 30 included.
        _battle.World.DamageSystem.ProcessDamage(radar, shooter, 70, shot);
        _battle.Shoot(shooter, 0, -9);
        _battle.Hurt(radar, shooter, 30, DamageType.Ability);
        _battle.Use(shooter, 0, 1);

        var result = Of(shooter);
        Assert.Equal((170, 30, 0), (result.EnemyBaseDamaged, result.AbilityEnemyBaseDamaged, result.EnemyVehicleDamaged));
        Assert.Equal((2, 1, 1), (result.TotalShotsCount, _statistics.GetTargetHitAmmosCount(shooter.OwnerId), result.AbilityUsageCount));
    }

    [Fact]
    public void Carried_items_are_lost_with_the_vehicle()
    {
        var player = _battle.AddPlayer();
        var vehicle = _battle.Spawn(player);
        // The same object is read before and after the death, because results belong to the owner
        // and not to the vehicle.
        var result = Of(vehicle);
        // No time has passed since the constructor started the battle, so the spawn carries the
        // start timestamp. A death timestamp of 0 means no death so far.
        Assert.Equal((_statistics.BattleStartTimestamp, 0), (result.LastSpawnTimestamp, result.LastDeathTimestamp));

        // Placed where the vehicle spawned, with no pickup time, so that a few ticks suffice
        // without moving.
        _battle.World.CollectableSystem.CreateCollectable(Vector2.Zero, new CollectableConfig { Radius = 1, PickupTime = 0 }, null);
        _battle.Tick(4);
        Assert.Equal((1, 1), (result.HoldedCollecatableCount, result.TotalCollectedCount));

        _battle.Hurt(vehicle, null, 1000);
        _battle.Tick();
        _battle.Spawn(player);
        Assert.Equal((0, 1), (result.HoldedCollecatableCount, result.TotalCollectedCount));
        // The death is dated by the last tick, and the respawn follows without another tick, so
        // both have the current timestamp.
        Assert.Equal((TimeInfo.GlobalTimestamp, TimeInfo.GlobalTimestamp), (result.LastSpawnTimestamp, result.LastDeathTimestamp));
    }

    [Fact]
    public void A_team_shares_the_score_of_a_point()
    {
        Character[] team = [_battle.AddVehicle(), _battle.AddVehicle(), _battle.AddVehicle()];
        _battle.System<ControlPointsSystem>().AddScore(new ControlPointsSystem.ControlPointInfo(1, 10, 1, team));
        // A point with nobody on it must still score for the team, without a division by zero.
        _battle.System<ControlPointsSystem>().AddScore(new ControlPointsSystem.ControlPointInfo(1, 5, 1, []));

        // Shares are whole numbers: 10 / 3 gives 3 to each and the remainder goes to nobody. The
        // team total keeps the full 10 + 5.
        Assert.Equal([3, 3, 3], team.Select(character => Of(character).ControlPointsScore));
        Assert.Equal(15, _statistics.ControlPointsTeamScore[1]);
    }

    [Fact]
    public void Battle_duration_counts_whole_seconds_from_the_start()
    {
        _battle.Tick(milliseconds: 3000);
        // Starts the count again, after the constructor's start 3 s earlier. The 65.9 s that
        // follow are cut to 65 s; counted from the first start, they would give 68.
        _statistics.OnBattleStarted();
        _battle.Tick(659, milliseconds: 100);
        Assert.Equal(65_000, _statistics.GetBattleDuration());
    }

    /// <summary>
    /// Creates an empty result on first use, so a character that has done nothing reads as zeros.
    /// </summary>
    private OpponentResult Of(Character character) => _statistics.CreateOrGetStatisticsFor(character.OwnerId);

    /// <summary>
    /// Creates a character that belongs to no TestBattle player. Its radar config id is what it has
    /// to be told from a vehicle by, so damage to it goes to the base counters.
    /// </summary>
    private Character AddRadar() => _battle.World.CharacterSystem.CreateCharacter(new CharacterSystem.CharacterDesc
    {
        GenerateCharacterId = true,
        Health = 1000,
        CharacterConfig = new CharacterConfig { ConfigId = OrvaneConfigurator.CharacterRadarConfigId(), MaxHealth = 1000 },
    })!;
}
