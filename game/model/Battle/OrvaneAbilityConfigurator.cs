using Grimtread.Model.Abilities;
using Grimtread.Model.Rules;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;
using static Grimtread.Model.Battle.OrvaneConfigurator;

namespace Grimtread.Model.Battle;

/// <summary>
/// Builds the simulation's configs for a user's ability. Returns null for an ability that fires or spawns nothing. The config passed in
/// must be of the ability's own class.
/// </summary>
public static class OrvaneAbilityConfigurator
{
    private static float LockTime => GameConfigStorage.ConfigModel.Shooting.Locktime;

    /// <summary>Returns the config of the turret or mine that the ability spawns, or null.</summary>
    public static CharacterConfig? GetCharacterConfig(AbilityConfig abilityConfig, int userId)
    {
        var character = abilityConfig.ConfigId switch
        {
            AbilityConfig.Identifier.Turret => Turret((AbilityTurretConfig)abilityConfig),
            AbilityConfig.Identifier.TrackedMine => TrackedMine((AbilityTrackedMineConfig)abilityConfig),
            _ => null,
        };
        if (character == null)
            return null;

        character.ConfigId = GetSecondaryCharacterConfigId(userId, abilityConfig.ConfigId);
        character.CanPickupCollectables = false;
        character.UserData = ToUserData((int)abilityConfig.ConfigId);
        return character;
    }

    /// <summary>Returns the config of the ammunition that the ability fires, or null.</summary>
    public static AmmoConfig? GetAmmoConfig(AbilityConfig abilityConfig, int userId)
    {
        AmmoConfig? ammo = abilityConfig.ConfigId switch
        {
            AbilityConfig.Identifier.Mines => Mine((AbilityMinesConfig)abilityConfig),
            AbilityConfig.Identifier.Turret => TurretShot((AbilityTurretConfig)abilityConfig),
            AbilityConfig.Identifier.AirStrike => Bomb((AbilityAirStrikeConfig)abilityConfig),
            AbilityConfig.Identifier.Napalm or AbilityConfig.Identifier.Pollution => Lingering((AbilityLingeringConfig)abilityConfig),
            AbilityConfig.Identifier.FlashBang => FlashBang((AbilityFlashBangConfig)abilityConfig),
            AbilityConfig.Identifier.RocketStrike => Rocket((AbilityRocketStrikeConfig)abilityConfig),
            AbilityConfig.Identifier.FireWall => FireWall((AbilityFireWallConfig)abilityConfig),
            AbilityConfig.Identifier.PiercingStrike => PiercingShot((AbilityPiercingStrikeConfig)abilityConfig),
            AbilityConfig.Identifier.SmokeGrenade => SmokeGrenade((AbilitySmokeGrenadeConfig)abilityConfig),
            AbilityConfig.Identifier.Shotgun => Buckshot((AbilityShotgunConfig)abilityConfig),
            AbilityConfig.Identifier.DoubleRocket => DoubleRocket((AbilityDoubleRocketConfig)abilityConfig),
            AbilityConfig.Identifier.KnockOutStrike => KnockOutShot((AbilityKnockOutStrikeConfig)abilityConfig),
            AbilityConfig.Identifier.ChainLightning => Lightning((AbilityChainLightningConfig)abilityConfig),
            _ => null,
        };
        if (ammo == null)
            return null;

        ammo.ConfigId = GetSecondaryAmmoConfigId(userId, abilityConfig.ConfigId);
        ammo.DamageType = DamageType.Ability;
        ammo.UserData = ToUserData((int)abilityConfig.ConfigId);
        return ammo;
    }

    private static CharacterConfig Turret(AbilityTurretConfig ability) => new() { Size = ability.Size, MaxHealth = ability.Health };

    private static CharacterConfig TrackedMine(AbilityTrackedMineConfig ability) =>
        new() { Speed = ability.Speed, Size = ability.Size, MaxHealth = ability.Health };

    private static GrenadeConfig Mine(AbilityMinesConfig ability) => new()
    {
        Range = ability.MaxRange,
        Damage = ability.Damage,
        Speed = ability.Speed,
        ExplosionRadius = ability.ExplosionRadius,
        ExplosionTrigger = true,
        ExplosionDelay = ability.ExplosionDelay,
        TriggerDelay = ability.TriggerDelay,
    };

