/*
 * Heals the item's owner by a configured amount at each heal period; PeriodicControl restarts its
 * timer on activation, so the first heal comes one period later.
 */
using Grimtread.Model.Modifiers;
using Vek.Simulation.Characters;

namespace Grimtread.Model.Battle.Modifiers;

/// <summary>The item that repairs a vehicle.</summary>
public sealed class HealingItem : GameModifierItem;

public sealed class HealingControl : PeriodicControl
{
    private GameModifierConfig.Healing Config => (GameModifierConfig.Healing)Item.Config;

    protected override float Period => Config.HealPeriod;

    protected override void Give(Character character) => World.HealthSystem.ProcessHeal(character, Config.HealAmount);
}
