/*
 * Spreads the shots of a volley evenly across a fan, one step further to the right each time.
 * Shoot adds the shot's sideways offset to the farthest point, which is worked out anew for each
 * shot. The stun duration is set on the ammo when it is shot and on the victim when it hits.
 */
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle.Ammunition;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Lifecycle;
using Grimtread.Model.Vehicles;
using Vek.Core.Geometry;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;

namespace Grimtread.Model.Battle.Abilities;

public static partial class Ability
{
    /// <summary>Sweeps a cone with shots that stun.</summary>
    public sealed class Shotgun(AbilitySystem system, BattleInfoSystem.PlayerInfo player, AbilityShotgunConfig config)
        : Volley(system, player, config, config.FireRate)
    {
        private readonly AbilityShotgunConfig _config = config;

        protected override int ShotCount => _config.BulletCount;

        protected override void Shoot(Vehicle vehicle, byte shotIndex)
        {
            var aimPoint = GetFarthestPoint(vehicle) + GetTargetOffset(shotIndex);
            OnShoot(aimPoint, CurrentAbilityAmmoConfig, shotIndex: shotIndex)?.SetShotgunStun(_config.StunDuration);
        }

        protected override void OnHit(Character victim, Ammo ammo) => victim.SetShotgunStun(_config.StunDuration);

        /// <summary>Returns a shot's offset from the centre of the sweep, which runs from left to right.</summary>
        private Vector2 GetTargetOffset(int shotIndex)
        {
            var width = VehicleConfig.GetFanWidth(_config.AimConeAngle, _config.MaxRange);
            // There is one gap fewer than there are shots: 5 shots over a width of 8 are 2 apart,
            // at offsets -4, -2, 0, 2 and 4. The check avoids a division by zero for a single
            // shot.
            var step = _config.BulletCount > 1 ? width / (_config.BulletCount - 1) : 0;
            return Aim.Normalized.PerpendicularClockwise() * (shotIndex * step - width / 2);
        }
    }
}
