/*
 * Turns a character config into a game-specific character object, picking the class by testing the
 * config's id. Create runs the tests in order and the first match wins; ids of ability characters
 * go on to CreateDeployed, which chooses by the ability stored in the config's user data. An id
 * that matches no test is logged and still gives a plain Character.
 */
using Grimtread.Model.Abilities;
using Grimtread.Model.Vehicles;
using Vek.Core.Logging;
using Vek.Simulation.Characters;

namespace Grimtread.Model.Battle.Characters;

/// <summary>Creates the character subclass that a config's id stands for.</summary>
/// <param name="getVehicleConfigHandler">Returns the vehicle config of the participant that a character config belongs to, or null.</param>
public sealed class ExtendedCharacterFactory(ExtendedCharacterFactory.GetVehicleConfig getVehicleConfigHandler) : ICharacterFactory
{
    public delegate VehicleConfig? GetVehicleConfig(CharacterConfig cfg);

    public Character Create(CharacterConfig cfg)
    {
        if (OrvaneConfigurator.IsBaseCharacterConfigId(cfg.ConfigId))
            return new Vehicle(cfg) { VehicleConfig = getVehicleConfigHandler(cfg) };

        if (cfg.IsAbility())
            return CreateDeployed(cfg);

        if (cfg.IsRadar())
            return new Radar(cfg);

        if (cfg.IsChestBooster() || cfg.IsChestPoints())
            return new Chest(cfg);

        // The config handler isn't asked here, so VehicleConfig stays null on this path.
        if (OrvaneConfigurator.IsCharacterTutorialVehicleConfigId(cfg.ConfigId))
            return new Vehicle(cfg);

        Log.Error("Unknown character cfg.id = " + cfg.ConfigId);
        return new Character(cfg);
    }

    private static Character CreateDeployed(CharacterConfig cfg) => cfg.GetAbilityIdentifier() switch
    {
        AbilityConfig.Identifier.TrackedMine => new TrackedMine(cfg),
        AbilityConfig.Identifier.Turret => new Turret(cfg),
        var ability => throw new ArgumentOutOfRangeException(nameof(cfg), ability, "this ability deploys no character"),
    };
}
