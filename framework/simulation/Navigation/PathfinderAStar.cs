using Vek.Core.Geometry;
using Vek.Core.Logging;

namespace Vek.Simulation.Navigation;

/// <summary>
/// A* search over sectors. Impassable sectors are expensive instead of forbidden, so a path always exists. Search state is stored in the
/// sectors, so run only one search per area at a time.
/// </summary>
public sealed class PathfinderAStar
{
    private const int MaxPathSize = 255;
    private const int ImpassableCost = short.MaxValue;

    private readonly List<PassabilitySector> _path = [];
    private readonly MinHeap<PassabilitySector> _frontier = new(
        (a, b) => (a.Cost + a.DistanceToEnd).CompareTo(b.Cost + b.DistanceToEnd));

    public static float GetEuclideanHeuristicCost(Sector current, Sector end) => Vector2.Distance(current.Center, end.Center);

    /// <summary>Returns the path's sectors, including the start and the end. The next search overwrites the list.</summary>
    public List<PassabilitySector> FindSectorsAStar(Area<PassabilitySector> area, PassabilitySector start, PassabilitySector end)
    {
        foreach (var sector in area.Sectors)
        {
            sector.PreviousSector = null;
            sector.Cost = int.MaxValue;
        }

        start.Cost = 0;
        _frontier.Clear();
        _frontier.Add(start);
        while (_frontier.Count > 0)
        {
            var sector = _frontier.Remove();
            if (sector == end)
                break;

            foreach (var neighbor in area.GetNeighbors(sector))
            {
                var cost = sector.Cost + (neighbor.IsPassable ? byte.MaxValue - neighbor.Weight : ImpassableCost);
                if (cost >= neighbor.Cost)
                    continue;

                // A cheaper path doesn't reorder a sector in the frontier, or add it again.
                var isNew = neighbor.Cost == int.MaxValue;
                neighbor.PreviousSector = sector;
                neighbor.Cost = cost;
                if (!isNew)
                    continue;

                neighbor.DistanceToEnd = GetEuclideanHeuristicCost(neighbor, end);
                _frontier.Add(neighbor);
            }
        }

        return BacktrackToPath(end);
    }

    /// <summary>Reconstructs the last search's path to a sector. An overlong path is truncated at its start.</summary>
    public List<PassabilitySector> BacktrackToPath(PassabilitySector end)
    {
        _path.Clear();
        for (var sector = end; sector != null; sector = sector.PreviousSector)
        {
            _path.Add(sector);
            if (_path.Count <= MaxPathSize)
                continue;

            Log.Error("pathfinder :: max path size is reached, size = " + _path.Count);
            break;
        }

        _path.Reverse();
        return _path;
    }
}
