/*
 * Checks how a vehicle slot combines base config, level upgrades, talents, abilities and gear into
 * the values used in play. The ConfigFiles field makes small storages available through
 * Application, where the tests and the slot methods find them, and Dispose removes them again.
 * xUnit builds a new instance per test case, so each starts with fresh storages. Expected numbers
 * come from the JSON below and, for keys it omits, from the defaults of VehicleConfig.
 * VehicleLevelModule is tested against the same level and talent data.
 */
using Grimtread.Model.Abilities;
using Grimtread.Model.Equipment;
using Grimtread.Model.Vehicles;
using Vek.Core.Configuration;
using Vek.Testing;
using Identifier = Grimtread.Model.Vehicles.VehicleConfig.Identifier;

namespace Grimtread.Model.Tests.Vehicles;

public sealed class VehicleSlotTests : IDisposable
{
    /// <summary>
    /// Talent ids are not written in the JSON; they follow from position, counting a talent before
    /// its children. The sniper's health talent is 1, ammo 2, the damage talent nested under it 3,
    /// and the null uses up 4, so reload is 5 and projectile speed 12. Inserting a talent in the
    /// middle shifts the ids after it, including those used in the tests.
    /// </summary>
    private readonly ConfigFiles _configs = new(
        ConfigFiles.Load<VehicleConfigStorage>(
            """
            {
                "vehicle_sniper": {
                    "rarity": "rare", "perk": "perk_turret", "levels": [10, 30, 60], "projectile_damage": 99, "projectile_width": 2},
                "vehicle_mlrs": {}
            }
            """),
        ConfigFiles.Load<AbilityConfigStorage>("""{"perk_turret": {"__type": "perk_turret_config", "damage": 55, "health": 100}}"""),
        ConfigFiles.Load<AbilityUpgradeConfigStorage>("""{"perk_turret_level_2": {"ability": [12.9, 1.5]}}"""),
        ConfigFiles.Load<VehicleUpgradeRequirementsStorage>("""{"rare_level_4": {"cost": 700, "experience": 20}}"""),
        ConfigFiles.Load<VehicleUpgradeConfigStorage>(
            """
            {
                "vehicle_sniper_level_1": {},
                "vehicle_sniper_level_2": {"hp": 10, "damage": 2, "speed": 0.5, "range": 3, "weight_capacity": 1},
                "vehicle_sniper_level_3": {"hp": 1000},
                "vehicle_sniper_level_5": {}
            }
            """),
        ConfigFiles.Load<VehicleTalentsConfigStorage>(
            """
            {
                "undefined": {"first_talent": {"type": "add_ammo", "value": 1}},
                "vehicle_boss": {"first_talent": null},
                "vehicle_sniper": {"first_talent": {"type": "add_health_factor", "value": 0.1, "next_talents": [
                    {"type": "add_ammo", "value": 1.9, "next_talents": [{"type": "add_damage_factor", "value": 0.25}]},
                    null,
                    {"type": "reduce_reload_factor", "value": 0.6},
                    {"type": "reduce_ability_power_required_factor", "value": 0.75},
                    {"type": "add_ability_damage_factor", "value": 0.1},
                    {"type": "add_speed_factor", "value": 0.5},
                    {"type": "add_projectile_size_factor", "value": 0.5},
                    {"type": "add_ability_range_factor", "value": 0.2},
                    {"type": "add_projectile_range_factor", "value": 0.5},
                    {"type": "add_projectile_speed_factor", "value": 0.5}]}}
            }
            """));

    public void Dispose() => _configs.Dispose();

    [Fact]
    public void Talents_stack_and_never_make_a_value_negative()
    {
        // Repeated ids add up: two health talents give 100 * 1.2 = 120, and two reload talents
        // would give 1 - 1.2, which is held at 0. Whole values are cut off, so 1.9 shells add 1
        // and a quarter of 99 damage adds 24. The hp of 1000 for level 3 is not part of this
        // result.
        var slot = new VehicleSlot { VehicleConfigId = Identifier.Sniper, Level = 3, Talents = [1, 1, 2, 3, 5, 5, 8, 9, 11, 12] };

        var vehicle = slot.GetCurrentLevelConfig(UserCategory.A);

        Assert.Equal((120, 7, 99 + 24, 0f), (vehicle.Health, vehicle.MaxAmmo, vehicle.AmmoDamage, vehicle.ReloadPeriod));
        // Speed and range talents reach fewer values than upgrades do: aiming speed stays at 8 and
        // the moving range at 18, while a level upgrade raises both.
        Assert.Equal((12, 12, 8), (vehicle.ForwardMaxSpeed, vehicle.RearMaxSpeed, vehicle.AimingMaxSpeed));
        Assert.Equal((3, 54), (vehicle.AmmoWidth, vehicle.AmmoSpeed));
        Assert.Equal((27, 18), (vehicle.AmmoMaxRangeStanding, vehicle.AmmoMaxRangeMoving));
        // The bonuses are applied to a copy, so the stored config keeps its 100 health.
        Assert.Equal(100, Application.Get<VehicleConfigStorage>().GetConfig(Identifier.Sniper)!.Health);
    }

