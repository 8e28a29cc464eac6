using Grimtread.Model.Abilities;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;
using static Grimtread.Model.Battle.OrvaneConfigurator;

namespace Grimtread.Model.Battle;

/// <summary>Builds the simulation's configs for a user's ability.</summary>
public static class OrvaneAbilityConfigurator
{
    /// <summary>Returns the config of the turret or mine that the ability spawns, or null.</summary>
    public static CharacterConfig? GetCharacterConfig(AbilityConfig abilityConfig, int userId)
    {
        if (RequireOwnClass(abilityConfig).CreateCharacterConfig() is not { } character)
            return null;

        character.ConfigId = GetSecondaryCharacterConfigId(userId, abilityConfig.ConfigId);
        character.CanPickupCollectables = false;
        character.UserData = ToUserData((int)abilityConfig.ConfigId);
        return character;
    }

    /// <summary>Returns the config of the ammunition that the ability fires, or null.</summary>
    public static AmmoConfig? GetAmmoConfig(AbilityConfig abilityConfig, int userId) => Complete(
        RequireOwnClass(abilityConfig).CreateAmmoConfig(), abilityConfig, GetSecondaryAmmoConfigId(userId, abilityConfig.ConfigId));

    /// <summary>Returns the config if its class is that of its ability. Throws otherwise, as another class lacks shot settings.</summary>
    internal static AbilityConfig RequireOwnClass(AbilityConfig ability)
    {
        var (actual, expected) = (ability.GetType().Name, $"Ability{ability.ConfigId}Config");
        return actual == expected || ability.ConfigId == AbilityConfig.Identifier.Undefined
            ? ability
            : throw new InvalidCastException($"The config of the ability {ability.ConfigId} must be an {expected}, but is an {actual}.");
    }

    /// <summary>Sets the members that all ammunition of abilities has in common.</summary>
    internal static AmmoConfig? Complete(AmmoConfig? ammo, AbilityConfig ability, int configId)
    {
        if (ammo == null)
            return null;

        ammo.ConfigId = configId;
        ammo.DamageType = DamageType.Ability;
        ammo.UserData = ToUserData((int)ability.ConfigId);
        return ammo;
    }
}
