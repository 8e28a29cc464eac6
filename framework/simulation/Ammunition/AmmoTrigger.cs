using Vek.Core.Logging;
using Vek.Core.Time;

namespace Vek.Simulation.Ammunition;

/// <summary>
/// Proximity trigger that turns a grenade into a mine. Arms after a delay from landing, and fires when an enemy is in its radius.
/// </summary>
public sealed class AmmoTrigger : IAmmoComponent
{
    private long _triggerTimestamp;

    public AmmoControl AmmoControl { get; private set; } = null!;

    public bool IsActive { get; private set; }

    /// <summary>True once triggered. Always true for a grenade without a trigger, which never calls <see cref="Setup"/>.</summary>
    public bool IsTriggered { get; private set; } = true;

    public void Setup(AmmoControl ammoControl)
    {
        AmmoControl = ammoControl;
        IsTriggered = false;
        IsActive = true;
        if (ammoControl is GrenadeControl { Ammo: Grenade grenade } grenadeControl)
            _triggerTimestamp = grenadeControl.LandingTimestamp + TimeInfo.ToMilliseconds(grenade.GrenadeConfig.TriggerDelay);
        else
            Log.Error("AmmoTrigger does not support ammo config id: " + ammoControl.Ammo.AmmoConfig.ConfigId);
    }

    public void Update()
    {
        if (!IsActive || TimeInfo.GlobalTimestamp < _triggerTimestamp)
            return;

        IsTriggered = CheckIsTrigger();
        IsActive = !IsTriggered;
    }

    public bool CheckIsTrigger() => AmmoControl.ActionFilter!.Scan().Count > 0;
}
