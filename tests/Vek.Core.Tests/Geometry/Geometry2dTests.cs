/*
 * Pins down the 2D vector arithmetic and the intersection helpers with small figures that can be
 * checked by hand. Many expectations concern limits: zero vectors, touching ends, empty polygons
 * and points just inside or outside an edge. Results that carry rounding errors are compared with
 * the tolerant == of Vector2, the others with IsEqual or Assert.Equal.
 */
using Vek.Core.Geometry;

namespace Vek.Core.Tests.Geometry;

public sealed class Geometry2dTests
{
    /// <summary>
    /// Counter-clockwise corners, 2 wide and 4 high around the origin, so the edges lie at x = ±1
    /// and y = ±2.
    /// </summary>
    private static readonly Vector2[] _square = [new(-1, -2), new(1, -2), new(1, 2), new(-1, 2)];

    [Fact]
    public void Clamping_to_a_negative_length_does_not_reverse_a_vector() =>
        Assert.Equal(Vector2.Zero, Vector2.ClampLength(new Vector2(3, 4), -0.001f));

    [Fact]
    public void Directions_turn_counter_clockwise()
    {
        Assert.True(Vector2.Right.Rotated(90) == Vector2.Up);
        Assert.True(Vector2.Right.Rotated(-90) == Vector2.Down);
        // A half turn gives 180, not -180. With a zero vector the signed angle is 90, whereas the
        // unsigned Angle below gives 0.
        Assert.Equal((90f, -90f, 180f, 90f), (
            Vector2.SignedAngle(Vector2.Right, Vector2.Up), Vector2.SignedAngle(Vector2.Up, Vector2.Right),
            Vector2.SignedAngle(Vector2.Right, Vector2.Left), Vector2.SignedAngle(Vector2.Zero, Vector2.Right)));
        Assert.Equal(0, Vector2.Angle(Vector2.Zero, Vector2.Right));
        Assert.True(Vector2.Slerp(Vector2.Right, Vector2.Up, 0.5f) == Vector2.Right.Rotated(45));
    }

    [Fact]
    public void Zero_length_vectors_give_safe_results()
    {
        Assert.True(Vector2.Zero.Normalized.IsZero);
        Assert.True(new Vector2(1e-30f, 0).Normalized.IsZero); // its square is no longer a number above 0
        // Projecting onto a zero vector returns the input unchanged rather than zero.
        Assert.True(Vector2.Projection(new Vector2(2, 3), Vector2.Zero).IsEqual(new Vector2(2, 3)));
        Assert.True(Vector2.Projection(new Vector2(2, 3), new Vector2(5, 0)).IsEqual(new Vector2(2, 0)));
        // The target is 5 away, so a step of 10 stops at it instead of overshooting. A step of 1
        // covers a fifth of the way: (0.6, 0.8).
        Assert.True(Vector2.MoveTowards(Vector2.Zero, new Vector2(3, 4), 10).IsEqual(new Vector2(3, 4)));
        Assert.True(Vector2.MoveTowards(Vector2.Zero, new Vector2(3, 4), 1) == new Vector2(0.6f, 0.8f));
    }

    [Fact]
    public void Nearly_equal_points_are_the_same_point()
    {
        var near = new Vector2(1.000001f, 1);

        Assert.True(near == Vector2.One);
        // IsEqual is the strict comparison: a difference of about 0.000001 passes == but fails
        // here.
        Assert.False(near.IsEqual(Vector2.One));
        Assert.Equal("(1.235; -2)", new Vector2(1.23456f, -2).ToString());
    }

    [Theory]
    [InlineData(0, 0, 4, 4, 0, 4, 4, 0, true)]
    [InlineData(0, 0, 4, 4, 4, 4, 9, 0, true)] // they only touch
    [InlineData(0, 0, 4, 4, 5, 5, 9, 0, false)]
    [InlineData(0, 0, 4, 0, 2, 0, 6, 0, false)] // one line, overlapping
    public void Segments_cross_within_their_ends(
        float x1, float y1, float x2, float y2, float x3, float y3, float x4, float y4, bool expected)
    {
        var crosses = Geometry2d.GetLinesIntersection(new(x1, y1), new(x2, y2), new(x3, y3), new(x4, y4), out var point);

        Assert.Equal(expected, crosses);
        // A zero point stands for no crossing. This works because the crossing rows meet at (2, 2)
        // and (4, 4); a row that crosses at the origin would fail here.
        Assert.Equal(!expected, point.IsZero);
    }

