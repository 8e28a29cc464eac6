/*
 * Computes all landing points at activation and then throws one mine at each, through the shots of
 * Volley. The positions array sets both the number of shots and their targets. The thrown mines
 * are remembered until the next activation, which destroys those still alive.
 */
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Lifecycle;
using Vek.Core.Geometry;
using Vek.Simulation.Ammunition;

namespace Grimtread.Model.Battle.Abilities;

public static partial class Ability
{
    /// <summary>Lays mines around a point. A new activation removes the remaining old mines.</summary>
    public sealed class Mines(AbilitySystem system, BattleInfoSystem.PlayerInfo player, AbilityMinesConfig config)
        : Volley(system, player, config, config.FireRate)
    {
        /// <summary>
        /// Both the clearance asked for when landing and the basis of the overlap test: centres
        /// closer than 1.3 overlap.
        /// </summary>
        private const float MineRadius = 0.65f;

        private readonly AbilityMinesConfig _config = config;
        private readonly List<Ammo> _ammo = [];
        private Vector2[] _positions = [];

        protected override int ShotCount => _positions.Length;

        protected override void OnActivate(Vehicle vehicle, Vector2 aim)
        {
            base.OnActivate(vehicle, aim);
            // Must run before the first new shot, since Shoot adds to the same list and the new
            // mines would be destroyed too.
            RemoveOtherMines();
            _positions = GetMinesShotPositions(vehicle, aim);
            // The second attempt centres the pattern on the point where a mine thrown straight at
            // the aim would land. Subtracting the vehicle's position turns that point back into an
            // offset, as the method expects.
            if (DoMinesOverlap()) // those thrown at the same obstacle can roll off it to the same spot
                _positions = GetMinesShotPositions(vehicle, GetLandingPoint(vehicle, aim, MineRadius) - vehicle.Position);
        }

        protected override void Shoot(Vehicle vehicle, byte shotIndex)
        {
            if (OnShoot(_positions[shotIndex], CurrentAbilityAmmoConfig, shotIndex: shotIndex) is { } mine)
                _ammo.Add(mine);
        }

        /// <summary>
        /// Takes a centre relative to the vehicle and returns landing points. The pattern turns
        /// with the aim.
        /// </summary>
        private Vector2[] GetMinesShotPositions(Vehicle vehicle, Vector2 center) =>
        [
            .. PointsAround(center, _config.AimRadius, _config.Positions, Vector2.SignedAngle(Vector2.Up, Aim))
                .Select(aim => GetLandingPoint(vehicle, aim, MineRadius)),
        ];

        /// <summary>
        /// Compares each mine with those before it, so each pair is tested once.
        /// </summary>
        private bool DoMinesOverlap() => _positions.Index().Any(mine =>
            _positions.Take(mine.Index).Any(other => Vector2.Distance(mine.Item, other) < 2 * MineRadius));

        private void RemoveOtherMines()
        {
            foreach (var mine in _ammo)
            {
                // The list also keeps mines that are already gone, hence the check.
                if (mine.IsAlive)
                    World.AmmoSystem.RequestDestroyAmmo(mine.AmmoId);
            }

            _ammo.Clear();
        }
    }
}
