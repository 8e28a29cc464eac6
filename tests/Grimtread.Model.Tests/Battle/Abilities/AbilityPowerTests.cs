/*
 * Checks how an ability gains power, when it may be used and what survives the loss of its
 * vehicle. Tests build a TestBattle, adjust the static game or play config, then act through
 * battle.Hurt or AbilitySystem and read the result back as raw power or as a ratio of
 * PowerRequired. Config changes come after the battle is created and before the hit they should
 * affect. Spawning the same player again is how carry-over between vehicles is observed, and
 * Listener records the uses that the world reports.
 */
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Abilities;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Play;
using Grimtread.Model.Rules;
using Grimtread.Model.Vehicles;
using Vek.Core.Geometry;
using Vek.Simulation.Characters;
using Vek.Testing;

namespace Grimtread.Model.Tests.Battle.Abilities;

public sealed class AbilityPowerTests
{
    /// <summary>
    /// Builds a new config on each access, so tests do not share one instance. With 10 required,
    /// the load ratio is simply the power divided by 10.
    /// </summary>
    private static AbilityDashConfig Dash => new() { PowerRequired = 10 };

    /// <summary>
    /// Expected values are written as the formula they check. The deadly row gives 2 * (0.5 + 1 +
    /// 3) = 9, because only the 300 health actually removed counts and the kill adds 0.5. The
    /// largest result stays below the required 10, so the cap never hides a wrong sum.
    /// </summary>
    [Theory]
    [InlineData(DamageType.Regular, 100, false, 2 * (1 + 0.01f * 100))]
    [InlineData(DamageType.Regular, 5000, true, 2 * (0.5f + 1 + 0.01f * 300))] // the victim had only 300 health left
    [InlineData(DamageType.Collision, 100, false, 2 * 0.02f * 100)]
    [InlineData(DamageType.Ability, 100, false, 0.5f * 2 * (1 + 0.03f * 100))]
    [InlineData(DamageType.DeathArea, 100, false, 0)]
    public void Dealing_damage_charges_the_ability(byte damageType, int damage, bool isDeadly, float expected)
    {
        using var battle = new TestBattle();
        // The factors are distinct per damage type, so a hit charged with the wrong one gives a
        // different total. The leading 1 in the formulas and the 0.5 of the Ability row are not
        // assigned here.
        var load = GameConfigStorage.ConfigModel.AbilityLoad;
        (load.DamageMultiplayerFactor, load.KillingIndependentFactor) = (0.01f, 0.5f);
        load.DamageMultiplayerFactorCollision = 0.02f;
        load.DamageMultiplayerFactorAbility = 0.03f;
        var shooter = battle.AddVehicle(vehicle: new VehicleConfig { AbilityPowerMultiplier = 2 }, ability: Dash);
        var victim = battle.AddVehicle(team: 2, vehicle: new VehicleConfig { Health = 300 });

        battle.Hurt(victim, shooter, damage, damageType);

        var ability = battle.System<AbilitySystem>().GetAbilityByCharacterId(shooter.CharacterId)!;
        Assert.Equal(isDeadly, victim.Health == 0);
        Assert.Equal(expected, ability.AbilityPower, 4);
        Assert.Equal(expected / 10, shooter.GetAbilityPowerLoadRatio(), 4);
    }

    /// <summary>
    /// The order matters: the chest and the zero-damage hit come while charging is still enabled,
    /// and only the last hit runs with AbilityDamageLoad off. Switching it off earlier would make
    /// the first two checks meaningless.
    /// </summary>
    [Fact]
    public void Chests_misses_and_battles_with_charging_disabled_add_no_power()
    {
        using var battle = new TestBattle();
        var shooter = battle.AddVehicle(ability: Dash);
        var victim = battle.AddVehicle(team: 2);
        var chest = battle.World.CharacterSystem.CreateCharacter(new CharacterSystem.CharacterDesc
        {
            GenerateCharacterId = true,
            Health = 100,
            CharacterConfig = new CharacterConfig { ConfigId = OrvaneConfigurator.ChestBoosterConfigId(), MaxHealth = 100 },
        })!;

        battle.Hurt(chest, shooter, 10);
        battle.Hurt(victim, shooter, 0);
        PlayConfigStorage.PlayConfig.Mode.AbilityDamageLoad = false;
        battle.Hurt(victim, shooter, 10);

        // Proves that the chest really was a chest and really lost 10 health, so the missing power
        // is not due to a hit that failed.
        Assert.Equal((CharacterType.Chest, 90), (chest.CharacterType, chest.Health));
        Assert.Equal(0, shooter.GetAbilityPowerLoadRatio());
    }

