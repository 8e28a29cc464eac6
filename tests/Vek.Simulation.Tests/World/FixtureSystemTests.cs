/*
 * Checks ray casts, bands of rays and area scans, mostly on small layouts whose hits can be worked
 * out by hand. Add registers a fixture with a name as its owner, and Cast and Scan turn the hits
 * into text in the order of the callbacks, so that one comparison covers names, order and, for
 * rays, distances. xUnit makes a new instance for each test case, so no fixtures carry over in
 * _system.
 */
using Vek.Core.Geometry;
using Vek.Simulation.World;
using Vek.Testing;
using static Vek.Simulation.World.FixtureSystem;

namespace Vek.Simulation.Tests.World;

public sealed class FixtureSystemTests
{
    private readonly FixtureSystem _system = new();

    [Theory]
    [InlineData(Fixture.Type.Character | Fixture.Type.Obstacle, "wall 1, vehicle 4, tree 9")]
    [InlineData(Fixture.Type.Character | Fixture.Type.Ammo, "shell 2, vehicle 4")]
    [InlineData(Fixture.Type.Nothing, "")]
    public void A_ray_finds_what_the_filter_asks_for_nearest_first(Fixture.Type filter, string expected)
    {
        // Not added in order of distance. The ray along the x axis enters the wall at 1.5 - 0.5 =
        // 1, the shell at 3 - 1 = 2, the vehicle at 5 - 1 = 4 and the tree at 10 - 1 = 9.
        Add("vehicle", new Rectangle(new Vector2(5, 0), new Vector2(2, 2), Vector2.Up), Fixture.Type.Character);
        Add("tree", new Circle(new Vector2(10, 0), 1), Fixture.Type.Obstacle);
        Add("wall", new Rectangle(new Vector2(1.5f, 0), new Vector2(1, 9), Vector2.Up), Fixture.Type.Obstacle, isFixed: true);
        Add("shell", new Circle(new Vector2(3, 0), 1), Fixture.Type.Ammo);
        // The disabled ghost and the removed circle would both be hit at 1 if they still counted
        // as obstacles.
        Add("ghost", new Circle(new Vector2(2, 0), 1), Fixture.Type.Obstacle).Enabled = false;
        _system.RemoveFixture(Add("gone", new Circle(new Vector2(2, 0), 1), Fixture.Type.Obstacle, isFixed: true));

        Assert.Equal(expected, Cast(new Vector2(0, 0), new Vector2(20, 0), filter));
    }

    [Fact]
    public void A_crowded_map_neither_loses_nor_adds_hits()
    {
        var random = new System.Random(7);
        // The list is needed because Place would draw new numbers on each enumeration.
        var shapes = Enumerable.Range(0, 100).Select(i =>
            i % 3 == 0 ? (IShape)new Circle(Place(), 2) : new Rectangle(Place(), new Vector2(3, 5), Place())).ToList();
        // Mixes fixed and movable fixtures: indices 0, 4, 8 and so on are movable.
        shapes.ForEach(shape => Add("rock", shape, Fixture.Type.Obstacle, isFixed: shapes.IndexOf(shape) % 4 != 0));

        for (var i = 0; i < 200; i++)
        {
            var (from, to) = (Place(), Place());
            // Testing each shape without the system gives the answer to compare with. Sets are
            // used, since the order of hits does not matter here.
            var expected = shapes.Where(shape => shape.GetIntersection(from, to, out _)).ToHashSet();
            var found = new HashSet<IShape>();
            _system.RayCast(from, to, Fixture.Type.Obstacle, (fixture, _) =>
            {
                found.Add(fixture.Shape);
                return Result.Continue;
            });
            Assert.Equal(expected, found);
        }

        // The half keeps y from being 0, so a place can also serve as the direction of a
        // rectangle.
        Vector2 Place() => new(random.Next(-40, 40), random.Next(-40, 40) + 0.5f);
    }

