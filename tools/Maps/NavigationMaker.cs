using Grimtread.Client.Art.Terrain;
using Grimtread.Model.Maps;
using Vek.Core.Geometry;
using Vek.Simulation.Navigation;
using NavigationConfig = Grimtread.Model.Maps.NavigationConfig;

namespace Grimtread.Tools.Maps;

/// <summary>Finds out what bots must know of a map from where its obstacles, woods and roads are.</summary>
public static class NavigationMaker
{
    private const float SectorSize = 1;

    // Half a vehicle's width, and room to turn.
    private const float VehicleRoom = 1.8f;
    private const float WideRoom = 3;

    // Each step over a sector costs what its weight lacks to the best, so a few points send bots a few units around.
    private const byte OpenGround = 255;
    private const byte BesideWalls = 253;
    private const byte Mud = 250;

    private const float HideStep = 2;
    private const float ForestShrinking = 0.8f;
    private const float PatrolStep = 4;
    private const float PatrolMargin = 0.5f;
    private const float AdvanceStep = 8;
    private const float TrapRadius = 1;
    private const int AnyTeam = -1;

    public static NavigationConfig Make(MapConfig map, MapScenery scenery)
    {
        var ground = new MapGround(map, scenery);
        var config = new MapPassabilityConfig { WorldBoundary = map.WorldBoundary, SectorSize = new Vector2(SectorSize, SectorSize) };
        config.Data = Weigh(config, ground);
        var passability = new MapPassability(config);
        if (map.SpawnPoints.FirstOrDefault() is { } start)
            passability = new MapPassability(CloseOutOfReach(config, passability, new Vector2(start.X, start.Y)));

        var advance = scenery.Lanes.SelectMany(AlongLane).Where(passability.IsPassable).Distinct().ToList();
        return new NavigationConfig
        {
            MapConfigId = map.ConfigId,
            MapPassabilityConfig = config,
            HidePoints = [.. scenery.Forests.SelectMany(ForestPoints).Where(passability.IsPassable)],
            PatrolPoints = [.. Grid(map.WorldBoundary, PatrolStep).Where(point => IsPatrolPoint(passability, point))],
            AdvancePoints = advance,
            MinePoints = [.. Prizes(map).Where(passability.IsPassable).Distinct().Select(Trap)],
            TurretPoints = [.. advance.Where(point => ground.Clearance(point) < WideRoom).Select(Trap)],
        };
    }

    /// <summary>What players come for: points to hold, chests and pick-ups.</summary>
    private static IEnumerable<Vector2> Prizes(MapConfig map) =>
        [.. (map.ControlPoints ?? []).Select(point => point.Position), .. map.Chests.Select(chest => new Vector2(chest.X, chest.Y))];

    private static byte[] Weigh(MapPassabilityConfig config, MapGround ground)
    {
        var area = new Area<Sector>();
        area.Init(config.WorldBoundary, config.SectorSize);
        var weights = new byte[area.Sectors.Length];
        for (var i = 0; i < weights.Length; i++)
        {
            var center = area.Sectors[i].Center;
            var clearance = ground.Clearance(center);
            weights[i] = clearance < VehicleRoom ? (byte)0 : ground.IsMuddy(center) ? Mud : clearance < WideRoom ? BesideWalls : OpenGround;
        }

        return weights;
    }

    /// <summary>Pockets that nobody can drive into count as walls, or bots would try.</summary>
    private static MapPassabilityConfig CloseOutOfReach(MapPassabilityConfig config, MapPassability passability, Vector2 start)
    {
        var reached = new HashSet<short> { passability.GetSectorId(start) };
        var next = new Stack<PassabilitySector>([passability.GetSector(start)]);
        while (next.TryPop(out var sector))
        {
            foreach (var neighbor in passability.GetNeighbors(sector))
            {
                var isBeside = neighbor.IndexX == sector.IndexX || neighbor.IndexY == sector.IndexY;
                if (isBeside && neighbor.IsPassable && reached.Add(neighbor.SectorId))
                    next.Push(neighbor);
            }
        }

        config.Data = [.. config.Data.Select((weight, id) => reached.Contains((short)id) ? weight : (byte)0)];
        return config;
    }

    /// <summary>Away from the edge of the wood, where a vehicle would stick out.</summary>
    private static IEnumerable<Vector2> ForestPoints(Vector2[] outline)
    {
        var middle = Rect.Around(outline).center;
        var inner = new Polygon([.. outline.Select(corner => middle + (corner - middle) * ForestShrinking)]);
        return Grid(inner.BoundingBox, HideStep).Where(inner.Contains);
    }

    private static bool IsPatrolPoint(MapPassability passability, Vector2 point)
    {
        const float reach = PatrolMargin / 2;
        foreach (var x in (ReadOnlySpan<float>)[-reach, 0, reach])
        {
            foreach (var y in (ReadOnlySpan<float>)[-reach, 0, reach])
            {
                if (!passability.IsPassable(point + new Vector2(x, y)))
                    return false;
            }
        }

        return true;
    }

    /// <summary>Points at whole multiples of the step, from the last one before the rectangle on.</summary>
    private static IEnumerable<Vector2> Grid(Rect rect, float step)
    {
        for (var x = MathF.Floor(rect.minX / step) * step; x < rect.maxX; x += step)
        {
            for (var y = MathF.Floor(rect.minY / step) * step; y < rect.maxY; y += step)
                yield return new Vector2(x, y);
        }
    }

    private static IEnumerable<Vector2> AlongLane(Vector2[] lane)
    {
        var left = 0f;
        for (var i = 1; i < lane.Length; i++)
        {
            var length = Vector2.Distance(lane[i - 1], lane[i]);
            for (; left < length; left += AdvanceStep)
                yield return Rounded(Vector2.Lerp(lane[i - 1], lane[i], left / length));

            left -= length;
        }

        yield return lane[^1];
    }

    private static Vector2 Rounded(Vector2 point) => new(MathF.Round(point.x, 1), MathF.Round(point.y, 1));

    private static NavigationConfig.TrapPoint Trap(Vector2 point) =>
        new() { X = point.x, Y = point.y, TeamMask = AnyTeam, Radius = TrapRadius };
}
