using Grimtread.Model.Trophies;
using Grimtread.Model.Vehicles;
using Vek.Core.Collections;

namespace Grimtread.Model.Play;

public static class PlayConfigExtension
{
    /// <summary>The trophies at which the trophy road unlocks the mode; 0 when it is not on the road.</summary>
    public static int GetTrophiesRequirement(this PlayConfig config, GameMode mode) =>
        config.TrophyRoad.Find(level => level.Type == TrophyRoadConfig.RewardType.GameMode && level.GameMode == mode)?.Required ?? 0;

    /// <summary>Returns a random vehicle that bots may drive at this trophy road level, or the default vehicle if there is none.</summary>
    public static VehicleConfig.Identifier GetVehicleForBot(this PlayConfig config, int trophyRoadLevel)
    {
        var vehicles = config.AvailableVehicles
            .Where(vehicle => !(config.BotVehicleRestrictions.Find(r => r.VehicleId == vehicle)?.TrophyRoadMinLevel > trophyRoadLevel))
            .ToList();
        return vehicles.Count > 0 ? vehicles.Random() : config.DefaultVehicle;
    }
}
