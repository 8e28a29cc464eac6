using Grimtread.Model.Vehicles;

namespace Grimtread.Model.Unplaced;

public static class VehicleConfigStorageExtension
{
    /// <summary>Returns the available vehicles for the local player's list: locked ones first, then by ascending rarity.</summary>
    public static List<VehicleConfig> GetOrderedConfigs(this VehicleConfigStorage storage) =>
        [.. storage.AvailableVehicleConfigs.OrderBy(vehicle => LocalPlayer.HasOpened(vehicle.ConfigId)).ThenBy(vehicle => vehicle.Rarity)];
}
