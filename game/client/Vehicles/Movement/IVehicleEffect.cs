namespace Grimtread.Client.Vehicles.Movement;

/// <summary>A component of a gear effect that needs to know the vehicle it is shown on.</summary>
public interface IVehicleEffect
{
    void Configurate(VehicleBehaviour vehicle);
}
