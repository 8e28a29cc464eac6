/*
 * Holds one map's spawn points and offers two ways to pick from them: by team, sector and distance
 * to the living battle's characters, or in simple rotation. Load must run first, because until
 * then the list is empty and both ways log an error and return the default point. Only the
 * rotation keeps state between calls; the other choice is worked out anew from the world each
 * time.
 */
using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Abilities;
using Grimtread.Model.Battle.ControlPoints;
using Grimtread.Model.Maps;
using Grimtread.Server.Battle.Room;
using Vek.Core.Geometry;
using Vek.Core.Logging;
using Vek.Core.Time;
using Vek.Simulation.World;

namespace Grimtread.Server.Battle.Spawning;

/// <summary>Chooses among the spawn points of one map.</summary>
public sealed class SpawnMap(GameWorld world)
{
    private const float VehicleRadius = 1.4f;

    private List<MapConfig.SpawnPoint> _points = [];
    /// <summary>
    /// Starts at 0 to 59, taken from the clock's seconds: 125,000 ms gives 5. The index is raised
    /// before use, so with four points the first pick is 6 % 4 = 2.
    /// </summary>
    private int _randomPointIndex = (int)(TimeInfo.LocalTimestamp / 1000 % 60);

    public void Load(MapConfig.Identifier mapIdentifier)
    {
        var map = Application.Get<MapConfigStorage>().GetConfig(mapIdentifier);
        // An unknown map leaves an empty list rather than null, so the pickers can still count it.
        _points = map?.SpawnPoints ?? [];
        if (map == null)
            Log.Error("SpawnMap, loaded config == null for mapIdentifier = " + mapIdentifier);
        else if (_points.Count == 0)
            Log.Error("SpawnMap, loaded points count == 0 for mapIdentifier = " + mapIdentifier);
    }

    /// <summary>
    /// Returns the point farthest from all characters, in a sector that the team holds or else among the team's own points.
    /// </summary>
    public SpawnPoint GetSpawnPointFor(BattleOpponent opponent)
    {
        var candidates = GetCandidates(opponent.TeamIndex);
        if (candidates.Count == 0)
            return LogNoPoint(opponent);

        // A pushed container may stand on a point.
        var map = world.RequireSystem<MapSystem>();
        var free = candidates.FindAll(point => map.IsFree(new Vector2(point.X, point.Y), VehicleRadius));
        // The strict comparison below keeps the first of equally distant points; the default
        // remains only if no clearance exceeds 0.
        var (best, bestClearance) = (SpawnPoint.Default, 0f);
        foreach (var candidate in free.Count > 0 ? free : candidates)
        {
            var point = new SpawnPoint(candidate);
            var clearance = GetClearance(point.Position);
            if (clearance > bestClearance)
                (best, bestClearance) = (point, clearance);
        }

        return best;
    }

    /// <summary>Returns the map's points in turn, whatever the team, from a start that differs between battles.</summary>
    public SpawnPoint GetRandomSpawnFor(BattleOpponent opponent) =>
        _points.Count == 0 ? LogNoPoint(opponent) : new SpawnPoint(_points[++_randomPointIndex % _points.Count]);

    private List<MapConfig.SpawnPoint> GetCandidates(byte teamIndex)
    {
        var sectors = world.RequireSystem<ControlPointsSystem>().GetCapturedSectorsIds(teamIndex);
        if (sectors.Count == 0)
            return _points.FindAll(point => point.TeamIndex == teamIndex);

        // Removes the id 0, not the first element: 0, 2, 3 becomes 2, 3. Sector 0 is therefore
        // used only when it is the sole one held.
        if (sectors.Count > 1)
            sectors.Remove(0);

        var sector = sectors[Random.Instance.Range(0, sectors.Count)];
        return _points.FindAll(point => point.SectorId == sector);
    }

    /// <summary>
    /// Without characters the distance is float.MaxValue, as Min would throw on an empty sequence;
    /// the first candidate then wins.
    /// </summary>
    private float GetClearance(Vector2 position) =>
        world.CharacterSystem.Characters.Select(other => Vector2.Distance(other.Position, position)).DefaultIfEmpty(float.MaxValue).Min();

    private SpawnPoint LogNoPoint(BattleOpponent opponent)
    {
        Log.Error($"SpawnMap, cant return spawn point case suitable points null or empty, team = {opponent.TeamIndex}, "
            + $"total = {_points.Count}");
        return SpawnPoint.Default;
    }
}
