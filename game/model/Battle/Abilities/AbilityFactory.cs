using Grimtread.Model.Abilities;
using Grimtread.Model.Battle.Lifecycle;

namespace Grimtread.Model.Battle.Abilities;

/// <summary>Creates the ability that a config describes.</summary>
internal static class AbilityFactory
{
    /// <summary>The dash gets a plain <see cref="Ability.Base"/>, which only holds the power: the room runs the dash itself.</summary>
    public static Ability.Base Create(AbilitySystem system, BattleInfoSystem.PlayerInfo player, AbilityConfig config) => config switch
    {
        AbilityMinesConfig mines => new Ability.Mines(system, player, mines),
        AbilityTurretConfig turret => new Ability.Turret(system, player, turret),
        AbilityAirStrikeConfig airStrike => new Ability.AirStrike(system, player, airStrike),
        AbilityNapalmConfig napalm => new Ability.Napalm(system, player, napalm),
        AbilityFlashBangConfig flashbang => new Ability.Flashbang(system, player, flashbang),
        AbilityRocketStrikeConfig rocketStrike => new Ability.RocketStrike(system, player, rocketStrike),
        AbilityFireWallConfig fireWall => new Ability.FireWall(system, player, fireWall),
        AbilityPiercingStrikeConfig piercingStrike => new Ability.PiercingStrike(system, player, piercingStrike),
        AbilitySmokeGrenadeConfig smokeGrenade => new Ability.SmokeGrenade(system, player, smokeGrenade),
        AbilityTrackedMineConfig trackedMine => new Ability.TrackedMine(system, player, trackedMine),
        AbilityStealthConfig stealth => new Ability.Stealth(system, player, stealth),
        AbilityShotgunConfig shotgun => new Ability.Shotgun(system, player, shotgun),
        AbilityPollutionConfig pollution => new Ability.Pollution(system, player, pollution),
        AbilityDoubleRocketConfig doubleRocket => new Ability.DoubleRocket(system, player, doubleRocket),
        AbilityKnockOutStrikeConfig knockOutStrike => new Ability.KnockOutStrike(system, player, knockOutStrike),
        AbilityLeapConfig leap => new Ability.Leap(system, player, leap),
        AbilityChainLightningConfig chainLightning => new Ability.ChainLightning(system, player, chainLightning),
        _ => new Ability.Base(system, player, config),
    };
}
