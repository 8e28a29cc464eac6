/*
 * Deals a shot's area damage once: Setup takes the delay from the config and starts the countdown,
 * and the first Update at or after its end runs DoDamageFrame and deactivates the component. The
 * victims come from the control's ActionFilter, which must be set by then.
 */
using Vek.Core.Logging;
using Vek.Core.Time;

namespace Vek.Simulation.Ammunition;

/// <summary>Damages all characters in a shot's area once, after a delay.</summary>
public sealed class AmmoExplosion : IAmmoComponent
{
    private long _explosionTimestamp;
    private float _delay;
    private int? _firstDamage; // replaces the shot's own damage
    private bool _isDestroyedWithExplosion;

    public AmmoControl AmmoControl { get; private set; } = null!;

    public bool IsActive { get; private set; }

    public bool IsExploded { get; private set; }

    public void Setup(AmmoControl ammoControl)
    {
        AmmoControl = ammoControl;
        IsActive = true;
        switch (ammoControl.Ammo)
        {
            // A grenade with a DamageOverTimeCount of 3 outlives its explosion so that the
            // periodic damage can follow, while one with 0 ends with it.
            case Grenade { GrenadeConfig: var config }:
                (_delay, _isDestroyedWithExplosion) = (config.ExplosionDelay, config.DamageOverTimeCount <= 0);
                break;

            // The destroy flag stays false here, so the explosion leaves the zone alive.
            case AttackZone { AttackZoneConfig: var config }:
                (_firstDamage, _delay) = (config.FirstDamage, config.FirstDamageDelay);
                break;

            default:
                Log.Error("AmmoExplosion does not support ammo config id: " + ammoControl.Ammo.AmmoConfig.ConfigId);
                break;
        }

        SetExplode();
    }

    /// <summary>Restarts the countdown to the explosion.</summary>
    public void SetExplode() => _explosionTimestamp = TimeInfo.GlobalTimestamp + TimeInfo.ToMilliseconds(_delay);

    public void Update()
    {
        if (!IsActive || TimeInfo.GlobalTimestamp < _explosionTimestamp)
            return;

        DoDamageFrame();
        // Restarting the countdown after this point has no effect, because only Setup activates
        // the component again.
        IsActive = false;
    }

    public void DoDamageFrame()
    {
        var ammo = AmmoControl.Ammo;
        foreach (var victim in AmmoControl.ActionFilter!.Scan())
            AmmoControl.World.DamageSystem.ProcessDamage(victim, AmmoControl.OwnerCharacter, _firstDamage ?? ammo.Damage, ammo);

        // The &= can end the shot but can't revive one that is already dead.
        ammo.IsAlive &= !_isDestroyedWithExplosion;
        IsExploded = true;
    }
}