    /// <summary>
    /// Three kinds of state are put on the first vehicle's ability: power, the infinite flag and
    /// power-ups. After the respawn only the power may be left, at 7 of 10.
    /// </summary>
    [Fact]
    public void Only_the_ability_power_carries_over_to_the_next_vehicle()
    {
        using var battle = new TestBattle(GameMode.BattleRoyal);
        GameConfigStorage.ConfigModel.BattleRoyal.PowerUpAbilityFactorImprovements = [0.1f];
        GameConfigStorage.ConfigModel.BattleRoyal.PowerUpAbilityDeltaImprovements = [];
        var player = battle.AddPlayer(ability: new AbilityMinesConfig { PowerRequired = 10, Damage = 50 });
        var system = battle.System<AbilitySystem>();
        var first = battle.Spawn(player);
        system.SetPower(first, 7);
        system.SetAbilityInfinite(first);
        // Three levels at 0.1 each add up to 50 * 1.3 = 65; compounding would give 66.55. The
        // single list entry serves all three levels.
        system.PowerUpAbility(first, 3);
        var old = system.GetAbilityByCharacterId(first.CharacterId)!;
        Assert.Equal((65, 65), (old.CurrentAbilityConfig.Damage, old.CurrentAbilityAmmoConfig!.Damage));

        // The hit exceeds the vehicle's health, and the tick lets the battle remove the wreck
        // before the same player spawns again.
        battle.Hurt(first, null, 5000);
        battle.Tick();
        var second = battle.Spawn(player);

        var ability = system.GetAbilityByCharacterId(second.CharacterId)!;
        Assert.False(old.HasVehicle);
        Assert.Equal((0.7f, 50, false), (second.GetAbilityPowerLoadRatio(), ability.CurrentAbilityConfig.Damage, ability.IsInfinite));

        // An emptied ability must carry over as zero too, rather than bringing back the 7 stored
        // from the first vehicle.
        system.SetPower(second, 0);
        battle.Hurt(second, null, 5000);
        battle.Tick();
        Assert.Equal(0, battle.Spawn(player).GetAbilityPowerLoadRatio());
    }

    /// <summary>
    /// ActivateAbility accepts slightly less than full power: 9.8 of 10 is refused and 9.9 is
    /// accepted, while GetCanUseAbility still says no at 9.9. A successful use spends the power, so
    /// an immediate second attempt fails.
    /// </summary>
    [Fact]
    public void A_charged_ability_can_be_used_once_and_notifies_listeners()
    {
        using var battle = new TestBattle();
        var listener = new Listener();
        battle.World.AttachHandlers(listener);
        var vehicle = battle.AddVehicle(ability: Dash);
        var system = battle.System<AbilitySystem>();

        system.SetPower(vehicle, 9.8f);
        Assert.False(system.ActivateAbility(vehicle.CharacterId, Vector2.Up));
        system.SetPower(vehicle, 9.9f);
        Assert.False(vehicle.GetCanUseAbility()); // its own client waits for the cooldown
        Assert.True(system.ActivateAbility(vehicle.CharacterId, Vector2.Up));
        Assert.False(system.ActivateAbility(vehicle.CharacterId, Vector2.Up));

        // Being infinite does not fill the ability by itself here, so it is charged once; after
        // that, repeated uses need no new charge.
        system.SetAbilityInfinite(vehicle);
        system.ChargeAbility(vehicle);
        Assert.True(vehicle.GetCanUseAbility());
        Assert.True(system.ActivateAbility(vehicle.CharacterId, Vector2.Up));
        Assert.True(system.ActivateAbility(vehicle.CharacterId, Vector2.Up));

        // Three entries match the one normal and two infinite uses, so refused attempts must not
        // reach the listener.
        Assert.Equal(Enumerable.Repeat((AbilityConfig.Identifier.Dash, vehicle), 3), listener.Used);
    }

    /// <summary>
    /// A booster adds a share of the required power: 7 + 0.2 * 10 = 9, and the next one would reach
    /// 11 but is cut to 10.
    /// </summary>
    [Fact]
    public void Boosters_charge_up_to_the_maximum_and_do_nothing_for_a_full_ability()
    {
        using var battle = new TestBattle();
        PlayConfigStorage.PlayConfig.Mode.BoosterAddPower = 0.2f;
        var vehicle = battle.AddVehicle(ability: Dash);
        var system = battle.System<AbilitySystem>();
        system.SetPower(vehicle, 7);

        system.AddAbility(vehicle);
        Assert.Equal((0.9f, false), (vehicle.GetAbilityPowerLoadRatio(), system.IsMax(vehicle)));
        system.AddAbility(vehicle);
        Assert.Equal((1f, true), (vehicle.GetAbilityPowerLoadRatio(), system.IsMax(vehicle)));
        Assert.Same(system, battle.World.FindSystem<IAbilityPower>());
    }

    /// <summary>
    /// PopAddedAbilities hands over the new abilities and empties its queue, so a second call
    /// returns nothing. A vehicle without an ability is not queued, and trying to activate one
    /// returns false and logs exactly one error instead of throwing.
    /// </summary>
    [Fact]
    public void The_room_is_notified_of_each_new_ability_once()
    {
        using var battle = new TestBattle();
        using var log = new LogCapture();
        var system = battle.System<AbilitySystem>();
        var vehicle = battle.AddVehicle(ability: Dash);
        var withoutAbility = battle.AddVehicle();

        Assert.Equal([vehicle.CharacterId], system.PopAddedAbilities().Select(ability => ability.CharacterId));
        Assert.Empty(system.PopAddedAbilities());
        Assert.False(system.ActivateAbility(withoutAbility.CharacterId, Vector2.Up));
        Assert.Equal(["[Error] ability system :: no attached ability"], log.Errors);
    }

    /// <summary>
    /// Implements no interface; the attribute on its method is what marks it as a handler for
    /// AttachHandlers. It keeps the ConfigId rather than the config, so entries compare by value.
    /// </summary>
    public sealed class Listener
    {
        public List<(AbilityConfig.Identifier Ability, Vehicle Vehicle)> Used { get; } = [];

        [AbilityUsedHandler]
        public void OnAbilityUsed(AbilityConfig ability, Vehicle vehicle) => Used.Add((ability.ConfigId, vehicle));
    }
}
