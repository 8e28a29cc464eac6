using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Vehicles;
using Vek.Core.Numbers;
using Vek.Core.Time;
using Vek.Simulation.Characters;

namespace Grimtread.Model.Battle.Vehicles;

/// <summary>
/// The magazine of one vehicle. The client asks it whether the player may fire, and the server runs a copy to see whether the player could:
/// both must come to the same answer, so what a step leaves over is dropped here as well as there.
/// </summary>
public sealed class VehicleReloading
{
    /// <summary>Seconds between two uses of the ability.</summary>
    public const float AbilityCooldownTime = 0.5f;

    private readonly Character _character;
    private readonly VehicleConfig _vehicleConfig;
    private readonly Action? _onMaxAmmo;
    private readonly Action? _onReload;

    private long _lastAbilityTimestamp;

    // Seconds; below zero they run on, and mean the same as zero.
    private float _reloadingTimer;
    private float _shootingCooldownTimer;
    private float _reloadingCooldownTimer;

    /// <param name="onMaxAmmo">Called when a reload has filled the magazine.</param>
    /// <param name="onReload">Called after every reload that added shots.</param>
    public VehicleReloading(Character character, VehicleConfig vehicleConfig, Action? onMaxAmmo, Action? onReload)
    {
        _character = character;
        _vehicleConfig = vehicleConfig;
        _onMaxAmmo = onMaxAmmo;
        _onReload = onReload;
        _reloadingTimer = vehicleConfig.ReloadPeriod;
        LoadedAmmoCount = vehicleConfig.MaxAmmo;
    }

    public int LoadedAmmoCount { get; set; }

    public int MaxAmmoCount => _vehicleConfig.MaxAmmo;

    public float ReloadDuration => _vehicleConfig.ReloadPeriod;

    public float ShootingCooldownDuration => _vehicleConfig.ShootingCooldown;

    public float ReloadingCooldownDuration => _vehicleConfig.ReloadingCooldown;

    public bool IsShootingCooldownActive => _shootingCooldownTimer > 0;

    /// <summary>Seconds until the next shot.</summary>
    public float ShootingCooldownLeft => Math.Max(0, _shootingCooldownTimer);

    public bool IsReloading => LoadedAmmoCount != MaxAmmoCount;

    /// <summary>How far the next shot is loaded, from 0 to 1.</summary>
    public float AmmoReloadProgress => ReloadDuration > 0 ? VekMath.Clamp(1 - _reloadingTimer / ReloadDuration, 0, 1) : 1;

    /// <summary>How much faster than usual the vehicle reloaded in the last step.</summary>
    public float ReloadSpeedMultiplier { get; private set; } = 1;

    public bool CanShoot(bool isAbility, bool withoutCooldown)
    {
        if (isAbility)
            return (TimeInfo.LocalTimestamp - _lastAbilityTimestamp) / 1000f > AbilityCooldownTime;

        return LoadedAmmoCount >= 1 && (withoutCooldown || !IsShootingCooldownActive);
    }

    /// <summary>Takes a shot from the magazine. A shot that is half loaded stays so until the reloading goes on.</summary>
    public void ProcessRegularShot()
    {
        LoadedAmmoCount = Math.Max(LoadedAmmoCount - 1, 0);
        _shootingCooldownTimer = ShootingCooldownDuration;
        _reloadingCooldownTimer = ReloadingCooldownDuration;
    }

    public void ExtendShootingCooldown(float seconds) => _shootingCooldownTimer += seconds;

    public void ProcessAbilityShot() => _lastAbilityTimestamp = TimeInfo.LocalTimestamp;

    /// <summary>One step of the simulation, which loads one shot at most.</summary>
    /// <param name="deltaTime">Seconds.</param>
    public void Update(float deltaTime)
    {
        UpdateReloadSpeedMultiplier();
        var passed = ReloadSpeedMultiplier * deltaTime;
        _reloadingCooldownTimer -= passed;
        if (_reloadingCooldownTimer <= 0 && IsReloading)
        {
            _reloadingTimer -= passed;
            if (_reloadingTimer <= 0)
                Reload(1);
        }

        _shootingCooldownTimer -= passed;
    }

    /// <summary>Adds shots at once. The next one starts to load anew, also in a full magazine.</summary>
    public void Reload(int ammoIncrement)
    {
        if (LoadedAmmoCount < MaxAmmoCount)
        {
            LoadedAmmoCount = Math.Min(LoadedAmmoCount + ammoIncrement, MaxAmmoCount);
            _onReload?.Invoke();
            if (LoadedAmmoCount == MaxAmmoCount)
                _onMaxAmmo?.Invoke();
        }

        _reloadingTimer = ReloadDuration;
    }

    /// <summary>Loads the first shot of an empty magazine now if that was due within so many seconds.</summary>
    public void ReloadWithImprecision(float imprecision)
    {
        if (LoadedAmmoCount == 0 && _reloadingCooldownTimer <= 0 && _reloadingTimer < imprecision)
            Reload(1);
    }

    /// <summary>Ignores the news about other vehicles.</summary>
    public void OnFastReloadEvent(int characterId, int ammoCount)
    {
        if (characterId == _character.CharacterId)
            Reload(ammoCount);
    }

    public void UpdateReloadSpeedMultiplier() => ReloadSpeedMultiplier = _character.GetRageReloadSpeedFactor();
}
