using Grimtread.Model.Abilities;
using Vek.Simulation.Ammunition;

namespace Grimtread.Model.Battle;

/// <summary>Builds the configs of secondary ammunition: the double rocket's fragments and the smoke grenade's cloud.</summary>
public static class OrvaneSpecialConfigurator
{
    public static AmmoConfig? GetAmmoConfig(AbilityConfig abilityConfig, int userId) => OrvaneAbilityConfigurator.Complete(
        OrvaneAbilityConfigurator.RequireOwnClass(abilityConfig).CreateSpecialAmmoConfig(),
        abilityConfig,
        OrvaneConfigurator.GetSpecialAmmoConfigId(userId, abilityConfig.ConfigId));
}
