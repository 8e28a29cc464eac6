/*
 * Raises a shooting event at a steady interval and picks at random between a hit on the target and
 * a near miss. It idles until both vehicles exist, and the timer stands still meanwhile.
 */
using Grimtread.Client.Battle.Events;
using Grimtread.Client.Vehicles;
using Vek.Core.Geometry;
using Vek.Core.Logging;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;

namespace Grimtread.Client.Unplaced.Arena;

/// <summary>A development aid that raises hits and near misses, to tune the camera's shakes.</summary>
public sealed class TestShooterBehaviour : Component
{
    /// <summary>Seconds between shots.</summary>
    public float ShootingFrequency = 2;
    /// <summary>
    /// Chance from 0 to 1; at 0.3 about three shots in ten hit.
    /// </summary>
    public float SuccessChance = 0.3f;
    public VehicleBehaviour? Shooter;
    public VehicleBehaviour? Target;

    private float _timer;

    public void Init(VehicleBehaviour targetVehicle) => Target = targetVehicle;

    protected override void OnUpdate()
    {
        if (!Shooter.Exists() || !Target.Exists())
            return;

        _timer += FrameTime.Delta;
        if (_timer < ShootingFrequency)
            return;

        // Starting again from zero drops the overshoot, so a long frame raises one event and not
        // several.
        _timer = 0;
        if (Random.Instance.Range(0f, 1f) < SuccessChance)
        {
            Log.Info("Successful shot");
            // Points from the shooter toward the target, with the distance removed.
            var direction = (Target.Position2d - Shooter.Position2d).Normalized;
            new CharacterShootingEvent(CharacterShootingEvent.ShotOrigin.Hit, Target, direction).Launch();
        }
        else
        {
            Log.Info("Missed shot");
            new CharacterShootingEvent(CharacterShootingEvent.ShotOrigin.NearbyShoot, Shooter, Vector2.Zero).Launch();
        }
    }
}
