/*
 * Fixes the whole strike at activation: OnActivate computes the circle's centre and a target for
 * each rocket, and Shoot then sends one rocket to each in order. Driving on during the volley
 * doesn't move the targets.
 */
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle.Ammunition;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Lifecycle;
using Vek.Core.Geometry;

namespace Grimtread.Model.Battle.Abilities;

public static partial class Ability
{
    /// <summary>Rains rockets on a circle. The first rocket carries the circle's centre, so that clients can show a warning.</summary>
    public sealed class RocketStrike(AbilitySystem system, BattleInfoSystem.PlayerInfo player, AbilityRocketStrikeConfig config)
        : Volley(system, player, config, config.FireRate)
    {
        private readonly AbilityRocketStrikeConfig _config = config;
        private Vector2 _aimPoint;
        private Vector2[] _positions = [];

        protected override int ShotCount => _positions.Length;

        protected override void OnActivate(Vehicle vehicle, Vector2 aim)
        {
            base.OnActivate(vehicle, aim);
            _aimPoint = vehicle.Position + aim;
            // Shrinks the pattern so that the blasts stay in the circle. With an AimRadius of 5
            // and an ExplosionRadius of 2, the points get a radius of 3, and a blast at that
            // distance reaches 5.
            _positions = PointsAround(_aimPoint, _config.AimRadius - _config.ExplosionRadius, _config.Positions);
        }

        protected override void Shoot(Vehicle vehicle, byte shotIndex)
        {
            var data = shotIndex == 0 ? AmmoExtentions.ConfigurateRocketStrikeIncomingStrikeExtendedUserData(_aimPoint) : null;
            OnShoot(_positions[shotIndex], CurrentAbilityAmmoConfig, data, shotIndex);
        }
    }
}