    private static BulletConfig TurretShot(AbilityTurretConfig ability) => new()
    {
        Range = ability.BulletRange,
        Damage = ability.Damage,
        Speed = ability.BulletSpeed,
        Width = ability.BulletWidth,
        ExplosionRadius = ability.ExplosionRadius,
        LockTime = LockTime,
    };

    private static GrenadeConfig Bomb(AbilityAirStrikeConfig ability) => new()
    {
        Range = ability.MaxRange,
        Damage = ability.Damage,
        Speed = ability.Speed,
        ExplosionRadius = ability.AimRadius,
        ExplosionDelay = ability.ExplosionDelay,
    };

    private static GrenadeConfig Lingering(AbilityLingeringConfig ability) => new()
    {
        Range = ability.MaxRange,
        Damage = ability.Damage,
        Speed = ability.Speed,
        ExplosionRadius = ability.AimRadius,
        DamageOverTimeCount = ability.PeriodicDamageCount,
        DamageOverTimeValue = ability.PeriodicDamageValue,
        DamageOverTimePeriod = ability.PeriodicDamagePeriod,
        DamageOverTimePersonal = true,
    };

    private static GrenadeConfig FlashBang(AbilityFlashBangConfig ability) => new()
    {
        Range = ability.MaxRange,
        Damage = ability.Damage,
        Speed = ability.Speed,
        ExplosionRadius = ability.AimRadius,
    };

    private static GrenadeConfig Rocket(AbilityRocketStrikeConfig ability) => new()
    {
        Range = ability.MaxRange,
        Damage = ability.Damage,
        Speed = ability.Speed,
        ExplosionRadius = ability.ExplosionRadius,
    };

    private static AttackZoneConfig FireWall(AbilityFireWallConfig ability) => new()
    {
        Range = ability.MaxRange,
        Damage = ability.Damage,
        Size = new(ability.MaxRange, ability.WallWidth),
        DamageInterval = ability.DamageInterval,
        Lifetime = ability.Lifetime,
        FirstDamageDelay = ability.FirstDamageDelay,
        FirstDamage = ability.FirstDamage,
    };

    private static BulletConfig PiercingShot(AbilityPiercingStrikeConfig ability) => new()
    {
        Range = ability.MaxRange,
        Damage = ability.Damage,
        Speed = ability.Speed,
        Width = ability.BulletWidth,
        DamageDecreaseFactor = ability.DamageReduction,
        IsCharacterPiercing = true,
        LockTime = LockTime,
    };

    // The grenade deals no damage; its smoke does.
    private static GrenadeConfig SmokeGrenade(AbilitySmokeGrenadeConfig ability) => new()
    {
        Range = ability.MaxRange,
        Speed = ability.Speed,
        ExplosionRadius = ability.AimRadius,
        LifeMaxTime = ability.Lifetime,
    };

    private static BulletConfig Buckshot(AbilityShotgunConfig ability) => new()
    {
        Range = ability.MaxRange,
        Damage = ability.Damage,
        Speed = ability.Speed,
        Width = ability.BulletWidth,
        LockTime = LockTime,
    };

    // The ability, not the bullet, deals the damage at the end point.
    private static BulletConfig DoubleRocket(AbilityDoubleRocketConfig ability) => new()
    {
        Range = ability.MaxRange,
        Speed = ability.Speed,
        Width = ability.BulletWidth,
        ExplosionRadius = ability.ExplosionRadius,
        LockTime = LockTime,
    };

    private static BulletConfig KnockOutShot(AbilityKnockOutStrikeConfig ability) => new()
    {
        Range = ability.MaxRange,
        Damage = ability.Damage,
        Speed = ability.Speed,
        Width = ability.BulletWidth,
        DamageDecreaseFactor = ability.DamageReduction,
        IsCharacterPiercing = true,
        ExplosionRadius = ability.VisualExplosionRadius,
        LockTime = LockTime,
    };

    private static BulletConfig Lightning(AbilityChainLightningConfig ability) => new()
    {
        Range = ability.MaxRange,
        Damage = ability.Damage,
        Speed = ability.Speed,
        Width = ability.BulletWidth,
        DamageDecreaseFactor = ability.DamageReduction,
        IsCharacterPiercing = true,
        LockTime = LockTime,
    };
}
