using Vek.Core.Geometry;
using Vek.Core.Logging;

namespace Vek.Simulation.Navigation;

/// <summary>
/// Finds ways across the map of one battle. Bots ask it, and clients that foresee how others drive. It belongs to one thread, and each
/// answer uses the working lists of the one before.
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

    /// <summary>True when something stands between the two points.</summary>
    public delegate bool CheckObstaclesDelegate(Vector2 from, Vector2 to);

    /// <summary>Without a map of the ground only the obstacles count; without either, everything is passable.</summary>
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

    /// <summary>Whether one can drive straight from one point to the other.</summary>
    /// <param name="isPrecise">Only obstacles count, not the map's coarse sectors.</param>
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

    /// <summary>A passable point two steps away in any direction; the position itself when there is none.</summary>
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

    /// <summary>A way around whatever is between the two. There always is one, if need be through a wall.</summary>
    public Path GetPathAstar(Vector2 startPos, Vector2 finishPos)
    {
        var path = new Path(startPos, finishPos);
        if (IsPassable(startPos, finishPos, isPrecise: false) || _mapPassability == null)
            return path;

        FindShortPath(_mapPassability, startPos, finishPos);
        path.Points.InsertRange(1, _shortAStarPath.Select(sector => sector.Center));
        return path;
    }

    /// <summary>Ways lead around a moving obstacle where that costs little. Nothing becomes impassable.</summary>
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

    /// <summary>The shape as it was when it was added. Ground too poor to be lowered then is raised all the same.</summary>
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

    /// <summary>Drops the points between two that see each other. False when there are none left.</summary>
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

    /// <summary>A vehicle may stand at the edge of a sector that counts as a wall: the way then begins in one beside it.</summary>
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

    /// <summary>Looks at the middle of the sector and near three of its corners.</summary>
    private static bool Covers(IShape shape, PassabilitySector sector)
    {
        return Contains(0.1f, 0.1f) || Contains(0.9f, 0.1f) || Contains(0.1f, 0.9f) || Contains(0.5f, 0.5f);

        bool Contains(float x, float y) => shape.Contains(new Vector2(
            sector.MinX + (sector.MaxX - sector.MinX) * x, sector.MinY + (sector.MaxY - sector.MinY) * y));
    }
}
