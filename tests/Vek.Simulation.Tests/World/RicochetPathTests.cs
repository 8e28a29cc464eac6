/*
 * Checks where shots from the origin turn and stop, as `RicochetPathEvaluator` computes it from
 * the fixtures of a real `Battlefield`. Each test adds rectangular walls, then compares the start,
 * the bounces and the end point. xUnit creates a new instance for each test, so walls don't carry
 * over.
 */
using Vek.Core.Geometry;
using Vek.Simulation.Obstacles;
using Vek.Simulation.World;

namespace Vek.Simulation.Tests.World;

public sealed class RicochetPathTests : IDisposable
{
    private readonly Battlefield _battle = new();

    public void Dispose() => _battle.Dispose();

    [Fact]
    public void A_shot_ricochets_off_a_wall_and_flies_its_full_range()
    {
        // The near face is at 6 - 2 / 2 = 5, so 7 of the 12 units remain after the bounce and end
        // at 5 - 7 = -2.
        AddWall(new Vector2(6, 0), new Vector2(2, 10));
        // Stands across the path at x = 1.5 to 2.5 but adds no point.
        AddWall(new Vector2(2, 0), new Vector2(1, 10), ignoreShooting: true);

        Assert.Equal([new(0, 0), new(5, 0), new(-2, 0)], GetPath(Vector2.Right, 12));
        Assert.Equal([new(0, 0), new(-12, 0)], GetPath(Vector2.Left, 12));
    }

    [Fact]
    public void A_shot_between_two_walls_ends_at_the_third_bounce()
    {
        AddWall(new Vector2(0, 5), new Vector2(100, 2));
        AddWall(new Vector2(0, -5), new Vector2(100, 2));

        var path = GetPath(new Vector2(1, 1).Normalized, 100);

        // The inner faces are at y = 4 and -4. The path is only 20√2, about 28 of 100 units, so
        // the bounce count ends it, not the range.
        Assert.Equal("(0; 0) (4; 4) (12; -4) (20; 4)", string.Join(' ', path));
    }

    private void AddWall(Vector2 center, Vector2 size, bool ignoreShooting = false) => _battle.World.ObstacleSystem.CreateObstacle(
        new ObstacleConfig { ShapeType = ShapeType.Rectangle, CenterPosition = center, RectSize = size, IgnoreShooting = ignoreShooting });

    private List<Vector2> GetPath(Vector2 direction, float range) =>
        RicochetPathEvaluator.GetPath(Vector2.Zero, direction, range, _battle.World.FixtureSystem);
}
