/*
 * Turns the end of a rocket into two immediate explosions and a delayed burst of fragments.
 * OnActivate only shoots and deactivates, so the later stages run while the ability is inactive
 * and don't test Active. OnAmmoDestroyed records where and in which direction the rocket ended,
 * sets off the explosions and starts a timer, which OnBattleUpdate counts down until
 * SpawnFragments. There is room for one pending burst, described by the fragment fields.
 */
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Lifecycle;
using Vek.Core.Geometry;
using Vek.Simulation.Ammunition;
using Vek.Simulation.World;

namespace Grimtread.Model.Battle.Abilities;

public static partial class Ability
{
    /// <summary>
    /// A rocket that explodes twice where it ends, to its left and to its right, and throws fragments all around a moment later.
    /// </summary>
    public sealed class DoubleRocket(AbilitySystem system, BattleInfoSystem.PlayerInfo player, AbilityDoubleRocketConfig config)
        : Base(system, player, config)
    {
        /// <summary>
        /// In the unit of the update's dt. With updates of 0.15, the first leaves 0.05 and the
        /// second spawns the fragments.
        /// </summary>
        private const float FragmentsDelay = 0.2f;

        private readonly AbilityDoubleRocketConfig _config = config;
        private float _fragmentsTimer;
        private Vector2 _fragmentsPosition;
        private Vector2 _flightDirection;
        private bool _fragmentsSpawn;

        /// <summary>
        /// Computed from the current flight direction, so it changes as soon as that field does.
        /// With a BulletWidth of 2, the explosions are 1 to each side of the end point.
        /// </summary>
        private Vector2 LeftOffset => _flightDirection.PerpendicularCounterClockwise() * (_config.BulletWidth / 2);

        [AmmoDestroyedHandler]
        public void OnAmmoDestroyed(Ammo ammo)
        {
            if (!IsMyShot(ammo) || Vehicle is not { } vehicle)
                return;

            // Must come before the fields are overwritten, or the earlier burst would be lost and
            // replaced by this one.
            if (_fragmentsSpawn) // the rocket before this one has not thrown its fragments yet
                SpawnFragments(vehicle);

            _flightDirection = ammo.Velocity.Normalized;
            _fragmentsPosition = ammo.Position;
            _fragmentsTimer = FragmentsDelay;
            _fragmentsSpawn = true;
            // An enemy found around both centres takes the damage twice.
            Explode(vehicle, ammo.Position + LeftOffset);
            Explode(vehicle, ammo.Position - LeftOffset);
        }

        [BattleUpdateHandler]
        public void OnBattleUpdate(float dt)
        {
            // Without a vehicle the countdown pauses, and the burst stays pending.
            if (!_fragmentsSpawn || Vehicle is not { } vehicle)
                return;

            _fragmentsTimer -= dt;
            if (_fragmentsTimer <= 0)
                SpawnFragments(vehicle);
        }

        protected override void OnActivate(Vehicle vehicle, Vector2 aim)
        {
            OnShoot(GetFarthestPoint(vehicle), CurrentAbilityAmmoConfig);
            OnDeactivate();
        }

        private void Explode(Vehicle vehicle, Vector2 center)
        {
            foreach (var enemy in FindEnemies(center, _config.ExplosionRadius))
                World.DamageSystem.ProcessDamage(enemy, vehicle, _config.Damage, DamageType.Ability);
        }

        /// <summary>Spawns the fragments, which land in a half circle around each of the two explosions.</summary>
        private void SpawnFragments(Vehicle vehicle)
        {
            // Cleared before the config check, so that a missing fragment config ends the burst
            // instead of retrying it at each update.
            _fragmentsSpawn = false;
            if (CurrentAbilitySpecialAmmoConfig is not { } fragment)
                return;

            var count = _config.FragmentsCount;
            for (var i = 0; i < count; i++)
            {
                // The half step centres the fragments in their sectors. A count of 4 gives 45,
                // 135, 225 and 315 degrees: the first two land around the left explosion, the
                // others around the right one. All of them start from the rocket's end point.
                var degrees = (i + 0.5f) * 360 / count;
                var center = _fragmentsPosition + LeftOffset * (degrees > 180 ? -1 : 1);
                var aimPoint = center + _flightDirection.Rotated(degrees) * _config.FragmentsRadius;
                World.AmmoSystem.CreateAmmo(vehicle, _fragmentsPosition, aimPoint, fragment, shotIndex: (byte)i);
            }
        }
    }
}
