/*
 * Checks the health, damage and gold of wave enemies, and when the wave damage replaces that of
 * their guns. The base values come from the Waves table, indexed by level, and SetFactors sets the
 * factors for the player's first game in the global rules, on which the results of IOConfig
 * depend.
 */
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle.Waves;
using Grimtread.Model.Play;
using Grimtread.Model.Rules;
using Grimtread.Model.Tests.Battle.Abilities;
using Grimtread.Model.Vehicles;
using Grimtread.Model.Waves;

namespace Grimtread.Model.Tests.Battle.Waves;

public sealed class WaveEnemyTests
{
    private static readonly IOModeConfigStorage Waves = ConfigFiles.Load<IOModeConfigStorage>(
        """{"vehicle_tank_heavy_01": {"health": [100, 300], "damage": [10, 25]}}""");

    /// <summary>
    /// Level 0 in the first game gives 100 * 0.5 = 50 health and 10 * 2 = 20 damage. Level 7 uses
    /// the last entries, 300 and 25, and game index 1 lies past the only factor, so they stay as
    /// they are.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 50, 20)]
    [InlineData(1, 0, 150, 50)]
    [InlineData(7, 1, 300, 25)] // past the end of a list its last value stays, but a factor is 1
    public void Enemy_strength_scales_with_level_and_player_experience(int level, int gameIndex, int health, int damage)
    {
        using var battle = new TestBattle(GameMode.BattleIO, Waves);
        SetFactors(0.5f, 2);
        Assert.Equal(
            (health, damage),
            (IOConfig.GetHealth(VehicleConfig.Identifier.TankHeavy01, level, gameIndex),
                IOConfig.GetDamage(VehicleConfig.Identifier.TankHeavy01, level, gameIndex)));

        SetFactors(0.001f, 0.001f);
        // 100 * 0.001 would be 0.1, but an enemy has at least 1 health.
        Assert.Equal(1, IOConfig.GetHealth(VehicleConfig.Identifier.TankHeavy01, 0, 0));
    }

    [Fact]
    public void Later_enemies_are_worth_more()
    {
        using var battle = new TestBattle(GameMode.BattleIO, Waves);
        GameConfigStorage.ConfigModel.BattleIO.GoldForKillsInWave = new() { [1] = 10, [5] = 20 };

        // A wave takes the gold of the highest key that is not above it, so wave 4 still pays 10.
        // Wave 0 comes before the first key and pays 1.
        Assert.Equal([1, 10, 10, 20, 20], new[] { 0, 1, 4, 5, 99 }.Select(IOConfig.GetGoldForEnemy));
    }

    [Theory]
    [InlineData(GameMode.BattleIO, 50)]
    [InlineData(GameMode.BattleIOTutorial, 37)]
    public void Only_the_guns_of_enemies_deal_the_damage_of_the_waves(GameMode mode, int enemyDamage)
    {
        using var battle = new TestBattle(mode, Waves);
        SetFactors(1, 2);
        PlayConfigStorage.PlayConfig.Bots.TutorialDamageModifier = 0.25f;
        var enemy = battle.AddVehicle(isBot: true, ability: new AbilityAirStrikeConfig { Damage = 100 });
        enemy.Level = 1;
        enemy.DamageDealingMultiplier = 3;
        var player = battle.AddVehicle();
        // Before activation the gun deals its own 100 times the enemy's multiplier of 3.
        Assert.Equal(300, battle.Shoot(enemy, 0, 9).Damage);

        battle.System<IODamageSystem>().Activate(gameIndex: 0);
        // Now the table decides: 25 for level 1 times the factor 2 gives 50, and the multiplier of
        // 3 no longer counts. The tutorial's 37 fits 50 less a quarter, 37.5, with the fraction
        // dropped. The player's gun keeps its 100.
        Assert.Equal((enemyDamage, 100), (battle.Shoot(enemy, 0, 9).Damage, battle.Shoot(player, 0, 9).Damage));

        var shots = battle.WatchShots();
        battle.Use(enemy, 0, 9);
        // The air strike is not a gun, so it keeps its own damage with the multiplier: 100 * 3.
        Assert.Equal(300, Assert.Single(shots).Damage);
    }

    private static void SetFactors(float health, float damage)
    {
        var rules = GameConfigStorage.ConfigModel.BattleIO;
        (rules.GameIndexHealthFactor, rules.GameIndexDamageFactor) = ([health], [damage]);
    }
}
