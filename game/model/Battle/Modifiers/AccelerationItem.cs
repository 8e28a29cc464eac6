/*
 * Raises a character's SpeedAdder by the configured factor on activation and lowers it by the same
 * factor on deactivation, so the two calls must come in pairs to restore the speed.
 */
using Grimtread.Model.Modifiers;
using Vek.Simulation.Characters;

namespace Grimtread.Model.Battle.Modifiers;

/// <summary>Lets a vehicle drive faster.</summary>
public sealed class AccelerationItem : GameModifierItem;

public sealed class AccelerationControl : GameModifierItemControl
{
    private float AccelerationFactor => ((GameModifierConfig.Acceleration)Item.Config).AccelerationFactor;

    protected override void OnActivate(Character character) => character.SpeedAdder += AccelerationFactor;

    protected override void OnDeactivate(Character character) => character.SpeedAdder -= AccelerationFactor;
}
