using Grimtread.Model.Battle;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;

namespace Grimtread.Model.Tutorials;

public static class TutorialConfigExtensions
{
    /// <summary>
    /// Puts the player's user id into the placeholder opponent and its config ids. Does nothing for user 0 or if the placeholder is already
    /// taken. Call it on a copy of the config.
    /// </summary>
    public static void SetHeroUserId(this TutorialConfig config, int heroUserId)
    {
        var battle = config.Configuration;
        if (heroUserId == 0 || battle.BattleOpponents?.Find(opponent => opponent.UserId == 0) is not { } hero)
            return;

        hero.UserId = heroUserId;
        GiveTo(heroUserId, hero.OrvaneCharacterConfig);
        GiveTo(heroUserId, hero.OrvaneAmmoConfig);

        // Abilities also look up their configs by the player's user id.
        foreach (var ability in battle.BattleAbilities ?? [])
        {
            GiveTo(heroUserId, ability.OrvaneAbilityCharacterConfig);
            GiveTo(heroUserId, ability.OrvaneAbilityAmmoConfig);
            GiveTo(heroUserId, ability.OrvaneAbilitySpecialAmmoConfig);
        }
    }

    private static void GiveTo(int userId, CharacterConfig? config)
    {
        if (config != null && IsUnowned(config.ConfigId))
            config.ConfigId += userId * OrvaneConfigurator.Size;
    }

    private static void GiveTo(int userId, AmmoConfig? config)
    {
        if (config != null && IsUnowned(config.ConfigId))
            config.ConfigId += userId * OrvaneConfigurator.Size;
    }

    private static bool IsUnowned(int configId) => configId / OrvaneConfigurator.Size == 0;
}
