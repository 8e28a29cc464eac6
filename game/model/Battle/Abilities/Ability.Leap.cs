/*
 * Moves the vehicle by raising its own speed setting for the length of the jump and giving it a
 * leap position. OnActivate computes the landing point and flight time, changes the vehicle's
 * state and leaves the ability active. OnBattleUpdate then counts down and calls Land, which
 * applies the effects and ends the ability. OnDeactivate undoes what OnActivate changed, so the
 * two must be kept in step.
 */
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Lifecycle;
using Vek.Core.Geometry;
using Vek.Simulation.Characters;

namespace Grimtread.Model.Battle.Abilities;

public static partial class Ability
{
    /// <summary>The vehicle jumps to a point. It can't be hit in the air, and damages and blinds the enemies where it lands.</summary>
    public sealed class Leap(AbilitySystem system, BattleInfoSystem.PlayerInfo player, AbilityLeapConfig config)
        : Base(system, player, config)
    {
        private readonly AbilityLeapConfig _config = config;
        private CharacterControl? _characterControl;
        /// <summary>
        /// The vehicle's normal speed, saved at its creation because the leap overwrites the value
        /// in the vehicle's config.
        /// </summary>
        private float _characterSpeed;
        private Vector2 _landingPosition;
        private float _landingTime;

        public override void OnVehicleCreated(Vehicle vehicle)
        {
            base.OnVehicleCreated(vehicle);
            // Fetched anew for each vehicle. OnActivate relies on it being set.
            _characterControl = World.CharacterSystem.GetCharacterControl(vehicle.CharacterId);
            _characterSpeed = vehicle.Config.Speed;
        }

        [BattleUpdateHandler]
        public void OnBattleUpdate(float dt)
        {
            if (!Active)
                return;

            // Tested before the subtraction, so the landing comes one update after the time runs
            // out. With 0.25 left and updates of 0.1, the fourth update lands. A leap of zero
            // length lands at the first.
            if (_landingTime > 0)
                _landingTime -= dt;
            else
                Land();
        }

        public override void OnDeactivate()
        {
            base.OnDeactivate();
            // With no vehicle left there is nothing to restore.
            if (Vehicle is not { } vehicle || _characterControl == null)
                return;

            // First, so that the vehicle can't stay unhittable if the rest throws.
            _characterControl.Fixture.Enabled = true;
            vehicle.Config.Speed = _characterSpeed;
            vehicle.ResetLeap();
        }

        protected override void OnActivate(Vehicle vehicle, Vector2 aim)
        {
            // The clearance is half the shorter side: 1 for a vehicle of 2 by 3.
            _landingPosition = GetLandingPoint(vehicle, aim, MathF.Min(vehicle.Size.x, vehicle.Size.y) / 2);
            // Uses the same speed that the vehicle gets below, so that timer and movement agree. A
            // distance of 10 at speed 20 takes 0.5.
            _landingTime = Vector2.Distance(vehicle.Position, _landingPosition) / _config.Speed;
            vehicle.SetLeapPosition(_landingPosition);
            vehicle.Config.Speed = _config.Speed;
            _characterControl!.Fixture.Enabled = false;
        }

        private void Land()
        {
            // Searches around the planned landing point, not the vehicle's actual position.
            foreach (var enemy in FindEnemies(_landingPosition, _config.AimRadius))
            {
                World.DamageSystem.ProcessDamage(enemy, Vehicle, _config.Damage, DamageType.Ability);
                enemy.SetLeapBlindness(_config.BlindnessTime);
            }

            OnDeactivate();
        }
    }
}
