/*
 * Chooses how a vehicle's main attack is described. CreateBaseAttackInfo maps the ConfigId to a
 * text key and to one of the four value functions at the end of the class. The function runs only
 * when AttackInfo.GetAttackDescription is called, and reads the configuration passed there, not
 * the one used for the choice.
 */
using Grimtread.Model.Abilities;
using Grimtread.Model.Vehicles;
using static Grimtread.Model.Vehicles.VehicleConfig.Identifier;

namespace Grimtread.Client.Unplaced.Texts;

public static class VehicleParamInfoFactory
{
    public static AbilityInfo CreateAbilityInfo(AbilityConfig abilityConfig) => new(abilityConfig);

    /// <summary>Returns null for a vehicle whose attack has no description.</summary>
    public static AttackInfo? CreateBaseAttackInfo(VehicleConfig vehicleConfig) => vehicleConfig.ConfigId switch
    {
        TankHeavy01 or TankHeavy02 or TankHeavy04 or TankMedium01 or TankMedium02 or TankLight02 or Boss or Sniper =>
            new("[tank_base_attack_kv2]", Direct),
        Arty01 or Arty02 => new("[tank_base_attack_su8]", Trajectory),
        MLRS => new("[tank_base_attack_calliope]", Cascade),
        TankFire => new("[tank_base_attack_crocodile]", Direct),
        JeepMachineGun => new("[tank_base_attack_amx]", Direct),
        AntiAircraft => new("[tank_base_attack_wirbelwind]", Cascade),
        TankAcid => new("[tank_base_attack_xt_26]", Direct),
        JeepRocket => new("[tank_base_attack_t_31]", ExplosiveCascade),
        TankLight03 => new("[tank_base_attack_tetrarch]", Direct),
        JeepJumper => new("[tank_base_attack_t66_jumper]", Cascade),
        Electric => new("[tank_base_attack_tesla]", Direct),
        _ => null,
    };

    /// <summary>
    /// Cascade and ExplosiveCascade end with these three values, so a change here also shifts the
    /// placeholders of their texts.
    /// </summary>
    private static object[] Direct(VehicleConfig c) => [c.AmmoMaxRangeStanding, c.MaxAmmo, c.ReloadPeriod];

    /// <summary>
    /// The explosion radius sits between range and ammo, so this list can't be built from Direct.
    /// </summary>
    private static object[] Trajectory(VehicleConfig c) => [c.AmmoMaxRangeStanding, c.AmmoExplosionRadius, c.MaxAmmo, c.ReloadPeriod];

    /// <summary>
    /// Four values, with the ammo of one cascade ahead of range, ammo and reload period.
    /// </summary>
    private static object[] Cascade(VehicleConfig c) => [c.AmmoPerCascade, .. Direct(c)];

    /// <summary>
    /// Five values: the radius comes second, which moves the range to third place.
    /// </summary>
    private static object[] ExplosiveCascade(VehicleConfig c) => [c.AmmoPerCascade, c.AmmoExplosionRadius, .. Direct(c)];
}
