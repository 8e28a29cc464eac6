using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Simulation.Ammunition;

namespace Grimtread.Client.Vehicles.Shooting;

/// <summary>A launcher that tilts with the aimed range and drops back for a regular shot.</summary>
public sealed class VehicleMuzzleRocket : VehicleMuzzle
{
    public Transform Launcher = null!;

    /// <summary>The launcher's pitch at minimum range, in degrees; negative is up.</summary>
    public float MinRangeRotation;

    public float MaxRangeRotation;
    public float DefaultTowerTilt;

    protected override void OnSetup()
    {
        Tilt(DefaultTowerTilt);
        base.OnSetup();
    }

    protected override void OnViewUpdate(float deltaTime)
    {
        if (Behaviour.IsAiming)
            TiltByRange();
    }

    protected override void OnRegularShoot(byte shotIndex, AmmoConfig ammoConfig, Ammo? ammo)
    {
        Tilt(DefaultTowerTilt);
        base.OnRegularShoot(shotIndex, ammoConfig, ammo);
    }

    protected override void OnAbilityShoot(byte shotIndex, AmmoConfig ammoConfig)
    {
        TiltByRange();
        base.OnAbilityShoot(shotIndex, ammoConfig);
    }

    private void TiltByRange() => Tilt(MathOperations.Lerp(MinRangeRotation, MaxRangeRotation, Behaviour.Aiming.RangeRatio));

    private void Tilt(float degrees) => Launcher.LocalRotation = Quaternion.Euler(degrees, 0f, 0f);
}
