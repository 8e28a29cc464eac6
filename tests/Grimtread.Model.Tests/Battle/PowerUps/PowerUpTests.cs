/*
 * Checks how PowerUpSystem changes health, gun damage and ability damage by game mode. A test
 * creates the battle, fills the improvement tables with SetTables, activates the system and sets a
 * number of power-ups on a vehicle. It then compares the vehicle's health and the damage of real
 * shots with the expected values.
 */
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle.PowerUps;
using Grimtread.Model.Rules;
using Grimtread.Model.Tests.Battle.Abilities;

namespace Grimtread.Model.Tests.Battle.PowerUps;

public sealed class PowerUpTests
{
    // Five power-ups: 10 % and 20 points of health, 20 % of damage, 30 % of the ability for each.
    [Theory]
    [InlineData(GameMode.BattleRoyal, 1600, 800, 200, 250)]
    [InlineData(GameMode.BattleIO, 1600, 800, 200, 250)]
    [InlineData(GameMode.Tutorial, 1600, 800, 100, 100)]
    [InlineData(GameMode.TeamDeathmatch, 1000, 500, 100, 100)]
    public void Power_ups_make_a_vehicle_stronger_by_the_tables_of_its_mode(
        GameMode mode, int maxHealth, int health, int shotDamage, int abilityDamage)
    {
        using var battle = new TestBattle(mode);
        // Has to follow the creation of the battle, whose constructor loads the GameConfigStorage
        // that SetTables fills.
        SetTables();
        battle.System<PowerUpSystem>().Activate();
        var vehicle = battle.AddVehicle(ability: new AbilityAirStrikeConfig { Damage = 100 });
        battle.Hurt(vehicle, null, 500);

        battle.System<PowerUpSystem>().SetPowerUp(vehicle, 3);
        // The number replaces the earlier one: 5 in total, not 3 + 5. Maximum health becomes 1000
        // * 1.5 + 5 * 20 = 1600, and the remaining 500 grows in proportion to 800. In the two
        // battle modes a shot does 100 * 2 = 200 and the ability 100 * 2.5 = 250.
        battle.System<PowerUpSystem>().SetPowerUp(vehicle, 5);

        Assert.Equal(
            (maxHealth, health, shotDamage, abilityDamage),
            (vehicle.MaxHealth, vehicle.Health, battle.Shoot(vehicle, 0, 9).Damage, battle.AbilityOf(vehicle).CurrentAbilityConfig.Damage));
    }

    [Fact]
    public void Power_ups_apply_only_where_enabled_and_are_lost_on_death()
    {
        using var battle = new TestBattle(GameMode.BattleRoyal);
        SetTables();
        var player = battle.AddPlayer();
        var bot = battle.AddVehicle(isBot: true);
        var vehicle = battle.Spawn(player);
        var system = battle.System<PowerUpSystem>();
        // The system is not active yet, so this call changes nothing.
        system.SetPowerUp(vehicle, 5);
        Assert.Equal((1000, 100), (vehicle.MaxHealth, battle.Shoot(vehicle, 0, 9).Damage));

        system.ActivateForRealPlayers();
        system.SetPowerUp(vehicle, 5);
        system.SetPowerUp(bot, 5);
        Assert.Equal((1600, 1000), (vehicle.MaxHealth, bot.MaxHealth));
        Assert.Equal((200, 100), (battle.Shoot(vehicle, 0, 9).Damage, battle.Shoot(bot, 0, 9).Damage));

        battle.Hurt(vehicle, null, 5000);
        // The killed vehicle is removed on this tick, before the same player spawns again without
        // power-ups.
        battle.Tick();
        var next = battle.Spawn(player);
        Assert.Equal((1000, 100), (next.MaxHealth, battle.Shoot(next, 0, 9).Damage));
    }

    [Fact]
    public void Power_ups_apply_to_every_gun_shot_including_the_stealth_shot()
    {
        using var battle = new TestBattle(GameMode.BattleRoyal);
        SetTables();
        battle.System<PowerUpSystem>().Activate();
        var vehicle = battle.AddVehicle(ability: new AbilityStealthConfig { Damage = 40, Lifetime = 5 });
        battle.System<PowerUpSystem>().SetPowerUp(vehicle, 5);
        battle.Use(vehicle, 0, 1);

        var stealthDamage = battle.AbilityOf(vehicle).CurrentAbilityConfig.Damage;
        // The ability's own damage is improved too, from 40 to 40 * 2.5 = 100, so the first shot
        // does 300. That shot uses up the stealth bonus, and the next two do the plain 200.
        Assert.Equal([200 + stealthDamage, 200, 200], Enumerable.Range(0, 3).Select(_ => battle.Shoot(vehicle, 0, 9).Damage));
    }

    private static void SetTables()
    {
        foreach (GameConfigModel.PowerUpModeModel mode in new GameConfigModel.PowerUpModeModel[]
        {
            GameConfigStorage.ConfigModel.BattleRoyal, GameConfigStorage.ConfigModel.BattleIO,
        })
        {
            (mode.PowerUpHealthFactorImprovements, mode.PowerUpHealthDeltaImprovements) = ([0.1f], [20]);
            // A single entry serves for each of the five power-ups, as the expected values show.
            mode.PowerUpDamageFactorImprovements = [0.2f];
            mode.PowerUpAbilityFactorImprovements = [0.3f];
        }
    }
}
