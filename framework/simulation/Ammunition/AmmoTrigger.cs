using Vek.Core.Logging;
using Vek.Core.Time;

namespace Vek.Simulation.Ammunition;

/// <summary>Makes a mine of a grenade: some time after landing it begins to wait for an enemy in its circle.</summary>
public sealed class AmmoTrigger : IAmmoComponent
{
    private long _triggerTimestamp;

    public AmmoControl AmmoControl { get; private set; } = null!;

    public bool IsActive { get; private set; }

    /// <summary>True from the start for a grenade without a trigger, which never sets this up.</summary>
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
