/*
 * Describes the skirmish's map and derives from it what clients and bots need. Walls is the shared
 * source: AddFixtures turns it into raycast obstacles, and CreateNavigation asks IsFree about the
 * centre of each sector to fill the passability grid. A change to a wall therefore reaches both.
 * The stone can move, so it is kept apart and enters neither.
 */
using Vek.Core.Geometry;
using Vek.Simulation.Navigation;
using Vek.Simulation.Obstacles;
using Vek.Simulation.World;

namespace Vek.Simulation.Tests.Skirmish;

/// <summary>The map of the skirmish: a yard with some walls, and a stone that can be pushed.</summary>
internal static class Arena
{
    /// <summary>
    /// GetStart suits ids 1 to 10, which give five rows a side with y from -18 to 18. Id 11 would
    /// land at y = 27, outside the ground.
    /// </summary>
    public const int Starts = 10;

    private const float VehicleRadius = 2.2f;

    public static readonly Rect Ground = new(-40, -24, 80, 48);

    private static readonly Vector2 SectorSize = new(2, 2);

    /// <summary>
    /// Walls 1 to 4 frame the ground: the first is centred at y = 25 and 2 long, so its inner edge
    /// lies at 24, where Ground ends.
    /// </summary>
    public static IReadOnlyList<ObstacleConfig> Walls { get; } =
    [
        Wall(1, 0, 25, 82, 2), Wall(2, 0, -25, 82, 2), Wall(3, 41, 0, 2, 48), Wall(4, -41, 0, 2, 48),
        Wall(5, -18, 10, 3, 12), Wall(6, 18, -10, 3, 12), Wall(7, -6, -12, 12, 2.5f), Wall(8, 6, 12, 12, 2.5f),
        Wall(9, 0, 0, 4, 4, new Vector2(1, 1)), Wall(10, -24, -12, 6, 2, new Vector2(1, 2)), Wall(11, 24, 12, 6, 2, new Vector2(1, 2)),
        Pillar(12, 14, 3), Pillar(13, -14, -3, ignoreShooting: true),
    ];

    public static DynamicObstacleConfig Stone { get; } =
        new() { ObstacleId = 20, ShapeType = ShapeType.Rectangle, CenterPosition = new Vector2(0, 19), RectSize = new Vector2(2, 2) };

    /// <summary>Returns an owner's spawn position; the teams start on opposite sides.</summary>
    public static Vector2 GetStart(int ownerId) => new(ownerId % 2 == 0 ? 36 : -36, (ownerId - 1) / 2 * 9 - 18);

    /// <summary>Adds the walls as fixtures for a client's raycasts.</summary>
    public static void AddFixtures(FixtureSystem fixtures)
    {
        foreach (var wall in Walls)
            fixtures.AddFixture(new Fixture(new Obstacle(wall), wall.CreateShape(), Fixture.Type.Obstacle) { IsFixed = true });
    }

    /// <summary>Creates a navigation system whose paths keep vehicles clear of the walls.</summary>
    public static NavigationSystem CreateNavigation()
    {
        // The ground of 80 by 48 gives 40 columns and 24 rows, so 960 sectors.
        var (columns, rows) = ((int)(Ground.width / SectorSize.x), (int)(Ground.height / SectorSize.y));
        var passability = new MapPassabilityConfig { WorldBoundary = Ground, SectorSize = SectorSize, Data = new byte[columns * rows] };
        for (var i = 0; i < passability.Data.Length; i++)
        {
            // The data runs column by column, and the integer division must come before 0.5 is
            // added. Index 25 is column 1, row 1, with its centre at (-37, -21).
            var center = Ground.min + new Vector2((i / rows + 0.5f) * SectorSize.x, (i % rows + 0.5f) * SectorSize.y);
            // Index 0 has its centre at (-39, -23), 1 from the outer walls and so within the
            // vehicle's radius: it gets 0, which blocks it.
            passability.Data[i] = IsFree(center) ? byte.MaxValue : (byte)0;
        }

        var navigation = new NavigationSystem();
        navigation.Init(null, new NavigationConfig { MapPassabilityConfig = passability });
        return navigation;
    }

    /// <summary>
    /// Tells whether a vehicle, taken as a circle, can stand here without touching a wall. The
    /// ground's limits are not tested; the outer walls stand in for them near the edge.
    /// </summary>
    public static bool IsFree(Vector2 place)
    {
        var vehicle = new Circle(place, VehicleRadius);
        return Walls.All(wall => !wall.CreateShape().Overlaps(vehicle) && !wall.CreateShape().Contains(place));
    }

    private static ObstacleConfig Pillar(short id, float x, float y, bool ignoreShooting = false) => new()
    {
        ObstacleId = id,
        ShapeType = ShapeType.Circle,
        CenterPosition = new Vector2(x, y),
        CircleRadius = 2,
        IgnoreShooting = ignoreShooting,
    };

    /// <summary>
    /// The direction may have any length but zero, as it is normalized: (1, 1) turns the wall by 45
    /// degrees.
    /// </summary>
    private static ObstacleConfig Wall(short id, float x, float y, float width, float length, Vector2? up = null) => new()
    {
        ObstacleId = id,
        ShapeType = ShapeType.Rectangle,
        CenterPosition = new Vector2(x, y),
        RectSize = new Vector2(width, length),
        RectUpDirection = (up ?? Vector2.Up).Normalized,
    };
}
