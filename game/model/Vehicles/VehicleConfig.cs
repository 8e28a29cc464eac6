using Grimtread.Model.Abilities;
using Newtonsoft.Json;
using Vek.Core.Collections;
using Vek.Core.Configuration;
using Vek.Core.Json;

namespace Grimtread.Model.Vehicles;

/// <summary>
/// One vehicle model: how it drives, aims, shoots and levels up. Modify only copies of it. Times are in seconds, distances in units of the
/// battle plane.
/// </summary>
[Serializable]
[JsonType("vehicle_config")]
public sealed partial class VehicleConfig
{
    [DictionaryKey]
    public Identifier ConfigId { get; set; }

    /// <summary>Accepted, but unused.</summary>
    [JsonProperty("price")]
    public int Price { get; set; }

    /// <summary>Accepted, but unused.</summary>
    [JsonProperty("name")]
    public string? Name { get; set; }

    /// <summary>The rarity, which decides the upgrade costs.</summary>
    [JsonProperty("rarity")]
    public RarityType Rarity { get; set; } = RarityType.Common;

    [JsonProperty("type")]
    public VehicleType Type { get; set; }

    /// <summary>Whether players and bots can have the vehicle.</summary>
    [JsonProperty("is_available")]
    public bool IsAvailable { get; set; } = true;

    /// <summary>The bots' estimate of the vehicle's strength at slot level 0.</summary>
    [JsonProperty("advantage")]
    public float AdvantageFactor { get; set; } = 1;

    [JsonProperty("advantage_factor_by_level")]
    public float AdvantageFactorByLevel { get; set; } = 0.05f;

    /// <summary>The distance that bots keep from enemies in battle royal, as fractions of the range, or null if they close in.</summary>
    [JsonProperty("standoff")]
    public Range<float>? Standoff { get; set; }

    [JsonProperty("fire_type")]
    public ShotConfig.Identifier ShotIdentifier { get; set; }

    [JsonProperty("fire_mode")]
    public ShotConfig.Mode ShotMode { get; set; }

    [JsonProperty("perk")]
    public AbilityConfig.Identifier AbilityIdentifier { get; set; }

    [JsonProperty("scope_type")]
    public AimType Aim { get; set; }

    /// <summary>Angle of the aim cone in degrees; for a charging gun, the uncharged value.</summary>
    [JsonProperty("scope_cone_angle")]
    public float AimConeAngle { get; set; } = 30;

    /// <summary>Angle of the aim cone at full charge, in degrees.</summary>
    [JsonProperty("scope_cone_angle_max")]
    public float AimConeAngleMax { get; set; } = 30;

    /// <summary>Length by which the aim indicator extends past the range, in units.</summary>
    [JsonProperty("scope_extension")]
    public float AimExtension { get; set; }

    /// <summary>Fraction of the aim cone that is cut off at its tip; for a charging gun, the uncharged value.</summary>
    [JsonProperty("cut_ratio")]
    public float CutRatio { get; set; } = 0.3f;

    /// <summary>The value of <see cref="CutRatio"/> at full charge.</summary>
    [JsonProperty("cut_ratio_max")]
    public float CutRatioMax { get; set; } = 0.3f;

    [JsonProperty("scope_width")]
    public float AimWidth { get; set; } = 1;

    [JsonProperty("scope_offset")]
    public float AimOffset { get; set; } = 5;

    /// <summary>Maximum angle between the gun and the hull's direction, in degrees; 180 or more for no limit.</summary>
    [JsonProperty("scope_angle_limit")]
    public float AimAngleLimit { get; set; } = 180;

    [JsonProperty("auto_aim_range")]
    public float AutoAimRange { get; set; } = 22;

    /// <summary>Accepted, but unused.</summary>
    [JsonProperty("auto_shot_delay")]
    public float AutoShotDelay { get; set; } = 0.1f;

    /// <summary>Experience at which each level ends, ascending.</summary>
    [JsonProperty("levels")]
    public List<int> Levels { get; set; } = [];

    [JsonProperty("weight_capacity")]
    public int WeightCapacity { get; set; } = 3;

    [JsonProperty("mass")]
    public float Mass { get; set; } = 300;

    /// <summary>Width of the collider.</summary>
    [JsonProperty("collider_size_x")]
    public float SizeX { get; set; } = 2.5f;

    /// <summary>Length of the collider.</summary>
    [JsonProperty("collider_size_y")]
    public float SizeY { get; set; } = 3.2f;

    [JsonProperty("health")]
    public int Health { get; set; } = 100;

    [JsonProperty("ram_damage")]
    public short RamDamage { get; set; } = 100;

    /// <summary>Distance from the centre to the muzzle.</summary>
    [JsonProperty("shoot_offset")]
    public float ShootOffset { get; set; } = 2;

    [JsonProperty("tower_offset")]
    public float TowerOffset { get; set; }

    [JsonProperty("fwd_max_speed")]
    public float ForwardMaxSpeed { get; set; } = 8;

    [JsonProperty("rear_max_speed")]
    public float RearMaxSpeed { get; set; } = 8;

    /// <summary>Maximum turn rate in degrees per second.</summary>
    [JsonProperty("angular_max_speed")]
    public float MaxAngularSpeed { get; set; } = 1800;

    [JsonProperty("aiming_max_speed")]
    public float AimingMaxSpeed { get; set; } = 8;

    [JsonProperty("braking")]
    public float Braking { get; set; } = 15;

    [JsonProperty("steering")]
    public float Steering { get; set; } = 11;

    [JsonProperty("acceleration")]
    public float Acceleration { get; set; } = 20;

