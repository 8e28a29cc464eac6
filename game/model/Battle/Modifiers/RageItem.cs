/*
 * Multiplies the owner's stats when the effect starts and divides them by the same factors when it
 * expires. Taking a second item only renews the reload bonus, so the other factors are never
 * applied twice.
 */
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Modifiers;
using Vek.Simulation.Characters;

namespace Grimtread.Model.Battle.Modifiers;

/// <summary>An item that raises a vehicle's health, damage, speed and reload speed.</summary>
public sealed class RageItem : GameModifierItem;

public sealed class RageControl : GameModifierItemControl
{
    private GameModifierConfig.Rage Config => (GameModifierConfig.Rage)Item.Config;

    protected override void OnActivate(Character character)
    {
        World.HealthSystem.ChangeMaxHealth(
            character, character.HealthMultiplier * Config.HealthMultiplier, character.HealthAdder);
        character.DamageDealingMultiplier *= Config.DamageMultiplier;
        character.SpeedMultiplier *= Config.SpeedMultiplier;
        OnReactivate(character);
    }

    // The reload bonus stores its end time, so it expires by itself.
    protected override void OnReactivate(Character character) =>
        character.SetRageReloadSpeed((long)(Config.DurationTime * 1000), Config.ReloadSpeedMultiplier);

    /// <summary>
    /// Dividing, rather than restoring saved values, keeps changes made by other effects meanwhile:
    /// a speed multiplier of 1.2 raised by 1.5 to 1.8 returns to 1.2. This needs nonzero factors
    /// that stay the same throughout.
    /// </summary>
    protected override void OnDeactivate(Character character)
    {
        World.HealthSystem.ChangeMaxHealth(
            character, character.HealthMultiplier / Config.HealthMultiplier, character.HealthAdder);
        character.DamageDealingMultiplier /= Config.DamageMultiplier;
        character.SpeedMultiplier /= Config.SpeedMultiplier;
    }
}
