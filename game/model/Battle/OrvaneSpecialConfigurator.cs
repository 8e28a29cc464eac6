using Grimtread.Model.Abilities;
using Vek.Simulation.Ammunition;
using static Grimtread.Model.Battle.OrvaneConfigurator;

namespace Grimtread.Model.Battle;

/// <summary>Builds the configs of secondary ammunition: the double rocket's fragments and the smoke grenade's cloud.</summary>
public static class OrvaneSpecialConfigurator
{
    public static AmmoConfig? GetAmmoConfig(AbilityConfig abilityConfig, int userId)
    {
        AmmoConfig? ammo = abilityConfig.ConfigId switch
        {
            AbilityConfig.Identifier.DoubleRocket => Fragment((AbilityDoubleRocketConfig)abilityConfig),
            AbilityConfig.Identifier.SmokeGrenade => Smoke((AbilitySmokeGrenadeConfig)abilityConfig),
            _ => null,
        };
        if (ammo == null)
            return null;

        ammo.ConfigId = GetSpecialAmmoConfigId(userId, abilityConfig.ConfigId);
        ammo.DamageType = DamageType.Ability;
        ammo.UserData = ToUserData((int)abilityConfig.ConfigId);
        return ammo;
    }

    private static GrenadeConfig Fragment(AbilityDoubleRocketConfig ability) => new()
    {
        Range = ability.MaxRange,
        Damage = ability.FragmentsDamage,
        Speed = ability.FragmentsSpeed,
        ExplosionRadius = ability.FragmentsExplosionRadius,
        ExplosionDelay = ability.FragmentsExplosionDelay,
    };

    private static AttackZoneConfig Smoke(AbilitySmokeGrenadeConfig ability) => new()
    {
        Range = ability.MaxRange,
        Damage = ability.PeriodicDamageValue,
        Radius = ability.AimRadius,
        ExplosionRadius = ability.AimRadius,
        Lifetime = ability.Lifetime,
        FirstDamageDelay = ability.FirstDamageDelay,
        DamageInterval = ability.PeriodicDamagePeriod,
        DamageOverTimePersonal = true,
    };
}
