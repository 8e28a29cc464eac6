using Grimtread.Model.Abilities;
using Grimtread.Model.Battle.Abilities;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Lifecycle;
using Vek.Core.Geometry;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Damage;
using Vek.Simulation.World;

namespace Grimtread.Model.Battle.Validation;

public static partial class AntiCheat
{
    /// <summary>Corrects the positions that a client reports for the owner's vehicle.</summary>
    public sealed class Movement(GameWorld gameWorld, BattleInfoSystem.PlayerInfo owner) : Base(gameWorld, owner)
    {
        private const float MaxKick = 5; // units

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

        // Dashes and leaps are faster than the vehicle drives.
        [AbilityUsedHandler]
        public void OnAbilityUsed(AbilityConfig ability, Vehicle vehicle)
        {
            if (ability is AbilityDashConfig or AbilityLeapConfig && vehicle == Vehicle)
                Limit?.AllowAtOnce(ability.MaxRange + RangeSlack);
        }

        // Dashes, mines and shotguns kick their victims.
        [DamageHandler]
        public void OnDamage(DamageSystem.DamageInfo info)
        {
            if (info.Victim == Vehicle && info.DamageType == DamageType.Ability && CanKick(info.Ammo))
                Limit?.AllowAtOnce(MaxKick);
        }

        /// <summary>Returns the position, or the nearest one to it that the vehicle can have reached.</summary>
        public Vector2 Validate(Vector2 newPosition) => Limit?.Validate(newPosition) ?? newPosition;

        private static bool CanKick(Ammo? ammo) => ammo == null
            || (ammo.AmmoConfig.IsAbility()
                && ammo.AmmoConfig.GetAbilityIdentifier() is AbilityConfig.Identifier.Mines or AbilityConfig.Identifier.Shotgun);
    }
}
