using Grimtread.Model.Vehicles;
using Vek.Core.Configuration;

namespace Grimtread.Model;

/// <summary>The player in front of this process. The client fills it in at its start; a server has none.</summary>
public static class LocalPlayer
{
    /// <summary>The player's slot for a vehicle, or none.</summary>
    public static Func<VehicleConfig.Identifier, VehicleSlot?> FindVehicleSlot { get; set; } = static _ => null;

    /// <summary>Whose configurations the player sees.</summary>
    public static Func<UserCategory> Category { get; set; } = static () => UserCategory.A;

    public static bool HasOpened(VehicleConfig.Identifier vehicle) => FindVehicleSlot(vehicle) is { Level: > 0 };
}
