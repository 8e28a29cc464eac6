using Grimtread.Model.Abilities;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Lifecycle;
using Vek.Core.Geometry;

namespace Grimtread.Model.Battle.Abilities;

public static partial class Ability
{
    /// <summary>An ability that fires a series of shots, starting on the next tick.</summary>
    /// <param name="fireRate">Seconds from one shot to the next.</param>
    public abstract class Volley(AbilitySystem system, BattleInfoSystem.PlayerInfo player, AbilityConfig config, float fireRate)
        : Base(system, player, config)
    {
        private int _shotIndex;
        private float _timeSinceLastShot;

        protected abstract int ShotCount { get; }

        /// <summary>Seconds from the last shot to the end of the ability.</summary>
        protected virtual float EndDelay => fireRate;

        [BattleUpdateHandler]
        public void OnBattleUpdate(float dt)
        {
            if (!Active || Vehicle is not { } vehicle)
                return;

            // Leftover time is not carried into the next wait, because clients count whole ticks too.
            var isOver = _shotIndex >= ShotCount;
            if (_timeSinceLastShot < (isOver ? EndDelay : fireRate))
            {
                _timeSinceLastShot += dt;
                return;
            }

            _timeSinceLastShot = 0;
            if (isOver)
                OnVolleyEnded(vehicle);
            else
                Shoot(vehicle, (byte)_shotIndex++);
        }

        protected override void OnActivate(Vehicle vehicle, Vector2 aim)
        {
            _shotIndex = 0;
            _timeSinceLastShot = fireRate;
        }

        protected abstract void Shoot(Vehicle vehicle, byte shotIndex);

        protected virtual void OnVolleyEnded(Vehicle vehicle) => OnDeactivate();

        /// <summary>Returns one point per offset, all at the same distance from the centre: only an offset's direction is used.</summary>
        protected static Vector2[] PointsAround(Vector2 center, float distance, List<Vector2> offsets, float degrees = 0) =>
            [.. offsets.Select(offset => center + offset.Rotated(degrees).Normalized * distance)];
    }
}
