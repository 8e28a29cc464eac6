using Vek.Core.Geometry;
using Vek.Core.Logging;

namespace Vek.Simulation.Navigation;

/// <summary>
/// Pathfinding on a battle's map, for bots and for client-side movement prediction. Not thread-safe: queries share working lists.
/// </summary>
public sealed class NavigationSystem
{
    private const byte DynamicSectorWeight = 50;
    private const float PassabilityCheckStep = 2;
    private const int MaxShortcutPasses = 6;

    private static readonly Vector2[] PassabilityCheckVectors =
        [new(0, 1), new(1, 1), new(1, 0), new(1, -1), new(0, -1), new(-1, -1), new(-1, 0), new(-1, 1)];

    private readonly PathfinderAStar _pathfinderAStar = new();
    private readonly List<PassabilitySector> _shortAStarPath = [];
    private readonly List<PassabilitySector> _sectorsUnderShape = [];
    private MapPassability? _mapPassability;
    private CheckObstaclesDelegate? _checkObstacleDelegate;

    /// <summary>Returns true if an obstacle lies between two points.</summary>
    public delegate bool CheckObstaclesDelegate(Vector2 from, Vector2 to);

    /// <summary>Sets up the system. Without a passability map only obstacles are checked; with neither, everything is passable.</summary>
    public void Init(CheckObstaclesDelegate? checkObstaclesHandler, NavigationConfig navConfig)
    {
        _checkObstacleDelegate = checkObstaclesHandler;
        _mapPassability = navConfig.MapPassabilityConfig == null ? null : new MapPassability(navConfig.MapPassabilityConfig);
    }

    public bool IsPassable(Vector2 position)
    {
        if (_mapPassability != null)
            return _mapPassability.IsPassable(position);

        Log.Error(new InvalidOperationException("_mapPassability is null"));
        return true;
    }

    /// <summary>Checks whether a vehicle can drive in a straight line between two points.</summary>
    /// <param name="isPrecise">Checks only the obstacles and ignores the coarse passability grid.</param>
    public bool IsPassable(Vector2 from, Vector2 to, bool isPrecise)
    {
        if (_mapPassability == null && _checkObstacleDelegate == null)
        {
            Log.Error(new InvalidOperationException("_mapPassability and _checkObstacleDelegate are null"));
            return true;
        }

        if (!isPrecise && _mapPassability?.IsPassable(from, to) == false)
            return false;

        return _checkObstacleDelegate?.Invoke(from, to) != true;
    }

    /// <summary>
    /// Returns a random passable point among eight that are two units away on either or both axes, or the position itself if there is none.
    /// </summary>
    public Vector2 CheckNearPassability(Vector2 position)
    {
        var first = Random.Instance.Range(0, PassabilityCheckVectors.Length);
        for (var i = 0; i < PassabilityCheckVectors.Length; i++)
        {
            var candidate = position + PassabilityCheckVectors[(first + i) % PassabilityCheckVectors.Length] * PassabilityCheckStep;
            if (IsPassable(candidate))
                return candidate;
        }

        return position;
    }

    /// <summary>Finds a path around obstacles. Always returns one, through impassable sectors if necessary.</summary>
    public Path GetPathAstar(Vector2 startPos, Vector2 finishPos)
    {
        var path = new Path();
        GetPathAstar(startPos, finishPos, path);
        return path;
    }

    /// <summary>Overwrites <paramref name="path"/> with a path around obstacles, without allocating.</summary>
    public void GetPathAstar(Vector2 startPos, Vector2 finishPos, Path path)
    {
        path.Points.Clear();
        path.Points.Add(startPos);
        if (!IsPassable(startPos, finishPos, isPrecise: false) && _mapPassability != null)
        {
            FindShortPath(_mapPassability, startPos, finishPos);
            foreach (var sector in _shortAStarPath)
                path.Points.Add(sector.Center);
        }

        path.Points.Add(finishPos);
    }

