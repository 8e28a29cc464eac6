using Grimtread.Client.Battle.Characters;
using Grimtread.Model.Battle.Characters;
using Vek.Core.Numbers;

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

            var character = _view.Character;
            var multiplier = (_view.IsInMoveZone ? BattleConfigs.Game.MoveZone.MaxSpeedModifier : 1f)
                * character.GetSpeedFactor()
                * character.GetGearSpeedModifier()
                * (character.SpeedMultiplier.IsZero() ? 1f : character.SpeedMultiplier);
            return MathF.Max(0f, multiplier * SynchronizationFactor * MoveFactor);
        }
    }

    public void Setup(StandardCharacterBehaviour view) => (_view, SynchronizationFactor, MoveFactor) = (view, 1f, 1f);
}
