using Grimtread.Model.Battle.Collectables;
using Grimtread.Model.Maps;
using Grimtread.Server.Battle.Room;
using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Simulation.Collectables;
using Vek.Simulation.Rooms;
using Vek.Simulation.World;

namespace Grimtread.Server.Battle.Spawning;

/// <summary>Keeps a collectable on each booster point of the map and replaces it some time after it was picked up.</summary>
public sealed class BoosterSpawner
{
    private readonly RoomContext _room;
    private readonly List<Spawner> _spawners = [];
    private readonly long _spawnTime;

    /// <param name="spawnTime">Seconds from a pickup to the next collectable.</param>
    public BoosterSpawner(RoomContext room, float spawnTime)
    {
        _room = room;
        _spawnTime = (long)(spawnTime * 1000);
        room.GameWorldComponent.GameWorld.AttachHandlers(this);
    }

    /// <summary>Reads the map's booster points; the next update fills them.</summary>
    public void Setup() => _spawners.AddRange(
        from point in _room.RequireComponent<RoomConfiguratorComponent>().Map.Chests
        where point.ChestType == ChestType.Booster
        let type = Enum.IsDefined(point.CollectableType) ? point.CollectableType : CollectableType.Booster
        select new Spawner(CollectableSpawning.GetConfigId(type), new Vector2(point.X, point.Y)));

    public void OnUpdate()
    {
        foreach (var spawner in _spawners)
        {
            if (spawner.Item != null && spawner.Timer.ElapsedMilliseconds <= _spawnTime)
                continue;

            spawner.Timer.Reset();
            spawner.Item = _room.SpawnCollectable(spawner.ConfigId, spawner.Position, spawner.Position);
            spawner.Item.SetIsVehicleDrop();
        }
    }

    [CollectableCollectedHandler]
    public void OnCollectableCollected(CollectableItem item) => _spawners.Find(spawner => spawner.Item == item)?.Timer.Restart();

    private sealed record Spawner(int ConfigId, Vector2 Position)
    {
        /// <summary>The last collectable of this point; null before the first.</summary>
        public CollectableItem? Item { get; set; }

        /// <summary>Measures the time from the pickup to the next spawn.</summary>
        public Stopwatch Timer { get; } = new();
    }
}
