/*
 * Serves map positions from configuration that is sorted out once, in the constructor: spawns are
 * filtered by team mode and grouped by team, and trap points are flattened into scout points.
 * Which spawns are the bot's own is decided on each read, from its current team. Point lookups are
 * linear nearest searches; those for hiding and patrolling also ask the objects provider about the
 * safe area, so that must be available by then.
 */
using Grimtread.Model;
using Grimtread.Model.Maps;
using Vek.Core.Geometry;
using Vek.Core.Logging;
using TrapPoint = Vek.Simulation.Navigation.NavigationConfig.TrapPoint;

namespace Grimtread.Client.Bots.Perception;

public sealed class MapProvider : IMapProvider
{
    private readonly IBotEnvironment _botEnvironment;
    /// <summary>
    /// Keeps the order in which teams first appear among the spawn points, which decides the enemy
    /// team: with groups 2, 3, 1 and own team 1, team 2 is taken.
    /// </summary>
    private readonly OrderedDictionary<int, List<Vector2>> _teamSpawns = [];
    private readonly NavigationConfig _navConfig;
    private readonly List<Vector2> _scoutPoints;

    public MapProvider(IBotEnvironment botEnvironment, MapConfig mapConfig, TeamMode teamMode, NavigationConfig navConfig)
    {
        _botEnvironment = botEnvironment;
        _navConfig = navConfig;
        _scoutPoints = [.. navConfig.MinePoints.Concat(navConfig.TurretPoints).Select(point => new Vector2(point.X, point.Y))];
        ResourcePoints = mapConfig.ResourcePoints ?? [];

        // Points with an undefined mode serve all modes.
        var spawnPoints = mapConfig.SpawnPoints.Where(point => point.TeamMode == TeamMode.Undefined || point.TeamMode == teamMode);
        foreach (var team in spawnPoints.GroupBy(point => point.TeamIndex))
            _teamSpawns.Add(team.Key, [.. team.Select(point => new Vector2(point.X, point.Y))]);
    }

    public IReadOnlyList<MapConfig.ResourcePoint> ResourcePoints { get; }

    public IReadOnlyList<Vector2> EnemySpawnPositions
    {
        get
        {
            var ownTeam = _botEnvironment.GetSelf().TeamIndex;
            foreach (var (team, positions) in _teamSpawns)
            {
                if (team != ownTeam)
                    return positions;
            }

            Log.Error("map provider :: Cannot find enemy spawn for team index = " + ownTeam);
            return [];
        }
    }

    public IReadOnlyList<Vector2> OwnSpawnPositions
    {
        get
        {
            var ownTeam = _botEnvironment.GetSelf().TeamIndex;
            // Team 0 is the fallback: a bot of team 2 without spawns of its own gets the list of
            // team 0, if there is one.
            if (_teamSpawns.TryGetValue(ownTeam, out var positions) || _teamSpawns.TryGetValue(0, out positions))
                return positions;

            Log.Error("map provider :: cannot find spawn for team index = 0 and index = " + ownTeam);
            return [];
        }
    }

    public Vector2 GetHidingPosition(Vector2 position) => FindNearestSafe(_navConfig.HidePoints, position);

    public Vector2 GetPatrolPosition(Vector2 position) => FindNearestSafe(_navConfig.PatrolPoints, position);

    public TrapPoint? GetMinePoint(Vector2 position, float range) => FindNearest(_navConfig.MinePoints, position, range);

    public TrapPoint? GetTurretPoint(Vector2 position, float range) => FindNearest(_navConfig.TurretPoints, position, range);

    public IReadOnlyList<Vector2> GetScoutPoints() => _scoutPoints;

    public IReadOnlyList<Vector2> GetAdvancePoints() => _navConfig.AdvancePoints;

    /// <summary>
    /// Returns null when no point is strictly within the range.
    /// </summary>
    private static TrapPoint? FindNearest(List<TrapPoint> points, Vector2 position, float range)
    {
        var search = new NearestSearch<TrapPoint?>(position, range);
        foreach (var point in points)
        {
            if (search.IsNearer(new Vector2(point.X, point.Y)))
                search.Accept(point);
        }

        return search.Best;
    }

    private Vector2 FindNearestSafe(List<Vector2> points, Vector2 position)
    {
        var search = new NearestSearch<int>(position, float.MaxValue);
        for (var i = 0; i < points.Count; i++)
        {
            // The safety check comes last, so it runs just for points that would become the new
            // best.
            if (search.IsNearer(points[i]) && _botEnvironment.ObjectsProvider.IsInSafeArea(points[i]))
                search.Accept(i);
        }

        // Best is 0 when nothing was accepted, which selects the first point. An empty list has no
        // such point, so the caller's own position comes back.
        return points.Count > 0 ? points[search.Best] : position;
    }
}