    [Fact]
    public void Talents_for_the_ability_change_the_ability_alone()
    {
        // Ten percent of 55 is 5.5, cut to 5. Two power talents of 0.75 would pass below zero, so
        // PowerRequired stops at 0. The vehicle's own health stays at 100.
        var slot = new VehicleSlot { VehicleConfigId = Identifier.Sniper, Talents = [6, 6, 7, 10] };

        var ability = slot.GetAbilityConfig(-1)!;

        Assert.Equal((55 + 5, 0f, 12f), (ability.Damage, ability.PowerRequired, ability.MaxRange));
        Assert.Equal(AbilityConfig.Identifier.Turret, slot.GetAttachedAbility());
        Assert.Equal(100, slot.GetCurrentLevelConfig(UserCategory.A).Health);
    }

    [Fact]
    public void A_talent_that_the_tree_does_not_have_is_logged_and_the_others_still_count()
    {
        using var log = new LogCapture();

        // The hole 4 and the unknown 99 each log an error and are skipped, and talent 1 between
        // them still raises health from 100 to 110.
        var vehicle = VehicleSlot.GetLevelConfig(Identifier.Sniper, 1, [4, 1, 99]); // 4 is the hole in the tree

        Assert.Equal(110, vehicle.Health);
        Assert.Equal(
            ["[Error] no talent with id = 4 for vehicle = Sniper", "[Error] no talent with id = 99 for vehicle = Sniper"], log.Errors);
    }

    [Fact]
    public void Vehicles_without_a_tree_of_their_own_share_the_common_one()
    {
        var trees = Application.Get<VehicleTalentsConfigStorage>();

        // MLRS has no entry and Boss has one with a null first talent; both fall back to the
        // "undefined" tree. Its ammo talent turns 6 shells into 7.
        Assert.Equal([1, 2, 3, 5, 6, 7, 8, 9, 10, 11, 12], trees.GetConfig(Identifier.Sniper)!.TalentsIds);
        Assert.Equal(7, VehicleSlot.GetLevelConfig(Identifier.MLRS, 1, [1]).MaxAmmo);
        Assert.Same(trees.GetConfig(Identifier.Undefined), trees.GetConfig(Identifier.Boss));
    }

    [Fact]
    public void Upgrades_hold_total_bonuses_and_the_first_gap_caps_the_level()
    {
        var slot = new VehicleSlot { VehicleConfigId = Identifier.Sniper, Level = 1 };

        var next = slot.GetNextLevelConfig(UserCategory.A);

        // The upgrade adds fixed amounts to the base values: 99 + 2 damage, 3 + 1 capacity, 8 +
        // 0.5 for the three speeds and 18 + 3 for both ranges.
        Assert.Equal((110, 101, 4), (next.Health, next.AmmoDamage, next.WeightCapacity));
        Assert.Equal((8.5f, 8.5f, 8.5f), (next.ForwardMaxSpeed, next.RearMaxSpeed, next.AimingMaxSpeed));
        Assert.Equal((21, 21), (next.AmmoMaxRangeStanding, next.AmmoMaxRangeMoving));

        // Level 4 has no entry, so 3 is the maximum even though 5 exists. Asking for the next
        // level then returns the plain config without bonuses, but the price is still found, under
        // rare_level_4: rarity plus the next level.
        slot.Level = 3;
        Assert.True(slot.IsMaxLevel(UserCategory.A));
        Assert.Equal(100, slot.GetNextLevelConfig(UserCategory.A).Health);
        Assert.Equal(700, slot.GetUpgradeRequirements(UserCategory.A)!.Cost);
        Assert.Null(VehicleSlot.GetUpgradeRequirements(Identifier.MLRS, 3, UserCategory.A));

        var upgrades = Application.Get<VehicleUpgradeConfigStorage>();
        Assert.Equal((3, 0), (upgrades.GetMaxLevel(Identifier.Sniper), upgrades.GetMaxLevel(Identifier.MLRS)));
    }

