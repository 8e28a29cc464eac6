using Grimtread.Model.Equipment;
using Vek.Core.Logging;

namespace Grimtread.Model.Vehicles;

/// <summary>Localization keys and gear unlock levels of vehicles.</summary>
public static class VehicleConfigExtensions
{
    public static int GetGearUnlockLevel(this VehicleConfig vehicleConfig, GearConfig.SlotType slotType) => slotType switch
    {
        GearConfig.SlotType.Body => vehicleConfig.BodyGearUnlockLevel,
        GearConfig.SlotType.Cannon => vehicleConfig.CannonGearUnlockLevel,
        GearConfig.SlotType.Engine => vehicleConfig.EngineGearUnlockLevel,
        _ => throw new ArgumentOutOfRangeException(nameof(slotType), slotType, "a vehicle has no such gear slot"),
    };

    /// <summary>Returns the localization key of "tank" or "tanks".</summary>
    public static string GetVehicleLabel(int count) => Label(count, string.Empty);

    /// <summary>
    /// Returns the localization key of a vehicle class's name, singular or plural. Logs an error and returns "" for a class without one.
    /// </summary>
    public static string GetRarityLabel(this VehicleConfig.VehicleType vehicleType, int count)
    {
        var className = vehicleType switch
        {
            VehicleConfig.VehicleType.CannonLight => "_light",
            VehicleConfig.VehicleType.CannonMedium => "_medium",
            VehicleConfig.VehicleType.CannonHeavy => "_heavy",
            VehicleConfig.VehicleType.Fireflame => "_flame",
            VehicleConfig.VehicleType.Sniper => "_sniper",
            VehicleConfig.VehicleType.Artillery => "_artillery",
            VehicleConfig.VehicleType.MLRS => "_rocket",
            _ => null,
        };
        if (className != null)
            return Label(count, className);

        Log.Error($"Label for vehicle type {vehicleType} not found");
        return string.Empty;
    }

    private static string Label(int count, string className) => (count == 1 ? "[label_tank" : "[label_tanks") + className + "]";
}