    /// <summary>Acceleration while reversing direction.</summary>
    [JsonProperty("change_dir_acceleration")]
    public float ChangeDirAcceleration { get; set; } = 20;

    [JsonProperty("is_only_forward_moving")]
    public bool IsOnlyForwardMoving { get; set; } = true;

    /// <summary>Size of the magazine.</summary>
    [JsonProperty("max_ammo")]
    public int MaxAmmo { get; set; } = 6;

    [JsonProperty("reload_period")]
    public float ReloadPeriod { get; set; } = 1;

    [JsonProperty("shoot_cooldown")]
    public float ShootingCooldown { get; set; } = 0.3f;

    [JsonProperty("reload_cooldown")]
    public float ReloadingCooldown { get; set; } = 0.15f;

    [JsonProperty("projectile_type")]
    public AmmoType Ammo { get; set; }

    [JsonProperty("projectile_damage")]
    public int AmmoDamage { get; set; } = 5;

    /// <summary>Damage multiplier at full charge; an uncharged shot has 1.</summary>
    [JsonProperty("projectile_damage_charged")]
    public float AmmoDamageCharged { get; set; } = 2;

    [JsonProperty("projectile_range_min")]
    public float AmmoMinRange { get; set; }

    [JsonProperty("projectile_range_max")]
    public float AmmoMaxRangeStanding { get; set; } = 18;

    [JsonProperty("projectile_range_max_charged")]
    public float AmmoMaxRangeCharged { get; set; } = 18;

    [JsonProperty("projectile_time_to_max_range")]
    public float AmmoTimeToMaxRange { get; set; } = 3;

    /// <summary>Whether the gun charges while the trigger is held.</summary>
    [JsonProperty("projectile_charging")]
    public bool AmmoCharging { get; set; }

    /// <summary>Seconds from full charge until the gun is overcharged.</summary>
    [JsonProperty("projectile_time_to_shot")]
    public float AmmoTimeToShot { get; set; } = 1;

    /// <summary>The range while moving; it applies only to guns that aim at a position.</summary>
    [JsonProperty("projectile_range_max_moving")]
    public float AmmoMaxRangeMoving { get; set; } = 18;

    /// <summary>Rate at which the gun's range changes between its moving and its standing value.</summary>
    [JsonProperty("projectile_range_change_speed")]
    public float AmmoRangeChangeFactor { get; set; } = 2;

    [JsonProperty("projectile_speed")]
    public float AmmoSpeed { get; set; } = 36;

    [JsonProperty("projectile_width")]
    public float AmmoWidth { get; set; }

    /// <summary>Radius of the splash damage; 0 for no splash.</summary>
    [JsonProperty("projectile_explosion_radius")]
    public float AmmoExplosionRadius { get; set; }

    /// <summary>The number of projectiles that one shot fires in succession.</summary>
    [JsonProperty("projectile_per_cascade")]
    public int AmmoPerCascade { get; set; } = 1;

    [JsonProperty("sequence_interval")]
    public float CascadeInterval { get; set; } = 0.05f;

    /// <summary>Whether a shot's projectiles are spread across the aim.</summary>
    [JsonProperty("sequence_spreading")]
    public bool CascadeSpreading { get; set; } = true;

    /// <summary>Whether every second shot sweeps in the opposite direction.</summary>
    [JsonProperty("sequence_reversive")]
    public bool CascadeReversive { get; set; }

    /// <summary>Whether a shot's later projectiles start at the vehicle's current position.</summary>
    [JsonProperty("sequence_moving")]
    public bool CascadeMoving { get; set; }

    /// <summary>Vehicle level at which the gear slot opens.</summary>
    [JsonProperty("body_gear_unlock_level")]
    public int BodyGearUnlockLevel { get; set; } = 1;

    [JsonProperty("engine_gear_unlock_level")]
    public int EngineGearUnlockLevel { get; set; } = 1;

    [JsonProperty("cannon_gear_unlock_level")]
    public int CannonGearUnlockLevel { get; set; } = 1;

    /// <summary>Multiplier on the ability power that the vehicle gains from dealing damage.</summary>
    [JsonProperty("ability_power_multipliyer")]
    public float AbilityPowerMultiplier { get; set; } = 1;

    /// <summary>Accepted, but unused.</summary>
    [JsonProperty("ability_power_spawn_bonus")]
    public float AbilityPowerSpawnBonus { get; set; }

    /// <summary>Distance in units within which the vehicle sees enemies in a forest.</summary>
    [JsonProperty("view_radius")]
    public float ViewRadius { get; set; } = 6;

    /// <summary>The number of parts that unlocks the vehicle.</summary>
    [JsonProperty("min_part_amount")]
    public int MinPartAmount { get; set; } = 100;

    [JsonIgnore]
    public bool HasAimAngleLimits => AimAngleLimit < 180;

    /// <summary>Returns the distance between the outermost projectiles of a volley, or 0 for a gun that doesn't spread them.</summary>
    public float GetVolleyWidth(float range) => CascadeSpreading && AmmoPerCascade > 1 ? MathF.Abs(GetFanWidth(AimConeAngle, range)) : 0;

    /// <summary>Returns the width of a fan of shots within an aim cone, whose angle is in degrees.</summary>
    internal static float GetFanWidth(float coneAngle, float range)
    {
        // The shots have a width of their own, so the fan ends before the edges of the cone that the player sees.
        const float coneMargin = 12;
        const float rangeShare = 0.75f;
        return 2 * rangeShare * range * MathF.Tan(float.DegreesToRadians(coneAngle - coneMargin) / 2);
    }

    public float GetAmmoMaxRange(bool isMoving) => isMoving && Aim == AimType.Position ? AmmoMaxRangeMoving : AmmoMaxRangeStanding;
}
