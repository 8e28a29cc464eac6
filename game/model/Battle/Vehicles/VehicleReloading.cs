using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Vehicles;
using Vek.Core.Numbers;
using Vek.Core.Time;
using Vek.Simulation.Characters;

namespace Grimtread.Model.Battle.Vehicles;

/// <summary>
/// One vehicle's magazine. The client uses it to decide whether the player may fire, and the server runs a copy to validate that. Both must
/// agree, so both take steps of the same length, and neither carries leftover time from a step into the next reload.
/// </summary>
public sealed class VehicleReloading
{
    /// <summary>Milliseconds between two updates on a client.</summary>
    public const int StepMilliseconds = 20;

    /// <summary>Seconds between two uses of the ability.</summary>
    public const float AbilityCooldownTime = 0.5f;

    private readonly Character _character;
    private readonly VehicleConfig _vehicleConfig;
    private readonly Action? _onMaxAmmo;
    private readonly Action? _onReload;

    private long _lastAbilityTimestamp;

    // In seconds. They keep counting below zero, which means the same as zero.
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

    public bool IsReloading => LoadedAmmoCount != MaxAmmoCount;

    /// <summary>Loading progress of the next round, 0 to 1.</summary>
    public float AmmoReloadProgress => ReloadDuration > 0 ? VekMath.Clamp(1 - _reloadingTimer / ReloadDuration, 0, 1) : 1;

    /// <summary>The reload speed multiplier of the last step.</summary>
    public float ReloadSpeedMultiplier { get; private set; } = 1;

    public float SecondsToNextShot
    {
        get
        {
            var reloading = LoadedAmmoCount > 0 ? 0 : Math.Max(0, _reloadingCooldownTimer) + _reloadingTimer;
            return Math.Max(reloading, _shootingCooldownTimer) / ReloadSpeedMultiplier;
        }
    }

    public bool CanShoot(bool isAbility, bool withoutCooldown)
    {
        if (isAbility)
            return (TimeInfo.LocalTimestamp - _lastAbilityTimestamp) / 1000f > AbilityCooldownTime;

        return LoadedAmmoCount >= 1 && (withoutCooldown || !IsShootingCooldownActive);
    }

    /// <summary>Takes a round from the magazine. A partly loaded round keeps its progress until reloading resumes.</summary>
    public void ProcessRegularShot()
    {
        LoadedAmmoCount = Math.Max(LoadedAmmoCount - 1, 0);
        _shootingCooldownTimer = ShootingCooldownDuration;
        _reloadingCooldownTimer = ReloadingCooldownDuration;
    }

    public void ProcessAbilityShot() => _lastAbilityTimestamp = TimeInfo.LocalTimestamp;

    /// <summary>Advances the timers, loading at most one round.</summary>
    /// <param name="deltaTime">The step in seconds.</param>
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

    /// <summary>Adds rounds immediately and restarts the reload timer, even if the magazine is full.</summary>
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

    /// <summary>Loads a round into an empty magazine at once if that is due in less than <paramref name="imprecision"/> seconds.</summary>
    public void ReloadWithImprecision(float imprecision)
    {
        if (LoadedAmmoCount == 0 && _reloadingCooldownTimer <= 0 && _reloadingTimer < imprecision)
            Reload(1);
    }

    /// <summary>
    /// Advances a gun that can't fire yet until it can, if that takes at most <paramref name="maxSeconds"/>. Returns the number of steps,
    /// which the caller must leave out later to keep the gun's mean rate.
    /// </summary>
    public int AdvanceToNextShot(float maxSeconds)
    {
        if (SecondsToNextShot > maxSeconds)
            return 0;

        const float step = StepMilliseconds / 1000f;
        var steps = 0;
        for (; !CanShoot(isAbility: false, withoutCooldown: false) && steps * step <= maxSeconds; steps++)
            Update(step);

        return steps;
    }

    /// <summary>Applies a fast reload if the event is for this vehicle.</summary>
    public void OnFastReloadEvent(int characterId, int ammoCount)
    {
        if (characterId == _character.CharacterId)
            Reload(ammoCount);
    }

    public void UpdateReloadSpeedMultiplier() => ReloadSpeedMultiplier = _character.GetRageReloadSpeedFactor();
}
