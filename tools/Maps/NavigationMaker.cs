/*
 * Grades the ground as a grid of sector weights, then keeps only candidate points that lie on
 * passable sectors. Weigh fills the grid, and BlockUnreachable zeroes whatever a flood fill from
 * the first spawn point doesn't reach. Both results go into the same config object, which is also
 * part of the returned data. The points are filtered only after that, so bots aren't sent into
 * sealed pockets.
 */
using Grimtread.Client.Art.Terrain;
using Grimtread.Model.Maps;
using Vek.Core.Geometry;
using Vek.Simulation.Navigation;
using NavigationConfig = Grimtread.Model.Maps.NavigationConfig;

namespace Grimtread.Tools.Maps;

/// <summary>Generates the bots' navigation data for a map from its obstacles, forests and lanes.</summary>
public static class NavigationMaker
{
    /// <summary>
    /// Halving this quadruples the number of sectors, whose ids have to fit in a short.
    /// </summary>
    private const float SectorSize = 1;

    // Half a vehicle's width, and room to turn.
    private const float MinClearance = 1.8f;
    /// <summary>
    /// Separates open ground from ground beside walls, and also picks the advance points narrow
    /// enough for a turret.
    /// </summary>
    private const float WideClearance = 3;

    // Entering a sector costs the best weight minus its own, so a difference of a few points causes a detour of a few units.
    private const byte OpenGround = 255;
    private const byte BesideWalls = 253;
    private const byte Mud = 250;

    private const float AdvanceStep = 8;
    private const float TrapRadius = 1;
    /// <summary>
    /// As a mask, -1 has all bits set.
    /// </summary>
    private const int AnyTeam = -1;

    public static NavigationConfig Make(MapConfig map, MapScenery scenery)
    {
        var ground = new MapGround(map, scenery);
        var config = new MapPassabilityConfig { WorldBoundary = map.WorldBoundary, SectorSize = new Vector2(SectorSize, SectorSize) };
        config.Data = Weigh(config, ground);
        var passability = new MapPassability(config);
        // Only the first spawn point seeds the fill; a map without one keeps its unreachable
        // sectors passable. The passability is built again because the fill replaces config.Data.
        if (map.SpawnPoints.FirstOrDefault() is { } start)
            passability = new MapPassability(BlockUnreachable(config, passability, new Vector2(start.X, start.Y)));

        var advance = scenery.Lanes.SelectMany(AlongLane).Where(passability.IsPassable).Distinct().ToList();
        return new NavigationConfig
        {
            MapConfigId = map.ConfigId,
            MapPassabilityConfig = config,
            HidePoints = PointSampler.HidePoints(scenery.Forests, passability),
            PatrolPoints = PointSampler.PatrolPoints(map.WorldBoundary, passability),
            AdvancePoints = advance,
            MinePoints = [.. PointsOfInterest(map).Where(passability.IsPassable).Distinct().Select(Trap)],
            TurretPoints = [.. advance.Where(point => ground.Clearance(point) < WideClearance).Select(Trap)],
        };
    }

    /// <summary>Returns the positions that attract players: control points, chests and pick-ups.</summary>
    private static IEnumerable<Vector2> PointsOfInterest(MapConfig map) =>
        [.. (map.ControlPoints ?? []).Select(point => point.Position), .. map.Chests.Select(chest => new Vector2(chest.X, chest.Y))];

    /// <summary>
    /// The weight at index i belongs to area.Sectors[i], and BlockUnreachable relies on that index
    /// being the sector id.
    /// </summary>
    private static byte[] Weigh(MapPassabilityConfig config, MapGround ground)
    {
        var area = new Area<Sector>();
        area.Init(config.WorldBoundary, config.SectorSize);
        var weights = new byte[area.Sectors.Length];
        for (var i = 0; i < weights.Length; i++)
        {
            var center = area.Sectors[i].Center;
            var clearance = ground.Clearance(center);
            // The order matters: too little room beats mud, and mud beats nearness to walls. A
            // clearance of 1.5 gives 0 even in mud, 2.5 gives 250 in mud and 253 on dry ground,
            // and exactly 3 on dry ground gives 255.
            weights[i] =
                clearance < MinClearance ? (byte)0 : ground.IsMuddy(center) ? Mud : clearance < WideClearance ? BesideWalls : OpenGround;
        }

        return weights;
    }

    /// <summary>Marks sectors that are unreachable from the start as impassable, so that bots don't try to enter them.</summary>
    private static MapPassabilityConfig BlockUnreachable(MapPassabilityConfig config, MapPassability passability, Vector2 start)
    {
        var reached = new HashSet<short> { passability.GetSectorId(start) };
        var next = new Stack<PassabilitySector>([passability.GetSector(start)]);
        while (next.TryPop(out var sector))
        {
            foreach (var neighbor in passability.GetNeighbors(sector))
            {
                // Neighbours that touch only at a corner don't count, so the fill can't slip
                // diagonally between two blocked sectors.
                var isBeside = neighbor.IndexX == sector.IndexX || neighbor.IndexY == sector.IndexY;
                // Add returns false for a sector already reached, so none is pushed twice and the
                // loop ends.
                if (isBeside && neighbor.IsPassable && reached.Add(neighbor.SectorId))
                    next.Push(neighbor);
            }
        }

        config.Data = [.. config.Data.Select((weight, id) => reached.Contains((short)id) ? weight : (byte)0)];
        return config;
    }

    /// <summary>
    /// Yields points 8 units apart along the lane, then its last vertex. The variable left carries
    /// the remaining distance across corners: with two segments of 10, the first gives points at 0
    /// and 8, and the second starts at 16 - 10 = 6. A segment of length 0 yields nothing, so it
    /// never causes a division by zero.
    /// </summary>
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

    // Adding 0 turns -0 into 0, as reading the file back does.
    private static Vector2 Rounded(Vector2 point) => new(MathF.Round(point.x, 1) + 0f, MathF.Round(point.y, 1) + 0f);

    private static NavigationConfig.TrapPoint Trap(Vector2 point) =>
        new() { X = point.x, Y = point.y, TeamMask = AnyTeam, Radius = TrapRadius };
}
