using Grimtread.Model;
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle;
using Grimtread.Model.Rules;
using Vek.Simulation.Ammunition;

namespace Grimtread.Client.Vehicles;

/// <summary>Shortcuts to the configuration that vehicles and weapons read.</summary>
internal static class BattleConfigs
{
    public static GameConfigModel Game => GameConfigStorage.ConfigModel;

    /// <summary>Returns the ability's entry for the player's user category, without upgrades or talents.</summary>
    public static T Ability<T>(AbilityConfig.Identifier identifier) where T : AbilityConfig =>
        (T)Application.Get<AbilityConfigStorage>(LocalPlayer.Current.Category).GetConfig(identifier)!;

    /// <summary>Returns the entry of the ability that fired the ammunition.</summary>
    public static T Ability<T>(Ammo ammo) where T : AbilityConfig => Ability<T>(ammo.AmmoConfig.GetAbilityIdentifier());
}
