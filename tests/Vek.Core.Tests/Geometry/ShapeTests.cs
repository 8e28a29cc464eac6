/*
 * Covers the shapes built on the geometry helpers: rectangle, circle, line and polygon. The tests
 * follow how a change of direction, position, size or vertices shows up in the derived outline and
 * bounding box, and how a temporary modifier combines with values set meanwhile. The rest deals
 * with shots, overlaps and the combinations that throw.
 */
using Vek.Core.Geometry;

namespace Vek.Core.Tests.Geometry;

public sealed class ShapeTests
{
    /// <summary>
    /// Its direction has length 5, so only where it points may matter, not its length. xUnit
    /// creates the class anew for each test, so changes made to this rectangle do not carry over.
    /// </summary>
    private readonly Rectangle _upright = new(Vector2.Zero, new Vector2(2, 4), new Vector2(0, 5));

    [Fact]
    public void A_rectangle_follows_its_direction()
    {
        var before = _upright.Polygon;
        Assert.Equal([new(-1, -2), new(1, -2), new(1, 2), new(-1, 2)], before);
        Assert.Equal(new Rect(-1, -2, 2, 4), _upright.BoundingBox);

        _upright.Direction = Vector2.Right;
        Assert.Equal(new Rect(-2, -1, 4, 2), _upright.BoundingBox);
        // A turn must build a new array: callers may still hold the earlier one, which keeps its
        // corners. Between changes the same array is returned again.
        Assert.Equal(new Vector2(-1, -2), before[0]);
        Assert.NotSame(before, _upright.Polygon);
        Assert.Same(_upright.Polygon, _upright.Polygon);

        var error = Assert.Throws<ArgumentOutOfRangeException>(() => _upright.Direction = Vector2.Zero);
        Assert.Equal("Direction cannot have zero lenght", error.Message);
        // The rejected assignment must leave the previous direction in place.
        Assert.Equal(Vector2.Right, _upright.Direction);
    }

    [Fact]
    public void A_modifier_moves_and_scales_until_its_reset()
    {
        _upright.ApplyModifier(new ShapeModifier(new Vector2(1, 0), new Vector2(2, 1)));
        // Position 0 + 1 = 1 and width 2 × 2 = 4. The right edge is therefore at x = 3, which puts
        // (2.5, 0) inside.
        Assert.Equal((new Vector2(1, 0), new Vector2(4, 4)), (_upright.Position, _upright.Size));
        Assert.True(_upright.Contains(new Vector2(2.5f, 0)));
        _upright.Position = new Vector2(5, 5);
        _upright.Size = new Vector2(6, 4);
        Assert.Equal((new Vector2(5, 5), new Vector2(6, 4)), (_upright.Position, _upright.Size));

        _upright.ResetModifier();
        // Values set under a modifier are the modified ones, so the reset takes its effect back
        // out: 5 - 1 = 4 for x and 6 / 2 = 3 for the width. The box then starts at 4 - 1.5 = 2.5.
        Assert.Equal((new Vector2(4, 5), new Vector2(3, 4)), (_upright.Position, _upright.Size));
        Assert.Equal(new Rect(2.5f, 3, 3, 4), _upright.BoundingBox);
    }

    [Fact]
    public void A_shot_hits_the_near_side_and_bounces_off_its_face()
    {
        Assert.True(_upright.GetIntersection(new Vector2(5, 0), new Vector2(-5, 0), out var hit));
        Assert.Equal(new Vector2(1, 0), hit);
        Assert.True(_upright.GetNormal(hit, out var normal));
        Assert.Equal(Vector2.Right, normal);
        Assert.False(_upright.GetNormal(Vector2.Zero, out normal));
        Assert.Equal(Vector2.Zero, normal);
        // The shot ends at x = 3, short of the side at x = 1. Its extension would hit, but that
        // does not count.
        Assert.False(_upright.GetIntersection(new Vector2(5, 0), new Vector2(3, 0), out _));

        var circle = new Circle(Vector2.Zero, 1);
        Assert.True(circle.GetIntersection(new Vector2(5, 0), new Vector2(-5, 0), out hit));
        Assert.Equal(new Vector2(1, 0), hit);
        Assert.False(circle.GetIntersection(new Vector2(5, 0), new Vector2(3, 0), out _));
    }

