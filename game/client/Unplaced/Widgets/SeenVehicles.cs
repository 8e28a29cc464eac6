/*
 * Keeps the list of seen vehicles in local storage, where Contains reads it and Add extends and
 * saves it.
 */
using Grimtread.Client.Platform.Storage;
using Grimtread.Model.Vehicles;

namespace Grimtread.Client.Unplaced.Widgets;

/// <summary>The vehicles that are no longer marked as new on this device.</summary>
public static class SeenVehicles
{
    public static bool Contains(VehicleConfig.Identifier vehicle) => LocalStorage.Model.VehicleLobbyNotifications.Contains(vehicle);

    public static void Add(IEnumerable<VehicleConfig.Identifier> vehicles)
    {
        // Except also drops repeats within the input, so one call cannot add a vehicle twice. An
        // empty result skips the save.
        var added = vehicles.Except(LocalStorage.Model.VehicleLobbyNotifications).ToList();
        if (added.Count == 0)
            return;

        LocalStorage.Model.VehicleLobbyNotifications.AddRange(added);
        LocalStorage.Save();
    }
}
