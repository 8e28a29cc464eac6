using Grimtread.Model.Abilities;
using Grimtread.Model.Battle.Abilities;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Lifecycle;
using Vek.Core.Geometry;
using Vek.Simulation.World;

namespace Grimtread.Model.Battle.Validation;

public static partial class AntiCheat
{
    /// <summary>Corrects the positions that a client reports for the owner's vehicle.</summary>
    public sealed class Movement(GameWorld gameWorld, BattleInfoSystem.PlayerInfo owner) : Base(gameWorld, owner)
    {
        /// <summary>The limit of the current vehicle, or null.</summary>
        public MovementLimit? Limit { get; private set; }

        public override void OnVehicleCreated(Vehicle vehicle)
        {
            base.OnVehicleCreated(vehicle);
            Limit = new MovementLimit(World, vehicle);
        }

        public override void OnVehicleDestroyed(Vehicle vehicle)
        {
            base.OnVehicleDestroyed(vehicle);
            if (Vehicle == null)
                Limit = null;
        }

        // A dash is faster than the vehicle drives.
        [AbilityUsedHandler]
        public void OnAbilityUsed(AbilityConfig ability, Vehicle vehicle)
        {
            if (ability is AbilityDashConfig && vehicle == Vehicle)
                Limit?.AllowAtOnce(ability.MaxRange + RangeSlack);
        }

        /// <summary>Returns the position, or the nearest one to it that the vehicle can have reached.</summary>
        public Vector2 Validate(Vector2 newPosition) => Limit?.Validate(newPosition) ?? newPosition;
    }
}
