using Grimtread.Client.Battle.Characters;
using Grimtread.Model.Battle.Characters;
using Vek.Core.Numbers;
using Vek.Simulation.Characters;

namespace Grimtread.Client.Vehicles.Movement;

/// <summary>Combines everything that changes how fast a vehicle or tracked mine drives.</summary>
public sealed class VehicleSlowDownBehaviour
{
    private StandardCharacterBehaviour? _view;

    /// <summary>The speed factor of a locally driven vehicle that has drifted from the server's position, 0.2 to 1.</summary>
    public float SynchronizationFactor { get; set; } = 1f;

    /// <summary>The speed factor with which a remote vehicle catches up with its simulated position, 0 to 3.</summary>
    public float MoveFactor { get; set; } = 1f;

    public float Adder => _view?.Character.SpeedAdder ?? 0f;

    /// <summary>Factor on maximum speed, acceleration and steering.</summary>
    public float Multiplier
    {
        get
        {
            if (_view == null)
                return 1f;

            if (_view.IsStunned || _view.IsKnockedOut)
                return 0f;

            var character = _view.Character;
            var multiplier = (_view.IsInMoveZone ? BattleConfigs.Game.MoveZone.MaxSpeedModifier : 1f)
                * (1f - StrongestSlowDown(character))
                * character.GetSpeedModifier_GearEffectIncreasedSpeedLowHealth()
                * character.GetSpeedModifier_GearEffectIncreasedSpeedAfterAbility()
                * (character.SpeedMultiplier.IsZero() ? 1f : character.SpeedMultiplier);
            return MathF.Max(0f, multiplier * SynchronizationFactor * MoveFactor);
        }
    }

    public void Setup(StandardCharacterBehaviour view) => (_view, SynchronizationFactor, MoveFactor) = (view, 1f, 1f);

    private static float StrongestSlowDown(Character character)
    {
        var factor = MathF.Max(character.GetFlashBangSlowDownFactor(), character.GetNapalmSlowDownFactor());
        factor = MathF.Max(factor, character.GetPollutionSlowDownFactor());
        factor = MathF.Max(factor, character.GetFireWallSlowDownFactor());
        return MathF.Max(factor, character.GetChainLightningSlowDownFactor());
    }
}