    [Fact]
    public void A_segment_hits_a_polygon_at_its_entry_point()
    {
        Assert.True(Geometry2d.GetIntersectionWithLine(_square, new Vector2(-5, 0), new Vector2(5, 0), out var hit));
        // The segment crosses the outline at x = -1 and x = 1, and the one nearer its start is
        // reported. A segment wholly inside, as in the next check, crosses no edge and so counts
        // as no hit.
        Assert.True(hit.IsEqual(new Vector2(-1, 0)));
        Assert.False(Geometry2d.HasIntersectionWithLine(_square, new Vector2(0, 0), new Vector2(0.5f, 0)));
        Assert.False(Geometry2d.GetIntersectionWithLine([], Vector2.Zero, Vector2.One, out _));
    }

    [Theory]
    [InlineData(-5, 0, 5, 0, 2, 1, -1)] // through it: the far point first
    [InlineData(0, 0, 5, 0, 1, 1, float.NaN)] // out of it
    [InlineData(5, 0, 9, 0, 0, float.NaN, float.NaN)] // away from it
    [InlineData(-5, 1, 5, 1, 1, 0, float.NaN)] // along it
    [InlineData(-5, 0, -4, 0, 2, 1, -1)] // the ray extends beyond the segment's end
    [InlineData(0, 0, 0, 0, 0, float.NaN, float.NaN)] // zero length
    public void A_ray_meets_a_circle_twice_once_or_never(float x1, float y1, float x2, float y2, int count, float first, float second)
    {
        Assert.Equal(count, Geometry2d.GetIntersectionWithLine(Vector2.Zero, 1, new(x1, y1), new(x2, y2), out var point1, out var point2));
        // Points that were not found are NaN. Tuple equality compares floats with Equals, for
        // which NaN equals NaN; the == operator would make these rows fail.
        Assert.Equal((first, second), (point1.x, point2.x));
    }

    [Fact]
    public void The_foot_of_a_perpendicular_is_found_only_within_reach()
    {
        var (start, end) = (new Vector2(0, 0), new Vector2(4, 0));

        Assert.True(Geometry2d.GetPerpendicularIntersection(start, end, new Vector2(1, 2), 2, out var foot));
        Assert.True(foot.IsEqual(new Vector2(1, 0)));
        // The foot is 2 away, so a reach of 2 just suffices and 1.5 does not. On failure the point
        // is still set: (1, 2) moved by the reach away from the segment, to (1, 3.5).
        Assert.False(Geometry2d.GetPerpendicularIntersection(start, end, new Vector2(1, 2), 1.5f, out foot));
        Assert.True(foot.IsEqual(new Vector2(1, 3.5f)));
        // The foot would be at x = 5, beyond the segment's end at 4, so a short distance does not
        // help.
        Assert.False(Geometry2d.GetPerpendicularIntersection(start, end, new Vector2(5, 1), 2, out _));
    }

    [Theory]
    [InlineData(0, 0, true)]
    [InlineData(0.9f, 1.9f, true)]
    [InlineData(1.1f, 0, false)]
    [InlineData(-1.1f, 0, false)]
    [InlineData(0, 2.1f, false)]
    public void Both_polygon_tests_agree_on_what_is_inside(float x, float y, bool expected)
    {
        // The rows stay 0.1 or more away from the edges, so nothing here settles what happens to a
        // point exactly on one.
        Assert.Equal(expected, Geometry2d.IsPointInsidePolygon(new Vector2(x, y), _square));
        Assert.Equal(expected, Geometry2d.IsPointInsidePolygon02(new Vector2(x, y), _square));
    }
}
