using Grimtread.Client.Battle.Characters;

namespace Grimtread.Client.Vehicles;

/// <summary>Announces a vehicle's health changes and shows its healing.</summary>
public sealed class VehicleHealth : VehiclePart
{
    protected override void OnCreated() => new HealthWatcher(Behaviour).Healed += Behaviour.Visual.OnHealing;
}
