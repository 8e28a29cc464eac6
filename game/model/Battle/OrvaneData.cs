/*
 * Binds one user id, negative for a bot, to the static configurators, so that callers need only
 * pass the vehicle or ability.
 */
using Grimtread.Model.Abilities;
using Grimtread.Model.Vehicles;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;

namespace Grimtread.Model.Battle;

/// <summary>Builds the simulation's configs for one user, player or bot.</summary>
public sealed class OrvaneData(int userId)
{
    public CharacterConfig GetCharacterConfig(VehicleConfig vehicleConfig, byte vehicleSkinId) =>
        OrvaneConfigurator.CreateCharacterConfig(OrvaneConfigurator.GetBaseCharacterConfigId(userId), vehicleConfig, vehicleSkinId);

    public AmmoConfig GetAmmoConfig(VehicleConfig vehicleConfig) =>
        OrvaneConfigurator.CreateAmmoConfig(OrvaneConfigurator.GetBaseAmmoConfigId(userId), vehicleConfig);

    /// <summary>
    /// Null is passed on to the caller, as in the other ability methods.
    /// </summary>
    public AmmoConfig? GetAbilityAmmoConfig(AbilityConfig abilityConfig) => OrvaneAbilityConfigurator.GetAmmoConfig(abilityConfig, userId);

    /// <summary>
    /// Unlike the main gun's ammunition, this gets its config id from both the user id and the
    /// ability's config id.
    /// </summary>
    public AmmoConfig? GetAbilitySpecialAmmoConfig(AbilityConfig abilityConfig) =>
        OrvaneSpecialConfigurator.GetAmmoConfig(abilityConfig, userId);

    public CharacterConfig? GetAbilityCharacterConfig(AbilityConfig abilityConfig) =>
        OrvaneAbilityConfigurator.GetCharacterConfig(abilityConfig, userId);
}
