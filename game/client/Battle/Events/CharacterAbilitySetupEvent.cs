using Grimtread.Client.Vehicles;
using Grimtread.Model.Abilities;
using Vek.Core.Events;

namespace Grimtread.Client.Battle.Events;

/// <summary>A vehicle's ability was set up. The config is null for a vehicle without one.</summary>
public sealed class CharacterAbilitySetupEvent(VehicleBehaviour vehicle, AbilityConfig? config) : Event
{
    public VehicleBehaviour Vehicle => vehicle;

    public AbilityConfig? Config => config;
}
