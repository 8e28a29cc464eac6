/*
 * Activation fixes the aim point and a ring of landing points around it, then the inherited tick
 * handler calls Shoot once per point. The last grenade's landing time becomes the end delay, so
 * OnVolleyEnded fires the special ammo at the aim point only after that wait, then deactivates the
 * ability.
 */
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle.Ammunition;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Lifecycle;
using Vek.Core.Geometry;
using Vek.Simulation.Ammunition;

namespace Grimtread.Model.Battle.Abilities;

public static partial class Ability
{
    /// <summary>Throws grenades around a point and spawns a smoke cloud there when the last one lands.</summary>
    public sealed class SmokeGrenade(AbilitySystem system, BattleInfoSystem.PlayerInfo player, AbilitySmokeGrenadeConfig config)
        : Volley(system, player, config, config.FireRate)
    {
        private readonly AbilitySmokeGrenadeConfig _config = config;
        private Vector2 _aimPoint;
        private Vector2[] _positions = [];
        private float _lastShotLandingAfter;

        protected override int ShotCount => _positions.Length;

        protected override float EndDelay => _lastShotLandingAfter;

        protected override void OnActivate(Vehicle vehicle, Vector2 aim)
        {
            base.OnActivate(vehicle, aim);
            // Holds the volley open: the end delay stays unreachable until the last shot supplies
            // its real landing time.
            _lastShotLandingAfter = float.MaxValue;
            _aimPoint = vehicle.Position + aim;

            // The angle has no sign: a throw to the left turns the pattern the same way as one to the right.
            var angle = Vector2.Angle(aim, Vector2.Up);
            // With an aim radius of 3 and an explosion radius of 1, grenades land 2 from the aim
            // point, so their blasts reach out to 3.
            _positions = PointsAround(_aimPoint, _config.AimRadius - _config.ExplosionRadius, _config.Positions, angle);
        }

        protected override void Shoot(Vehicle vehicle, byte shotIndex)
        {
            var isLast = shotIndex == _positions.Length - 1;
            var data = isLast ? AmmoExtentions.ConfigurateSmokeGrenadeExtendedUserData(_aimPoint) : null;
            var shot = OnShoot(_positions[shotIndex], CurrentAbilityAmmoConfig, data, shotIndex);
            if (isLast && shot is Grenade grenade)
                _lastShotLandingAfter = grenade.LandingAfter;
        }

        protected override void OnVolleyEnded(Vehicle vehicle)
        {
            // Takes the index after the last grenade: three grenades use 0 to 2, this shot 3.
            OnShoot(_aimPoint, CurrentAbilitySpecialAmmoConfig, shotIndex: (byte)_positions.Length);
            OnDeactivate();
        }
    }
}
