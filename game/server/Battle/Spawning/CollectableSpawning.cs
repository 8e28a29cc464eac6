using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Collectables;
using Grimtread.Model.Maps;
using Grimtread.Model.Messages;
using Vek.Core.Geometry;
using Vek.Network;
using Vek.Simulation.Collectables;
using Vek.Simulation.Rooms;
using Vek.Simulation.World;

namespace Grimtread.Server.Battle.Spawning;

/// <summary>The steps of placing a collectable that all spawners share.</summary>
public static class CollectableSpawning
{
    public static int GetConfigId(CollectableType type) => type switch
    {
        CollectableType.Booster => OrvaneConfigurator.BoosterCollectableConfigId,
        CollectableType.Health => OrvaneConfigurator.HealthCollectableConfigId,
        CollectableType.Points => OrvaneConfigurator.PointsCollectableConfigId,
        _ => throw new ArgumentOutOfRangeException(nameof(type), type, "Not a collectable type."),
    };

    /// <summary>Creates a collectable at <paramref name="to"/>. Clients show it flying there from <paramref name="from"/>.</summary>
    public static CollectableItem SpawnCollectable(this RoomContext room, int configId, Vector2 from, Vector2 to)
    {
        var config = room.ConfigComponent.CollectableConfigStorage.GetConfig(configId)
            ?? throw new InvalidOperationException($"The game mode has no collectable with the configuration id {configId}.");
        var item = room.GameWorldComponent.GameWorld.CollectableSystem.CreateCollectable(to, config, userData: null);
        item.SetStartPosition(from);
        return item;
    }

    /// <summary>Notifies the clients that a collectable has appeared at a resource point.</summary>
    public static void BroadcastSpawnedInfo(this RoomContext room)
    {
        var info = NetworkPool.GetOperation<ResourceInfoEvent>();
        info.InfoType.Value = ResourceInfoTypeParam.InfoType.Spawned;
        room.Broadcast(info);
    }

    /// <summary>The end point, or a point <paramref name="clearance"/> in front of the first obstacle on the way there.</summary>
    public static Vector2 StopAtObstacle(this FixtureSystem fixtures, Vector2 start, Vector2 end, float clearance)
    {
        var result = end;
        fixtures.RayCast(start, end, Fixture.Type.Obstacle, (_, hit) =>
        {
            result = hit + (hit - end).Normalized * clearance;
            return FixtureSystem.Result.Stop;
        });
        return result;
    }
}