    /// <summary>
    /// The corner of the upright rectangle is (1, 2). A circle at (1.5, 2.5) is 0.71 away from it,
    /// more than its radius of 0.6; one at (1.3, 2.3) is 0.42 away. In the last pair the tilted
    /// square reaches down to about (0.69, 1.69), so the bounding boxes overlap although the shapes
    /// do not.
    /// </summary>
    public static TheoryData<IShape, IShape, bool> Pairs => new()
    {
        { new Circle(new(0, 0), 1), new Circle(new(2, 0), 1), false }, // they only touch
        { new Circle(new(0, 0), 1), new Circle(new(1.999f, 0), 1), true },
        { new Circle(new(0, 0), 1), new Circle(new(1.5f, 1.5f), 1), false }, // only their boxes overlap
        { new Rectangle(new(0, 0), new(2, 4), new(0, 1)), new Circle(new(2, 0), 1), false },
        { new Rectangle(new(0, 0), new(2, 4), new(0, 1)), new Circle(new(1.5f, 0), 0.6f), true },
        { new Rectangle(new(0, 0), new(2, 4), new(0, 1)), new Circle(new(1.5f, 2.5f), 0.6f), false }, // off its corner
        { new Rectangle(new(0, 0), new(2, 4), new(0, 1)), new Circle(new(1.3f, 2.3f), 0.6f), true }, // over its corner
        { new Rectangle(new(0, 0), new(2, 4), new(0, 1)), new Rectangle(new(1.5f, 0), new(2, 2), new(1, 1)), true },
        { new Rectangle(new(0, 0), new(2, 4), new(0, 1)), new Rectangle(new(2.1f, 3.1f), new(2, 2), new(1, 1)), false },
    };

    [Theory]
    [MemberData(nameof(Pairs))]
    public void Overlap_tests_are_symmetric(IShape a, IShape b, bool expected)
    {
        Assert.Equal(expected, a.Overlaps(b));
        Assert.Equal(expected, b.Overlaps(a));
        // A copy has to carry over position, size and direction, or the result would change.
        Assert.Equal(expected, a.Copy().Overlaps(b.Copy()));
    }

    [Fact]
    public void A_line_is_positioned_by_its_centre_and_a_polygon_uses_its_outline()
    {
        var line = new Line(new Vector2(0, 0), new Vector2(2, 0));
        // Direction points from the end to the start, hence left for a line drawn to the right.
        // Moving the centre shifts both ends and keeps length and direction.
        Assert.Equal((new Vector2(1, 0), Vector2.Left), (line.Position, line.Direction));
        line.Position = new Vector2(5, 5);
        Assert.Equal((new Vector2(4, 5), new Vector2(6, 5)), (line.StartPoint, line.EndPoint));

        var bushes = new Polygon([new(0, 0), new(4, 0), new(0, 4)]);
        Assert.True(bushes.Contains(new Vector2(1, 1)));
        // (3, 3) lies in the bounding box but beyond the slanted edge x + y = 4.
        Assert.False(bushes.Contains(new Vector2(3, 3)));
        bushes.Vertices = [new(2, 2), new(4, 2), new(4, 4)];
        Assert.Equal(new Rect(2, 2, 2, 2), bushes.BoundingBox);
    }

    [Fact]
    public void Unsupported_shape_operations_throw()
    {
        // An empty polygon throws as well, instead of counting as no overlap.
        Assert.Throws<NotImplementedException>(() => new Circle(Vector2.Zero, 1).Overlaps(new Polygon([])));
        Assert.Throws<NotImplementedException>(() => new Circle(Vector2.Zero, 1).GetNormal(Vector2.Zero, out _));
    }
}
