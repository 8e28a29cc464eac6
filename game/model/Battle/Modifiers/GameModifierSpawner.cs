using Grimtread.Model.Maps;
using Vek.Core.Collections;
using Vek.Core.Time;

namespace Grimtread.Model.Battle.Modifiers;

/// <summary>
/// Decides when and where a modifier's entities spawn: periodically, at random points in randomly chosen zones, within their capacities.
/// </summary>
/// <param name="spawn">Spawns one entity at a point, which counts it until <see cref="GameModifierPointInfo.Despawn"/>.</param>
public sealed class GameModifierSpawner(MapConfig.GameModifierConfig config, Action<GameModifierSpawner.GameModifierPointInfo> spawn)
{
    private readonly List<GameModifierZoneInfo> _zones = config.Zones.ConvertAll(zone => new GameModifierZoneInfo(zone));
    private readonly Stopwatch _spawnTimer = Stopwatch.StartNew();

    public void Update(float dt)
    {
        if (_spawnTimer.ElapsedMilliseconds < config.TickTimestamp)
            return;

        _spawnTimer.Restart();
        if (_zones.Sum(zone => zone.SpawnedModifiersCount) < config.Capacity)
            Spawn();
    }

    /// <summary>Runs one spawn round. It may exceed the map's capacity, since it checks only those of zones and points.</summary>
    public void Spawn()
    {
        List<GameModifierZoneInfo> candidates = [.. _zones];
        for (var i = 0; i < config.AffectedZones && candidates.Count > 0; i++)
        {
            var zone = candidates.Random();
            candidates.Remove(zone);
            Fill(zone);
        }
    }

    private void Fill(GameModifierZoneInfo zone)
    {
        var points = zone.Points.FindAll(point => point.IsAvailable);
        for (var amount = Math.Min(zone.Amount, zone.AvailableCapacity); amount > 0 && points.Count > 0; amount--)
        {
            var point = points.Random();
            point.Spawn();
            if (!point.IsAvailable)
                points.Remove(point);

            spawn(point);
        }

        zone.Points.ForEach(point => point.Refresh());
    }

    public sealed class GameModifierZoneInfo(MapConfig.GameModifierZone config)
    {
        public List<GameModifierPointInfo> Points { get; } = config.Points.ConvertAll(point => new GameModifierPointInfo(point));

        public int Amount => config.Amount;

        public int SpawnedModifiersCount => Points.Sum(point => point.SpawnedModifiersCount);

        public int AvailableCapacity => config.Capacity - SpawnedModifiersCount;
    }

    public sealed class GameModifierPointInfo(MapConfig.GameModifierPoint config)
    {
        private int _currentTickSpawnedModifiersCount;

        public MapConfig.GameModifierPoint GameModifierPointConfig { get; } = config;

        /// <summary>The number of entities spawned here that are still in the world.</summary>
        public int SpawnedModifiersCount { get; private set; }

        /// <summary>Whether another entity fits within both the point's capacity and its limit per round.</summary>
        public bool IsAvailable =>
            SpawnedModifiersCount < GameModifierPointConfig.Capacity && _currentTickSpawnedModifiersCount < GameModifierPointConfig.Amount;

        public void Spawn()
        {
            SpawnedModifiersCount++;
            _currentTickSpawnedModifiersCount++;
        }

        public void Despawn() => SpawnedModifiersCount--;

        /// <summary>Resets the per-round count.</summary>
        public void Refresh() => _currentTickSpawnedModifiersCount = 0;
    }
}
