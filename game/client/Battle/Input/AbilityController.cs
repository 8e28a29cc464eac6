/*
 * Follows the hero's vehicle through HeroVehicleEvent and copies its charge into properties that
 * can be read without holding the vehicle. A Created event moves the ReadCharge subscription to
 * the new vehicle, and a Destroyed event only drops it. The aiming flag is independent of this:
 * input sets it through ToggleAbility, and OnStart and OnAbilityUsed clear it.
 */
using Grimtread.Client.Battle.Events;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Vehicles;
using Grimtread.Model.Battle.Characters;
using Vek.Core.Events;

namespace Grimtread.Client.Battle.Input;

/// <summary>Holds the state of the hero's ability for input, aiming and the HUD.</summary>
public sealed class AbilityController : ILifecycleListener
{
    private readonly EventObserver<HeroVehicleEvent> _heroObserver = new();
    private VehicleBehaviour? _heroVehicle;

    /// <summary>True while the ability stick is being aimed.</summary>
    public bool IsAbilityInvolved { get; private set; }

    /// <summary>The ability's charge, from 0 to 1.</summary>
    public float AbilityLoadFactor { get; private set; }

    public bool CanUseAbility { get; private set; }

    public void OnCreate() => _heroObserver.Subscribe(OnHeroVehicle);

    public void OnStart() => IsAbilityInvolved = false;

    public void OnStop() => _heroObserver.Unsubscribe();

    public void ToggleAbility(bool isInvolved) => IsAbilityInvolved = isInvolved;

    public void OnAbilityUsed() => IsAbilityInvolved = false;

    private void OnHeroVehicle(HeroVehicleEvent e)
    {
        // Detached before the field changes, so a replaced vehicle no longer triggers reads, and a
        // second Created event for the same vehicle doesn't attach ReadCharge twice.
        _heroVehicle?.OnUserDataChanged -= ReadCharge;
        _heroVehicle = e.Status == HeroVehicleEvent.StatusType.Created ? e.Vehicle : null;
        if (_heroVehicle == null)
            return;

        _heroVehicle.OnUserDataChanged += ReadCharge;
        // A vehicle that already holds charge is read at once instead of at its next change. At a
        // ratio of 0 the properties keep their values until OnUserDataChanged.
        if (_heroVehicle.Character.GetAbilityPowerLoadRatio() > 0)
            ReadCharge();
    }

    private void ReadCharge()
    {
        AbilityLoadFactor = _heroVehicle!.Character.GetAbilityPowerLoadRatio();
        CanUseAbility = _heroVehicle.Character.GetCanUseAbility();
    }
}
