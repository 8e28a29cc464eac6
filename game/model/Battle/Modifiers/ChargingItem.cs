using Grimtread.Model.Battle.Abilities;
using Grimtread.Model.Modifiers;
using Vek.Simulation.Characters;

namespace Grimtread.Model.Battle.Modifiers;

/// <summary>An item that periodically charges a vehicle's ability by one booster's worth.</summary>
public sealed class ChargingItem : GameModifierItem;

public sealed class ChargingControl : PeriodicControl
{
    protected override float Period => ((GameModifierConfig.Charging)Item.Config).ChargePeriod;

    protected override void Give(Character character) => World.GetSystem<AbilitySystem>()!.AddAbility(character);
}
