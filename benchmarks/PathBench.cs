/*
 * Builds a 25 by 15 sector map with random walls and times A* searches from its left edge to its
 * right edge. SetUp stores each wall twice, as a zero in the passability data and as an obstacle
 * fixture, and gives the navigation a raycast callback that reports its result through _isBlocked.
 * Run then takes warm-up paths followed by measured ones from the same seeded random sequence, so
 * runs are repeatable.
 */
using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Simulation.Navigation;
using Vek.Simulation.World;

namespace Grimtread.Bench;

/// <summary>Measures A* pathfinding across a map with many walls, including the raycasts against obstacles.</summary>
public sealed class PathBench : Bench
{
    private const float Width = 100;
    private const float Height = 60;
    private const float Sector = 4;
    private const int Walls = 40;
    private const int WarmUpPaths = 20_000;
    private const int Paths = 20_000;

    private readonly FixtureSystem _fixtures = new();
    private readonly NavigationSystem _navigation = new();
    private readonly Random _random = new(7);
    private bool _isBlocked;

    public override string Name => "path";

    public override string Summary => "a path across a 100 x 60 map of 4-unit sectors; at most 0.1 ms";

    public override void Run()
    {
        SetUp();
        var times = new double[Paths];
        var points = 0L;
        // Negative indices are the warm-up: those paths are computed but neither timed nor
        // counted.
        for (var i = -WarmUpPaths; i < Paths; i++)
        {
            var (from, to) = (new Vector2(2, _random.Range(1f, Height - 1)), new Vector2(Width - 2, _random.Range(1f, Height - 1)));
            var start = Clock.Elapsed;
            var path = _navigation.GetPathAstar(from, to);
            if (i < 0)
                continue;

            times[i] = (Clock.Elapsed - start).TotalMilliseconds;
            points += path.Points.Count;
        }

        // Sorting makes the percentiles plain lookups, at index 19,800 for the 99th percentile and
        // 10,000 for the median.
        Array.Sort(times);
        Figure("points of a path", (double)points / Paths, "");
        Figure("99th percentile", times[Paths * 99 / 100], "ms");
        Figure("path", times[Paths / 2], "ms");
    }

    private void SetUp()
    {
        var passability = new MapPassabilityConfig
        {
            WorldBoundary = new Rect(0, 0, Width, Height),
            SectorSize = new Vector2(Sector, Sector),
            Data = new byte[(int)(Width / Sector) * (int)(Height / Sector)],
        };
        Array.Fill(passability.Data, byte.MaxValue);
        var rows = (int)(Height / Sector);
        for (var i = 0; i < Walls; i++)
        {
            // The column range keeps walls out of the sectors where paths start (x = 2, column 0)
            // and end (x = 98, column 24). A sector may be drawn twice, so there can be fewer than
            // 40 distinct walls.
            var (column, row) = (_random.Range(2, (int)(Width / Sector) - 2), _random.Range(0, rows));
            // The data is laid out column by column: with 15 rows, column 3 and row 4 give index
            // 49.
            passability.Data[column * rows + row] = 0;
            _fixtures.AddFixture(new Fixture(this, Wall(column, row), Fixture.Type.Obstacle) { IsFixed = true });
        }

        FixtureSystem.RaycastHandler onObstacle = (_, _) =>
        {
            _isBlocked = true;
            return FixtureSystem.Result.Stop;
        };
        _navigation.Init(
            (from, to) =>
            {
                // Must be cleared before each cast, because the handler only ever sets it to true.
                _isBlocked = false;
                _fixtures.RayCast(from, to, Fixture.Type.Obstacle, onObstacle);
                return _isBlocked;
            },
            new NavigationConfig { MapPassabilityConfig = passability });
    }

    /// <summary>
    /// The point is the middle of the sector, and the size is 90% of its side: column 2, row 0
    /// gives (10, 2) and 3.6 by 3.6, which leaves a gap between neighbouring walls.
    /// </summary>
    private static Rectangle Wall(int column, int row) =>
        new(new Vector2(column + 0.5f, row + 0.5f) * Sector, new Vector2(Sector, Sector) * 0.9f, Vector2.Up);
}
