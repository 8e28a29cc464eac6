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

    private float _regularEndTime;
    private float _abilityEndTime;

    protected override void OnSetup()
    {
        var reach = MathOperations.InverseLerp(5f, MaxReach, Config.GetAmmoMaxRange(false));
        foreach (var system in RegularFlashes.SelectMany(flash => flash.Systems))
        {
            system.SetStartLifetime(0.48f * reach + 0.18f, 1.36f * reach + 0.36f);
            system.SetShapeAngle(Config.AimConeAngle / 2f);
            system.FreeDistance = DistanceToWall;
        }

        _regularEndTime = _abilityEndTime = 0f;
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

    private static void Burn(ParticleGroup[] jets, float endTime)
    {
        if (jets.Length > 0)
            jets[0].IsEmitting = FrameTime.Elapsed < endTime;
    }
}
