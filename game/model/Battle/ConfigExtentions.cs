using System.Globalization;
using Grimtread.Model.Abilities;
using Grimtread.Model.Vehicles;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;

namespace Grimtread.Model.Battle;

/// <summary>
/// What the game knows about a configuration of the battle world. The game writes the number of the shot or the ability into its user
/// data; a configuration without one is not the game's, and asking fails.
/// </summary>
public static class ConfigExtentions
{
    public static ShotConfig.Identifier GetShotIdentifier(this AmmoConfig config) => (ShotConfig.Identifier)Number(config.UserData);

    public static AbilityConfig.Identifier GetAbilityIdentifier(this AmmoConfig config) =>
        (AbilityConfig.Identifier)Number(config.UserData);

    public static AbilityConfig.Identifier GetAbilityIdentifier(this CharacterConfig config) =>
        (AbilityConfig.Identifier)Number(config.UserData);

    /// <summary>A shot of a vehicle's main gun.</summary>
    public static bool IsRegular(this AmmoConfig config) => OrvaneConfigurator.IsBaseAmmoConfigId(config.ConfigId);

    public static bool IsAbility(this AmmoConfig config) => OrvaneConfigurator.IsSecondaryAmmoConfigId(config.ConfigId);

    /// <summary>Something that an ability put into the world.</summary>
    public static bool IsAbility(this CharacterConfig config) => OrvaneConfigurator.IsSecondaryCharacterConfigId(config.ConfigId);

    /// <summary>What an ability's shot left behind.</summary>
    public static bool IsSpecial(this AmmoConfig config) => OrvaneConfigurator.IsSpecialAmmoConfigId(config.ConfigId);

    public static bool IsRadar(this CharacterConfig config) => config.ConfigId == OrvaneConfigurator.CharacterRadarConfigId();

    public static bool IsChestPoints(this CharacterConfig config) => config.ConfigId == OrvaneConfigurator.ChestPointConfigId();

    public static bool IsChestBooster(this CharacterConfig config) => config.ConfigId == OrvaneConfigurator.ChestBoosterConfigId();

    private static int Number(string? userData) => int.Parse(userData ?? string.Empty, CultureInfo.InvariantCulture);
}
