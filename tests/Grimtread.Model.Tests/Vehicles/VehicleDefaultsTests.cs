/*
 * Fixes the values a vehicle has when its config leaves a key out. DefaultsTable.AssertEqual
 * compares a new VehicleConfig with the table, where each row gives the property, its JSON key and
 * the default written as JSON. A default therefore acts on every vehicle whose entry omits that
 * key: a sniper entry without "health" loads with 100. Changing a number here means changing the
 * balance of those vehicles, not only a test. Text defaults such as "bullet" also fix how the enum
 * value is spelled in JSON.
 */
using Grimtread.Model.Vehicles;

namespace Grimtread.Model.Tests.Vehicles;

/// <summary>
/// Other tests calculate from these defaults and need updating with them. VehicleSlotTests starts
/// from 100 health, 6 shells, speed 8, range 18 and ammo speed 36, so its expected 120 health is
/// 100 plus two talents of 10 percent. VehicleConfigStorageTests needs IsAvailable to be true,
/// because most of its entries do not mention it, and needs an aim limit of 180 to mean that there
/// is no limit.
/// </summary>
public sealed class VehicleDefaultsTests
{
    /// <summary>
    /// Keys often differ from the property names: Aim properties use scope_, Ammo properties use
    /// projectile_ and AbilityIdentifier is stored as perk. A key has to be copied exactly as it is
    /// spelled in the table, since a config that uses another spelling would not set the property.
    /// Several limits start equal to their base value, such as both cone angles at 30 and the
    /// standing, moving and charged ranges at 18, so a vehicle that sets only one of such a pair
    /// makes the two differ.
    /// </summary>
    [Fact]
    public void The_default_vehicle_is_a_plain_common_tank() => DefaultsTable.AssertEqual(
        new VehicleConfig(),
        """
        Price                   price                           0
        Name                    name                            null
        Rarity                  rarity                          "common"
        Type                    type                            "cannon_light"
        IsAvailable             is_available                    true
        AdvantageFactor         advantage                       1
        AdvantageFactorByLevel  advantage_factor_by_level       0.05
        Standoff                standoff                        null
        ShotIdentifier          fire_type                       "fire_medium"
        ShotMode                fire_mode                       "fire_single"
        AbilityIdentifier       perk                            "perk_lm"
        Aim                     scope_type                      "direction"
        AimConeAngle            scope_cone_angle                30
        AimConeAngleMax         scope_cone_angle_max            30
        AimExtension            scope_extension                 0
        CutRatio                cut_ratio                       0.3
        CutRatioMax             cut_ratio_max                   0.3
        AimWidth                scope_width                     1
        AimOffset               scope_offset                    5
        AimAngleLimit           scope_angle_limit               180
        AutoAimRange            auto_aim_range                  22
        AutoShotDelay           auto_shot_delay                 0.1
        Levels                  levels                          []
        WeightCapacity          weight_capacity                 3
        Mass                    mass                            300
        SizeX                   collider_size_x                 2.5
        SizeY                   collider_size_y                 3.2
        Health                  health                          100
        RamDamage               ram_damage                      100
        ShootOffset             shoot_offset                    2
        TowerOffset             tower_offset                    0
        ForwardMaxSpeed         fwd_max_speed                   8
        RearMaxSpeed            rear_max_speed                  8
        MaxAngularSpeed         angular_max_speed               1800
        AimingMaxSpeed          aiming_max_speed                8
        Braking                 braking                         15
        Steering                steering                        11
        Acceleration            acceleration                    20
        ChangeDirAcceleration   change_dir_acceleration         20
        IsOnlyForwardMoving     is_only_forward_moving          true
        MaxAmmo                 max_ammo                        6
        ReloadPeriod            reload_period                   1
        ShootingCooldown        shoot_cooldown                  0.3
        ReloadingCooldown       reload_cooldown                 0.15
        Ammo                    projectile_type                 "bullet"
        AmmoDamage              projectile_damage               5
        AmmoDamageCharged       projectile_damage_charged       2
        AmmoMinRange            projectile_range_min            0
        AmmoMaxRangeStanding    projectile_range_max            18
        AmmoMaxRangeCharged     projectile_range_max_charged    18
        AmmoTimeToMaxRange      projectile_time_to_max_range    3
        AmmoCharging            projectile_charging             false
        AmmoTimeToShot          projectile_time_to_shot         1
        AmmoMaxRangeMoving      projectile_range_max_moving     18
        AmmoRangeChangeFactor   projectile_range_change_speed   2
        AmmoSpeed               projectile_speed                36
        AmmoWidth               projectile_width                0
        AmmoExplosionRadius     projectile_explosion_radius     0
        AmmoPerCascade          projectile_per_cascade          1
        CascadeInterval         sequence_interval               0.05
        CascadeSpreading        sequence_spreading              true
        CascadeReversive        sequence_reversive              false
        CascadeMoving           sequence_moving                 false
        BodyGearUnlockLevel     body_gear_unlock_level          1
        EngineGearUnlockLevel   engine_gear_unlock_level        1
        CannonGearUnlockLevel   cannon_gear_unlock_level        1
        AbilityPowerMultiplier  ability_power_multipliyer       1
        AbilityPowerSpawnBonus  ability_power_spawn_bonus       0
        ViewRadius              view_radius                     6
        MinPartAmount           min_part_amount                 100
        """);
}