    [Fact]
    public void An_ability_takes_the_upgrade_of_the_level_that_is_asked_for()
    {
        var plain = (AbilityTurretConfig)VehicleSlot.GetAbilityConfig(Identifier.Sniper, 1)!;
        var upgraded = (AbilityTurretConfig)VehicleSlot.GetAbilityConfig(Identifier.Sniper, 2)!;

        Assert.Equal((55, 100), (plain.Damage, plain.Health));
        // The upgrade list is positional, damage first and health second, and both are cut to
        // whole numbers: 12.9 adds 12 and 1.5 adds 1. Level 1 has no entry and leaves the ability
        // plain.
        Assert.Equal((55 + 12, 100 + 1), (upgraded.Damage, upgraded.Health));
    }

    [Fact]
    public void A_slot_finds_the_gear_and_the_commander_that_are_fitted_to_it()
    {
        var slot = new VehicleSlot
        {
            BodyGearId = GearConfig.Identifier.GearBodySandwich,
            CannonGearId = GearConfig.Identifier.GearCannonRamer,
            CommanderId = CommanderConfig.Identifier.CommanderRU1,
        };
        GearSlot body = new() { GearConfigId = GearConfig.Identifier.GearBodySandwich };
        GearSlot cannon = new() { GearConfigId = GearConfig.Identifier.GearCannonRamer };
        CommanderSlot commander = new() { CommanderConfigId = CommanderConfig.Identifier.CommanderRU1 };

        // Setup matches by id, so the order of the lists does not matter and the empty commander
        // slot is passed over. The engine id was left at "none" and finds nothing.
        slot.Setup([cannon, body], [new CommanderSlot(), commander]);

        Assert.Equal((body, null, cannon, commander), (slot.BodyGearSlot, slot.EngineGearSlot, slot.CannonGearSlot, slot.CommanderSlot));

        // A second Setup replaces the earlier links, so empty lists clear them.
        slot.Setup([], []);
        Assert.Equal((null, null, null), (slot.BodyGearSlot, slot.CannonGearSlot, slot.CommanderSlot));
    }

    /// <summary>
    /// The levels 10, 30 and 60 are running totals. At 45 the vehicle is in level 3, which began at
    /// 30: 15 won of the 30 needed. Reaching 60 sets IsMax without a fourth level, and beyond it
    /// the won amount keeps growing while progress stays at 1. Without levels the result is level 1
    /// with zero progress, not a division by zero.
    /// </summary>
    [Theory]
    [InlineData(Identifier.Sniper, 0, 1, 0, 10, 0f, false)]
    [InlineData(Identifier.Sniper, 9, 1, 9, 10, 0.9f, false)]
    [InlineData(Identifier.Sniper, 10, 2, 0, 20, 0f, false)]
    [InlineData(Identifier.Sniper, 45, 3, 15, 30, 0.5f, false)]
    [InlineData(Identifier.Sniper, 60, 3, 30, 30, 1f, true)]
    [InlineData(Identifier.Sniper, 5000, 3, 4970, 30, 1f, true)]
    [InlineData(Identifier.MLRS, 500, 1, 0, 0, 0f, false)] // the file gives it no levels
    public void Experience_determines_the_level(
        Identifier vehicle, int experience, int level, int won, int needed, float progress, bool isMax)
    {
        var module = new VehicleLevelModule(vehicle, experience, [1, 4, 2]);

        Assert.Equal((level, won, needed, isMax), (module.Level, module.ExpMin, module.ExpMax, module.IsMax));
        Assert.Equal(progress, module.LevelProgress, 5);
        // Ids missing from the vehicle's tree are dropped: 4 is the sniper's hole, and the common
        // tree used by MLRS has only 1. Each level after the first grants one talent, and the
        // number left does not fall below 0.
        Assert.Equal(vehicle == Identifier.Sniper ? [1, 2] : [1], module.Talents);
        Assert.Equal((level - 1, Math.Max(0, level - 1 - module.Talents.Count)), (module.TalentsTotal, module.TalentsLeft));
    }
}
