using Vek.Core.Geometry;
using Vek.Core.Logging;

namespace Vek.Simulation.Navigation;

/// <summary>
/// Finds a cheap way from sector to sector. Impassable ones are dear, not forbidden, so there always is a way. It works inside the sectors:
/// one search at a time for each area.
/// </summary>
public sealed class PathfinderAStar
{
    private const int MaxPathSize = 255;
    private const int ImpassableCost = short.MaxValue;

    private readonly MinHeap<PassabilitySector> _frontier = new(
        (a, b) => (a.Cost + a.DistanceToEnd).CompareTo(b.Cost + b.DistanceToEnd));

    public static float GetEuclideanHeuristicCost(Sector current, Sector end) => Vector2.Distance(current.Center, end.Center);

    /// <summary>The sectors from start to end, both included.</summary>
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

                // A better way does not move a sector up in the frontier, nor back into it.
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

    /// <summary>The way of the last search to this sector. Of a very long one only its end.</summary>
    public static List<PassabilitySector> BacktrackToPath(PassabilitySector end)
    {
        var path = new List<PassabilitySector>();
        for (var sector = end; sector != null; sector = sector.PreviousSector)
        {
            path.Add(sector);
            if (path.Count <= MaxPathSize)
                continue;

            Log.Error("pathfinder :: max path size is reached, size = " + path.Count);
            break;
        }

        path.Reverse();
        return path;
    }
}
