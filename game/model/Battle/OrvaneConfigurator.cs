/*
 * Maps a vehicle's balance values to the character and ammunition configs that the simulation runs
 * on. CreateAmmoConfig lets CreateAmmo choose the config subclass by ammunition type, then fills
 * the fields that every type shares, and lastly sets the charge limits, which only a flame has.
 * Callers supply the config ids, while the user data carries an enum value as text. The class
 * keeps no state, but a bullet's lock time is read from GameConfigStorage, so that has to be
 * available first.
 */
using System.Globalization;
using Grimtread.Model.Rules;
using Grimtread.Model.Vehicles;
using Vek.Core.Geometry;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;

namespace Grimtread.Model.Battle;

/// <summary>Converts a vehicle config to the simulation's configs for its character and its main gun's ammunition.</summary>
public static partial class OrvaneConfigurator
{
    /// <summary>
    /// One ray for every eight degrees of cone: 90 degrees give 11.25, cut to 11, unless
    /// FlameConfig.MinRaysCount is higher.
    /// </summary>
    private const float RaysPerDegree = 0.125f;

    // A vehicle never quite reaches its nominal top speed.
    private const float SpeedFactor = 0.9f;

    public static CharacterConfig CreateCharacterConfig(int characterConfigId, VehicleConfig vehicleConfig, byte skinId) => new()
    {
        ConfigId = characterConfigId,
        Size = new Vector2(vehicleConfig.SizeX, vehicleConfig.SizeY),
        Speed = vehicleConfig.ForwardMaxSpeed * SpeedFactor,
        MaxHealth = vehicleConfig.Health,
        ShootOffset = vehicleConfig.ShootOffset,
        WeaponPivot = vehicleConfig.TowerOffset,
        Skin = skinId,
        UserData = ToUserData((int)vehicleConfig.ConfigId),
    };

    public static AmmoConfig CreateAmmoConfig(int ammoConfigId, VehicleConfig vehicleConfig)
    {
        var ammo = CreateAmmo(vehicleConfig);
        ammo.ConfigId = ammoConfigId;
        ammo.Damage = vehicleConfig.AmmoDamage;
        ammo.Speed = vehicleConfig.AmmoSpeed;
        // The same standing range from which CreateFlame computes the cone's width, so the two
        // must change together.
        ammo.Range = vehicleConfig.GetAmmoMaxRange(isMoving: false);
        ammo.ExplosionRadius = vehicleConfig.AmmoExplosionRadius;
        ammo.DamageType = DamageType.Regular;
        LimitCharge(ammo, vehicleConfig);
        return ammo;
    }

    /// <summary>Sets the limits on a flame's charge. They are not part of the JSON, so a config that was stored has lost them.</summary>
    public static void LimitCharge(AmmoConfig ammo, VehicleConfig vehicle)
    {
        // Other ammunition is left untouched, so callers needn't check the type first.
        if (ammo is not FlameConfig flame)
            return;

        flame.MaxChargedRange = vehicle.AmmoCharging ? vehicle.AmmoMaxRangeCharged : 0;
        // The larger angle wins, so the limit isn't below the uncharged cone even if
        // AimConeAngleMax is smaller: 60 and 30 give 60.
        flame.MaxChargedAngle = vehicle.AmmoCharging ? MathF.Max(vehicle.AimConeAngle, vehicle.AimConeAngleMax) : 0;
        flame.MaxChargedDamage = vehicle.AmmoCharging ? vehicle.AmmoDamageCharged : 0;
    }

    /// <summary>Formats an id as a config's user data, which <see cref="ConfigExtentions"/> parses.</summary>
    internal static string ToUserData(int identifier) => identifier.ToString(CultureInfo.InvariantCulture);

    private static AmmoConfig CreateAmmo(VehicleConfig vehicle) => vehicle.Ammo switch
    {
        VehicleConfig.AmmoType.Bullet => new BulletConfig
        {
            Width = vehicle.AmmoWidth,
            LockTime = GameConfigStorage.ConfigModel.Shooting.Locktime,
            UserData = ToUserData((int)vehicle.ShotIdentifier),
        },
        VehicleConfig.AmmoType.Grenade => new GrenadeConfig { UserData = ToUserData((int)ShotConfig.Identifier.Artillery) },
        VehicleConfig.AmmoType.Flame => CreateFlame(vehicle),
        _ => throw new ArgumentOutOfRangeException(nameof(vehicle), vehicle.Ammo, $"{vehicle.ConfigId} has an unknown ammunition type"),
    };

    /// <summary>
    /// The finish width is the cone's width at full range, 2 * range * tan(angle / 2): a range of
    /// 10 and 90 degrees give 20. The formula only holds for angles below 180 degrees.
    /// </summary>
    private static FlameConfig CreateFlame(VehicleConfig vehicle)
    {
        var range = vehicle.GetAmmoMaxRange(isMoving: false);
        return new FlameConfig
        {
            IsCharacterPiercing = true,
            RaysCount = Math.Max(FlameConfig.MinRaysCount, (int)(vehicle.AimConeAngle * RaysPerDegree)),
            FinishWidth = range * 2 * MathF.Tan(vehicle.AimConeAngle * Vector2.Deg2Rad * 0.5f),
            UserData = ToUserData((int)ShotConfig.Identifier.Flame),
        };
    }
}
