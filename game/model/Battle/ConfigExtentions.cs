using System.Globalization;
using Grimtread.Model.Abilities;
using Grimtread.Model.Vehicles;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;

namespace Grimtread.Model.Battle;

/// <summary>
/// Game-specific queries on the simulation's configs. The game stores a shot or ability id in a config's user data; reading the id of a
/// config without one throws.
/// </summary>
public static class ConfigExtentions
{
    public static ShotConfig.Identifier GetShotIdentifier(this AmmoConfig config) => (ShotConfig.Identifier)Number(config.UserData);

    public static AbilityConfig.Identifier GetAbilityIdentifier(this AmmoConfig config) =>
        (AbilityConfig.Identifier)Number(config.UserData);

    public static AbilityConfig.Identifier GetAbilityIdentifier(this CharacterConfig config) =>
        (AbilityConfig.Identifier)Number(config.UserData);

    /// <summary>Whether this is the ammunition of a vehicle's main gun.</summary>
    public static bool IsRegular(this AmmoConfig config) => OrvaneConfigurator.IsBaseAmmoConfigId(config.ConfigId);

    public static bool IsAbility(this AmmoConfig config) => OrvaneConfigurator.IsSecondaryAmmoConfigId(config.ConfigId);

    /// <summary>Whether this is a character that an ability spawns.</summary>
    public static bool IsAbility(this CharacterConfig config) => OrvaneConfigurator.IsSecondaryCharacterConfigId(config.ConfigId);

    /// <summary>Whether this is secondary ammunition that an ability's shot leaves behind.</summary>
    public static bool IsSpecial(this AmmoConfig config) => OrvaneConfigurator.IsSpecialAmmoConfigId(config.ConfigId);

    public static bool IsRadar(this CharacterConfig config) => config.ConfigId == OrvaneConfigurator.CharacterRadarConfigId();

    public static bool IsChestPoints(this CharacterConfig config) => config.ConfigId == OrvaneConfigurator.ChestPointConfigId();

    public static bool IsChestBooster(this CharacterConfig config) => config.ConfigId == OrvaneConfigurator.ChestBoosterConfigId();

    private static int Number(string? userData) => int.Parse(userData ?? string.Empty, CultureInfo.InvariantCulture);
}
