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

        // Units by which a delayed report is often too far away. It mustn't be taken for a dash.
        private const float MaxDelayedStep = 1.5f;

        // A lost request for a dash arrives after the positions from it. Only a dash that does arrive allows the next one to be late.
        private bool _canDashEarly = true;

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
            if (ability is not (AbilityDashConfig or AbilityLeapConfig) || vehicle != Vehicle)
                return;

            Limit?.AllowAtOnce(ability.MaxRange + RangeSlack);
            _canDashEarly = true;
        }

        // Dashes, mines and shotguns kick their victims.
        [DamageHandler]
        public void OnDamage(DamageSystem.DamageInfo info)
        {
            if (info.Victim == Vehicle && info.DamageType == DamageType.Ability && CanKick(info.Ammo))
                Limit?.AllowAtOnce(MaxKick);
        }

        /// <summary>Returns the position, or the nearest one to it that the vehicle can have reached.</summary>
        public Vector2 Validate(Vector2 newPosition)
        {
            if (Limit == null)
                return newPosition;

            if (_canDashEarly && Limit.GetExcess(newPosition) > MaxDelayedStep && IsDashReady())
            {
                _canDashEarly = false;
                Limit.AllowAtOnce(DashSlack);
            }

            return Limit.Validate(newPosition);
        }

        private bool IsDashReady()
        {
            var abilities = World.GetSystem<AbilitySystem>()!;
            return Vehicle != null && abilities.IsMax(Vehicle)
                && abilities.GetAbilityByCharacterId(Vehicle.CharacterId)!.CurrentAbilityConfig is AbilityDashConfig;
        }

        private static bool CanKick(Ammo? ammo) => ammo == null
            || (ammo.AmmoConfig.IsAbility()
                && ammo.AmmoConfig.GetAbilityIdentifier() is AbilityConfig.Identifier.Mines or AbilityConfig.Identifier.Shotgun);
    }
}