    [Fact]
    public void A_fixture_is_found_where_its_owner_has_moved_it()
    {
        var vehicle = Add("vehicle", new Rectangle(new Vector2(5, 0), new Vector2(2, 2), Vector2.Up), Fixture.Type.Character);

        // The system is not told of the move and has to see it through the shape.
        vehicle.Shape.Position = new Vector2(5, 30);

        Assert.Equal("", Cast(Vector2.Zero, new Vector2(20, 0), Fixture.Type.Character));
        Assert.Equal("vehicle 4", Cast(new Vector2(0, 30), new Vector2(20, 30), Fixture.Type.Character));
        // The circle reaches down to y = 30, inside the vehicle, which spans 29 to 31.
        Assert.Equal("vehicle", Scan(new Circle(new Vector2(5, 32), 2)));
    }

    [Fact]
    public void A_handler_that_stops_or_throws_does_not_affect_the_next_raycast()
    {
        Add("near", new Circle(new Vector2(2, 0), 1), Fixture.Type.Obstacle);
        Add("far", new Circle(new Vector2(6, 0), 1), Fixture.Type.Obstacle);
        var calls = 0;

        _system.RayCast(Vector2.Zero, new Vector2(9, 0), Fixture.Type.Obstacle, (_, _) =>
        {
            calls++;
            return Result.Stop;
        });
        Assert.Equal(1, calls);
        Assert.Throws<TimeoutException>(
            () => _system.RayCast(Vector2.Zero, new Vector2(9, 0), Fixture.Type.Obstacle, (_, _) => throw new TimeoutException()));

        // Downwards from (6, 2), the ray meets only the far circle, at y = 1. A hit left over from
        // the aborted casts would show up in the text.
        Assert.Equal("far 1", Cast(new Vector2(6, 2), new Vector2(6, -9), Fixture.Type.Obstacle));
    }

    [Fact]
    public void A_ray_through_a_crowd_keeps_the_first_254_hits()
    {
        using var log = new LogCapture();
        // One more than fits, so a single error is logged.
        for (var i = 0; i < 255; i++)
            Add("one", new Circle(new Vector2(5, 0), 1), Fixture.Type.Character);

        var hits = 0;
        _system.RayCast(Vector2.Zero, new Vector2(9, 0), Fixture.Type.Character, (_, _) =>
        {
            hits++;
            return Result.Continue;
        });

        Assert.Equal(254, hits);
        Assert.EndsWith("Cannot check all intersections, max amount is reached", Assert.Single(log.Errors));
    }

    [Theory]
    [InlineData(null, "vehicle 4")] // no modifier for this fixture: tested where it stands
    [InlineData(new float[0], "")]
    [InlineData(new[] { 30f, 2f, 1f }, "vehicle 6")] // aside, two ahead, one ahead: the first that is hit counts
    public void A_fixture_can_be_tested_at_predicted_positions(float[]? ahead, string expected)
    {
        var vehicle = Add("vehicle", new Rectangle(new Vector2(5, 0), new Vector2(2, 2), Vector2.Up), Fixture.Type.Character);
        // Null stays null, and an empty list leaves no place to test. Values above 9 shift
        // sideways, others along the ray: 30 misses, 2 puts the near side at 7 - 1 = 6 and ends
        // the search before 1 would give 5.
        var modifiers = ahead?.Select(x => new ShapeModifier(x > 9 ? new Vector2(0, x) : new Vector2(x, 0), Vector2.One)).ToList();

        Assert.Equal(expected, Cast(Vector2.Zero, new Vector2(20, 0), Fixture.Type.Character, _ => modifiers));
        // The predicted positions must not stick to the shape.
        Assert.Equal(new Vector2(5, 0), vehicle.Shape.Position);
    }

