/*
 * Spawns a marker at each resource point that is to be visualised and starts it with the lead time
 * from the game configuration.
 */
using Grimtread.Client.Battle.Pools;
using Grimtread.Model.Maps;
using Grimtread.Model.Rules;

namespace Grimtread.Client.Battle.Modes;

/// <summary>Marks the points of the map at which resources spawn.</summary>
public sealed class ResourceHuntingController(MapConfig map, ObjectFactory objects) : IGameModeController
{
    public void OnCreate()
    {
        var leadSeconds = GameConfigStorage.ConfigModel.ResourceHunting.ResourceAnimationStartBeforeSpawn;
        // A map whose list is null is treated as having no points.
        foreach (var point in map.ResourcePoints ?? [])
        {
            if (point.Visualize)
                objects.SpawnResourcePointForHunt(point.X, point.Y)?.Init(leadSeconds);
        }
    }
}
