using Grimtread.Model.Vehicles;
using Vek.Core.Collections;

namespace Grimtread.Model.Play;

public static class PlayConfigExtension
{
    /// <summary>Returns a random vehicle that bots may drive at this trophy road level, or the default vehicle if there is none.</summary>
    public static VehicleConfig.Identifier GetVehicleForBot(this PlayConfig config, int trophyRoadLevel)
    {
        var vehicles = config.AvailableVehicles
            .Where(vehicle => !(config.BotVehicleRestrictions.Find(r => r.VehicleId == vehicle)?.TrophyRoadMinLevel > trophyRoadLevel))
            .ToList();
        return vehicles.Count > 0 ? vehicles.Random() : config.DefaultVehicle;
    }
}
