/*
 * Shoots a single ammo towards the farthest point and deactivates at once, so the slowdown is
 * applied later, by OnHit, for each reported victim. The configured duration is used twice: as
 * data attached to the ammo and as the length of the victim's slowdown.
 */
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle.Ammunition;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Lifecycle;
using Vek.Core.Geometry;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;

namespace Grimtread.Model.Battle.Abilities;

public static partial class Ability
{
    /// <summary>A line of fire that starts at the vehicle and slows the vehicles in it.</summary>
    public sealed class FireWall(AbilitySystem system, BattleInfoSystem.PlayerInfo player, AbilityFireWallConfig config)
        : Base(system, player, config)
    {
        private readonly AbilityFireWallConfig _config = config;

        protected override void OnActivate(Vehicle vehicle, Vector2 aim)
        {
            var data = AmmoExtentions.ConfigurateFireWallExtendedUserData(_config.SlowdownDuration);
            OnShoot(GetFarthestPoint(vehicle), CurrentAbilityAmmoConfig, data);
            OnDeactivate();
        }

        protected override void OnHit(Character victim, Ammo ammo)
        {
            // Only the duration switches the effect off; the factor is passed on unchecked,
            // whatever its value.
            if (_config.SlowdownDuration > 0)
                victim.SetFireWallSlowDown(_config.SlowdownDuration, _config.SlowdownFactor);
        }
    }
}