    [Fact]
    public void A_band_of_rays_widens_with_distance_and_can_report_a_wide_wall_only_once()
    {
        // Three rays across a width of 2 at the start and 4 at the end: y runs from -1, 0, 1 to
        // -2, 0, 2.
        var area = new RayArea(Vector2.Zero, 2, new Vector2(10, 0), 4, 3);
        var rays = Enumerable.Range(0, 3).Select(i =>
        {
            area.GetRay(i, out var start, out var finish);
            return (start.y, finish.y);
        });
        Assert.Equal([(-1f, -2f), (0f, 0f), (1f, 2f)], rays); // the clockwise side first

        Add("wall", new Rectangle(new Vector2(5, 0), new Vector2(2, 20), Vector2.Up), Fixture.Type.Obstacle);
        // Only the third ray touches the post: at x = 9 it is at y = 1.9. The wall is wide enough
        // for all three.
        Add("post", new Circle(new Vector2(9, 2), 0.5f), Fixture.Type.Obstacle);
        Assert.Equal(["wall", "post"], Hits(isSingle: true));
        Assert.Equal(["wall", "wall", "wall", "post"], Hits(isSingle: false));

        // A single ray has no others to be spread from and runs along the middle.
        new RayArea(Vector2.Zero, 2, new Vector2(10, 0), 4, 1).GetRay(0, out var onlyStart, out var onlyFinish);
        Assert.Equal((Vector2.Zero, new Vector2(10, 0)), (onlyStart, onlyFinish));
        var error = Assert.Throws<ArgumentOutOfRangeException>(() => new RayArea(Vector2.Zero, 2, Vector2.Up, 2, 0));
        Assert.Contains("raysCount <= 0", error.Message);

        List<string> Hits(bool isSingle)
        {
            var hits = new List<string>();
            _system.RayCast(area, Fixture.Type.Obstacle, Remember, null, isSingle);
            return hits;

            Result Remember(Fixture fixture, Vector2 intersection)
            {
                hits.Add((string)fixture.Owner);
                return Result.Continue;
            }
        }
    }

    [Fact]
    public void A_scan_continues_safely_while_its_handler_removes_fixtures()
    {
        for (var i = 0; i < 4; i++)
            Add("mine " + i, new Circle(Vector2.Zero, 1), Fixture.Type.Character);

        var found = new List<object>();
        _system.Scan(new Circle(Vector2.Zero, 1), Fixture.Type.Character, fixture =>
        {
            found.Add(fixture.Owner);
            // Removes the last remaining mine in each call: mine 3 when mine 0 is found, mine 2
            // when mine 1 is. Then none is left to visit.
            _system.RemoveFixture(_system.GetFixtures(Fixture.Type.Character)[^1]);
            return Result.Continue;
        });

        Assert.Equal(["mine 0", "mine 1"], found);
    }

    private Fixture Add(string name, IShape shape, Fixture.Type type, bool isFixed = false)
    {
        var fixture = new Fixture(name, shape, type) { IsFixed = isFixed };
        _system.AddFixture(fixture);
        return fixture;
    }

    private string Scan(IShape area)
    {
        var found = new List<object>();
        _system.Scan(area, Fixture.Type.Character, fixture =>
        {
            found.Add(fixture.Owner);
            return Result.Continue;
        });
        return string.Join(", ", found);
    }

    /// <summary>Casts a ray and returns the hits with their distances as text.</summary>
    private string Cast(Vector2 from, Vector2 to, Fixture.Type filter, ShapeModifierProvider? modifiers = null)
    {
        var hits = new List<string>();
        _system.RayCast(
            from,
            to,
            filter,
            (fixture, point) =>
            {
                // The invariant culture keeps the decimal point whatever the machine's settings,
                // and 0.## writes 4 and not 4.00.
                hits.Add(FormattableString.Invariant($"{fixture.Owner} {Vector2.Distance(from, point):0.##}"));
                return Result.Continue;
            },
            modifiers);
        return string.Join(", ", hits);
    }
}
