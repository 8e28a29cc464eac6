using Grimtread.Client.Art.Effects;
using Grimtread.Client.Vehicles.Aiming;
using Vek.Core.Geometry;
using Vek.Engine.Hosting;
using Vek.Simulation.Ammunition;
using Vek.Toolkit.Battle;
using Vek.Toolkit.Effects;

namespace Grimtread.Client.Vehicles.Shooting;

/// <summary>A flame jet that keeps burning while shots follow each other.</summary>
public sealed class VehicleMuzzleFlame : VehicleMuzzle
{
    /// <summary>Seconds for which the jet burns after a shot.</summary>
    public float RegularShotPeriod = 0.5f;

    public float AbilityShotPeriod = 0.5f;

    private const float MaxReach = 20f;

    // Half the length of a flame, whose tip would otherwise show behind the wall.
    private const float WallClearance = 0.9f;

    private double _regularEndTime;
    private double _abilityEndTime;

    protected override void OnSetup()
    {
        var range = Config.GetAmmoMaxRange(false);
        var reach = MathOperations.InverseLerp(5f, MaxReach, range);
        var (minLifetime, maxLifetime) = (0.58f * reach + 0.12f, 1.56f * reach + 0.24f);
        foreach (var system in RegularFlashes.SelectMany(flash => flash.Systems))
        {
            // An average flame ends at the range, although drag slows it down.
            var speed = range * system.Drag / (1f - MathF.Exp(-system.Drag * (minLifetime + maxLifetime) / 2f));
            system.StartSpeed = new(speed * 0.9f, speed * 1.1f);
            system.SetStartLifetime(minLifetime, maxLifetime);
            system.SetShapeAngle(Config.AimConeAngle / 2f);
            system.FreeDistance = DistanceToWall;
        }

        _regularEndTime = _abilityEndTime = 0;
        base.OnSetup();
    }

    // Not the view's update: the jet must also go out after the round has ended.
    protected override void OnUpdate()
    {
        Burn(RegularFlashes, _regularEndTime);
        Burn(AbilityFlashes, _abilityEndTime);
    }

    protected override void OnRegularShoot(byte shotIndex, AmmoConfig ammoConfig, Ammo? ammo) =>
        Burn(RegularFlashes, _regularEndTime = FrameTime.Elapsed + RegularShotPeriod);

    protected override void OnAbilityShoot(byte shotIndex, AmmoConfig ammoConfig) =>
        Burn(AbilityFlashes, _abilityEndTime = FrameTime.Elapsed + AbilityShotPeriod);

    // Cast from the hull, since the muzzle of a vehicle that touches a wall is inside it.
    private float DistanceToWall(Vector3 start, Vector3 direction)
    {
        var muzzle = start.ToVector2();
        return LineOfFire.FindObstacle(Behaviour.Position2d, muzzle + direction.ToVector2() * MaxReach) is { } hit
            ? Vector2.Dot(hit - muzzle, direction.ToVector2()) - WallClearance
            : float.PositiveInfinity;
    }

    private static void Burn(ParticleGroup[] jets, double endTime)
    {
        if (jets.Length > 0)
            jets[0].IsEmitting = FrameTime.Elapsed < endTime;
    }
}
