using Grimtread.Client.Vehicles;
using Vek.Core.Events;

namespace Grimtread.Client.Battle.Events;

/// <summary>The view of the local player's vehicle was set up or disabled.</summary>
public sealed class HeroVehicleEvent(VehicleBehaviour vehicle, HeroVehicleEvent.StatusType status) : Event
{
    public enum StatusType
    {
        Created = 0,
        Destroyed = 1,
    }

    public VehicleBehaviour Vehicle => vehicle;

    public StatusType Status => status;
}
