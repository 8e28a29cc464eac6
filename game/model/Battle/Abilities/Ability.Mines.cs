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
        // Clearance for the whole pattern.
        private const float LandingRadius = 3.5f;

        private readonly AbilityMinesConfig _config = config;
        private readonly List<Ammo> _ammo = [];
        private Vector2[] _positions = [];

        protected override int ShotCount => _positions.Length;

        protected override void OnActivate(Vehicle vehicle, Vector2 aim)
        {
            base.OnActivate(vehicle, aim);
            RemoveOtherMines();
            var center = GetLandingPoint(vehicle, aim, LandingRadius);
            _positions = PointsAround(center, _config.AimRadius, _config.Positions, Vector2.SignedAngle(Vector2.Up, aim));
        }

        protected override void Shoot(Vehicle vehicle, byte shotIndex)
        {
            if (OnShoot(_positions[shotIndex], CurrentAbilityAmmoConfig, shotIndex: shotIndex) is { } mine)
                _ammo.Add(mine);
        }

        private void RemoveOtherMines()
        {
            foreach (var mine in _ammo)
            {
                if (mine.IsAlive)
                    World.AmmoSystem.RequestDestroyAmmo(mine.AmmoId);
            }

            _ammo.Clear();
        }
    }
}
