using Grimtread.Model.Maps;
using Vek.Core.Collections;
using Vek.Core.Time;

namespace Grimtread.Model.Battle.Modifiers;

/// <summary>
/// Decides when and where the objects of a modifier appear: every so often in some zones of the map, drawn by chance, and there at some
/// points, as long as there is room.
/// </summary>
/// <param name="spawn">Puts one object there. The point counts it until <see cref="GameModifierPointInfo.Despawn"/>.</param>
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

    /// <summary>One round. It may bring more objects than the map has room for, as only zones and points look at their own.</summary>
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

        /// <summary>Objects that came here and are still in the world.</summary>
        public int SpawnedModifiersCount { get; private set; }

        /// <summary>There is room for another object, also in this round.</summary>
        public bool IsAvailable =>
            SpawnedModifiersCount < GameModifierPointConfig.Capacity && _currentTickSpawnedModifiersCount < GameModifierPointConfig.Amount;

        public void Spawn()
        {
            SpawnedModifiersCount++;
            _currentTickSpawnedModifiersCount++;
        }

        public void Despawn() => SpawnedModifiersCount--;

        /// <summary>The round is over.</summary>
        public void Refresh() => _currentTickSpawnedModifiersCount = 0;
    }
}
