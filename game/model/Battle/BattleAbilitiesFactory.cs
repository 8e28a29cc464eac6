/*
 * Takes each opponent's ability from its vehicle slot and bundles it with the ammunition and
 * character configs that OrvaneData returns for that user and ability.
 */
using Grimtread.Model.Abilities;
using Grimtread.Model.Play;
using Vek.Core.Logging;

namespace Grimtread.Model.Battle;

/// <summary>Builds the ability configs of a battle's participants.</summary>
public static class BattleAbilitiesFactory
{
    /// <summary>Returns one ability per opponent, in the same order.</summary>
    public static List<BattleAbility> Create(IEnumerable<BattleOpponent> opponents)
    {
        // Without a play config the list is empty, so every opponent's ability gets logged as
        // unavailable.
        var available = Application.Get<PlayConfigStorage>().GetConfig()?.AvailableAbilities ?? [];
        return [.. opponents.Select(opponent => Create(opponent, available))];
    }

    private static BattleAbility Create(BattleOpponent opponent, List<AbilityConfig.Identifier> available)
    {
        // The Undefined placeholder keeps one entry per opponent even when the slot yields no
        // ability config.
        var ability = opponent.VehicleSlot.GetAbilityConfig(-1) ?? new AbilityConfig { ConfigId = AbilityConfig.Identifier.Undefined };
        // Only logs; the unlisted ability still goes into the result.
        if (!available.Contains(ability.ConfigId))
            Log.Error($"battle ability factory :: ability {ability.ConfigId} is not available");

        var orvane = new OrvaneData(opponent.UserId);
        return new BattleAbility
        {
            AbilityIdentifier = ability.ConfigId,
            OrvaneAbilityAmmoConfig = orvane.GetAbilityAmmoConfig(ability),
            OrvaneAbilityCharacterConfig = orvane.GetAbilityCharacterConfig(ability),
            OrvaneAbilitySpecialAmmoConfig = orvane.GetAbilitySpecialAmmoConfig(ability),
        };
    }
}
