using Grimtread.Model.Battle.Characters;
using Vek.Simulation.Characters;
using Vek.Simulation.World;
using static Vek.Network.Dispatch.CustomHandlerDispatcher;

namespace Grimtread.Model.Battle.Vehicles;

/// <summary>
/// Tracks the world's vehicles. The created event is raised before a vehicle is listed, and the destroyed event before it is removed.
/// </summary>
public sealed class VehicleSystem : IGameWorldSystem
{
    private readonly List<Vehicle> _vehicles = [];

    public event Action<Vehicle>? OnVehicleCreated;

    public event Action<Vehicle>? OnVehicleDestroyed;

    /// <summary>Raised with the number of shots that the vehicle gets at once.</summary>
    public event Action<Vehicle, byte>? OnVehicleFastReloaded;

    /// <summary>The vehicles, in order of creation.</summary>
    public IReadOnlyList<Vehicle> Vehicles => _vehicles;

    public void Init(GameWorld gameWorld)
    {
    }

    public IReadOnlyCollection<HandlerInfo> GetCustomHandlers() =>
    [
        HandlerInfo.Create<VehicleCreatedHandlerAttribute, Action<Vehicle>>(handler => OnVehicleCreated += handler),
        HandlerInfo.Create<VehicleDestroyedHandlerAttribute, Action<Vehicle>>(handler => OnVehicleDestroyed += handler),
        HandlerInfo.Create<VehicleFastReloadHandlerAttribute, Action<Vehicle, byte>>(handler => OnVehicleFastReloaded += handler),
    ];

    public Vehicle? GetVehicleById(int vehicleId)
    {
        foreach (var vehicle in _vehicles)
        {
            if (vehicle.CharacterId == vehicleId)
                return vehicle;
        }

        return null;
    }

    /// <summary>Returns the owner's first vehicle, or null.</summary>
    public Vehicle? GetVehicleByOwner(int ownerId)
    {
        foreach (var vehicle in _vehicles)
        {
            if (vehicle.OwnerId == ownerId)
                return vehicle;
        }

        return null;
    }

    /// <summary>Raises the event that adds rounds to every copy of the vehicle's magazine.</summary>
    public void InvokeVehicleFastReload(Vehicle vehicle, byte ammoCount) => OnVehicleFastReloaded?.Invoke(vehicle, ammoCount);

    [CharacterCreatedHandler]
    public void OnCharacterCreated(Character character)
    {
        if (character is not Vehicle vehicle)
            return;

        OnVehicleCreated?.Invoke(vehicle);
        _vehicles.Add(vehicle);
    }

    [CharacterDestroyedHandler]
    public void OnCharacterDestroyed(Character character)
    {
        if (character is not Vehicle vehicle)
            return;

        OnVehicleDestroyed?.Invoke(vehicle);
        _vehicles.Remove(vehicle);
    }
}
