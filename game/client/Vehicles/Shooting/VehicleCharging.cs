using Grimtread.Model.Vehicles;
using Vek.Core.Geometry;
using Vek.Core.Time;

namespace Grimtread.Client.Vehicles.Shooting;

/// <summary>The charge of a gun whose range, cone and damage grow while the player holds the aim.</summary>
public sealed class VehicleCharging
{
    private readonly VehicleBehaviour _vehicle;
    private readonly VehicleConfig _config;
    private readonly float _minRange;
    private readonly Stopwatch _stopwatch = new();

    public VehicleCharging(VehicleBehaviour vehicle)
    {
        (_vehicle, _config) = (vehicle, vehicle.VehicleConfig);
        _minRange = _config.GetAmmoMaxRange(vehicle.IsMoving);
        Reset();
    }

    public event Action? OnChangeCharged;

    public float Range { get; private set; }

    public float Angle { get; private set; }

    public float CutRatio { get; private set; }

    /// <summary>Factor on the gun's damage.</summary>
    public float Damage { get; private set; }

    public bool IsCharged { get; private set; }

    /// <summary>The range and the cone angle with which the last shot was fired.</summary>
    public (float Range, float Angle) LastShot { get; private set; }

    /// <summary>Seconds for which the aim has been held.</summary>
    public float ChargingTime => _stopwatch.ElapsedMilliseconds / 1000f;

    public void Reset() => SetCharge(0f, 1f);

    /// <summary>Spends the charge on a shot. A bot never lets go of its aim, so without this it would stay fully charged.</summary>
    public void Discharge()
    {
        LastShot = (Range, Angle);
        _stopwatch.Restart();
        Reset();
    }

    public void OnChangeAimingState()
    {
        if (!_vehicle.IsAimingGun)
        {
            _stopwatch.Stop();
            return;
        }

        _stopwatch.Restart();
        Reset();
    }

    public void OnUpdate()
    {
        if (!_vehicle.IsAimingGun)
            return;

        var charge = ChargingTime / _config.AmmoTimeToMaxRange;
        SetCharge(charge, _vehicle.Character.DamageDealingMultiplier);
        if (_vehicle.IsHeroOwner && ChargingTime > _config.AmmoTimeToMaxRange + _config.AmmoTimeToShot)
            _vehicle.Battle.InputController.ForceReleaseAim(); // which fires

        if (IsCharged == charge >= 1f)
            return;

        IsCharged = !IsCharged;
        OnChangeCharged?.Invoke();
    }

    private void SetCharge(float charge, float damageMultiplier)
    {
        Range = MathOperations.Lerp(_minRange, _config.AmmoMaxRangeCharged, charge);
        Angle = MathOperations.Lerp(_config.AimConeAngle, _config.AimConeAngleMax, charge);
        CutRatio = MathOperations.Lerp(_config.CutRatio, _config.CutRatioMax, charge);
        Damage = MathOperations.Lerp(1f, _config.AmmoDamageCharged, charge) * damageMultiplier;
    }
}
