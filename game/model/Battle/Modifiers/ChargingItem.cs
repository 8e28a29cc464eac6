using Grimtread.Model.Battle.Abilities;
using Grimtread.Model.Modifiers;
using Vek.Simulation.Characters;

namespace Grimtread.Model.Battle.Modifiers;

/// <summary>Charges a vehicle's ability, each time by as much as a booster.</summary>
public sealed class ChargingItem : GameModifierItem;

public sealed class ChargingControl : PeriodicControl
{
    protected override float Period => ((GameModifierConfig.Charging)Item.Config).ChargePeriod;

    protected override void Give(Character character) => World.GetSystem<AbilitySystem>()!.AddAbility(character);
}