    /// <summary>Makes the sectors under a dynamic obstacle more expensive, without making them impassable.</summary>
    public void AddDynamicObstacleToMap(IShape shape)
    {
        foreach (var sector in FindSectorsUnder(shape))
        {
            if (sector.Weight > DynamicSectorWeight)
                sector.Weight -= DynamicSectorWeight;
            else if (sector.Weight != 0)
                Log.Error($"navigation system :: too low sector value to decrement {sector.Weight}");
        }
    }

    /// <summary>
    /// Reverts <see cref="AddDynamicObstacleToMap"/> for the same shape. Sectors whose weight was too low to be reduced are still raised.
    /// </summary>
    public void RemoveDynamicObstacleToMap(IShape shape)
    {
        foreach (var sector in FindSectorsUnder(shape))
        {
            if (sector.IsPassable && sector.Weight + DynamicSectorWeight <= byte.MaxValue)
                sector.Weight += DynamicSectorWeight;
        }
    }

    private void FindShortPath(MapPassability map, Vector2 startPosition, Vector2 finishPosition)
    {
        var sectors = _pathfinderAStar.FindSectorsAStar(
            map, FindPassableSector(map, startPosition), FindPassableSector(map, finishPosition));

        _shortAStarPath.Clear();
        for (var i = 0; i < sectors.Count; i++)
        {
            var isEnd = i == 0 || i == sectors.Count - 1;
            if (isEnd || sectors[i].Center - sectors[i - 1].Center != sectors[i + 1].Center - sectors[i].Center)
                _shortAStarPath.Add(sectors[i]);
        }

        var passes = 0;
        while (passes < MaxShortcutPasses && TakeShortcuts())
            passes++;
    }

    /// <summary>Removes the waypoints between two that have a clear line between them. Returns false if none was removed.</summary>
    private bool TakeShortcuts()
    {
        var path = _shortAStarPath;
        var kept = 0;
        for (var i = 0; i < path.Count;)
        {
            var next = i + 1;
            while (next + 1 < path.Count && IsPassable(path[i].Center, path[next + 1].Center, isPrecise: false))
                next++;

            path[kept++] = path[i];
            i = next;
        }

        var hasDropped = kept < path.Count;
        path.RemoveRange(kept, path.Count - kept);
        return hasDropped;
    }

    /// <summary>
    /// Returns the sector at a position, or a reachable neighbor if it is impassable: a vehicle can stand at the edge of a wall sector.
    /// </summary>
    private PassabilitySector FindPassableSector(MapPassability map, Vector2 position)
    {
        var sector = map.GetSector(position);
        if (sector.IsPassable)
            return sector;

        foreach (var neighbor in map.GetNeighbors(sector))
        {
            if (neighbor.IsPassable && IsPassable(position, neighbor.Center, isPrecise: true))
                return neighbor;
        }

        return sector;
    }

    private List<PassabilitySector> FindSectorsUnder(IShape shape)
    {
        _sectorsUnderShape.Clear();
        _mapPassability?.GetSectors(shape.BoundingBox, _sectorsUnderShape);
        for (var i = _sectorsUnderShape.Count - 1; i >= 0; i--)
        {
            if (!Covers(shape, _sectorsUnderShape[i]))
                _sectorsUnderShape.RemoveAt(i);
        }

        return _sectorsUnderShape;
    }

    /// <summary>Checks whether a shape covers a sector by sampling its center and three points near its corners.</summary>
    private static bool Covers(IShape shape, PassabilitySector sector)
    {
        return Contains(0.1f, 0.1f) || Contains(0.9f, 0.1f) || Contains(0.1f, 0.9f) || Contains(0.5f, 0.5f);

        bool Contains(float x, float y) => shape.Contains(new Vector2(
            sector.MinX + (sector.MaxX - sector.MinX) * x, sector.MinY + (sector.MaxY - sector.MinY) * y));
    }
}
