namespace Grimtread.Model.Vehicles;

public static class VehicleConfigStorageExtension
{
    /// <summary>The available vehicles for the local player to look through: new ones first, the common before the rare.</summary>
    public static List<VehicleConfig> GetOrderedConfigs(this VehicleConfigStorage storage) =>
        [.. storage.AvailableVehicleConfigs.OrderBy(vehicle => LocalPlayer.HasOpened(vehicle.ConfigId)).ThenBy(vehicle => vehicle.Rarity)];
}
