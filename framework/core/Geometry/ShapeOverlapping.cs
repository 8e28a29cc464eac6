/*
 * Decides whether two circles or rectangles overlap, with a general entry point that picks the
 * test by runtime type. Each test first rejects pairs whose bounding boxes do not overlap, then
 * does the exact work. Tests with a rectangle go through its corners and edges, using the line
 * helpers of Geometry2d.
 */
namespace Vek.Core.Geometry;

/// <summary>
/// Overlap tests between shapes. Not counted as overlaps: bounding boxes that only touch, a rectangle fully inside another, and a small
/// circle fully inside a rectangle but far from its center.
/// </summary>
public static class ShapeOverlapping
{
    /// <summary>
    /// The typed pattern variables bind each call to a specific overload, so it cannot recurse into
    /// this one. Only pairs that no earlier arm matched reach the range check on b.
    /// </summary>
    public static bool Overlaps(IShape a, IShape b) => (a, b) switch
    {
        (Circle first, Circle second) => Overlaps(first, second),
        (Circle circle, Rectangle rectangle) => Overlaps(circle, rectangle),
        (Rectangle rectangle, Circle circle) => Overlaps(circle, rectangle),
        (Rectangle first, Rectangle second) => Overlaps(first, second),
        _ when b.ShapeType is < ShapeType.Line or > ShapeType.Polygon =>
            throw new ArgumentOutOfRangeException(nameof(b), b.ShapeType, "a known shape type is expected"),
        _ => throw new NotImplementedException($"{a.ShapeType} and {b.ShapeType}"),
    };

    public static bool Overlaps(Circle a, Circle b) =>
        a.BoundingBox.Overlaps(b.BoundingBox) && Vector2.Distance(a.CenterPosition, b.CenterPosition) < a.Radius + b.Radius;

    public static bool Overlaps(Rectangle a, Rectangle b)
    {
        if (!a.BoundingBox.Overlaps(b.BoundingBox))
            return false;

        var corners = b.Corners;
        // The modulo closes the outline: with four corners, the last edge runs from corner 3 to
        // corner 0.
        for (var i = 0; i < corners.Length; i++)
        {
            if (Geometry2d.HasIntersectionWithLine(a.Corners, corners[i], corners[(i + 1) % corners.Length]))
                return true;
        }

        return false;
    }

    public static bool Overlaps(Circle circle, Rectangle rectangle)
    {
        if (!circle.BoundingBox.Overlaps(rectangle.BoundingBox))
            return false;

        var center = circle.CenterPosition;
        var sqrRadius = circle.Radius * circle.Radius;
        // Half the shorter side, so the test holds at any rotation: a size of 4 by 2 gives 1.
        var innerRadius = MathF.Min(rectangle.Size.x, rectangle.Size.y) * 0.5f;
        var sqrDistance = Vector2.SqrDistance(center, rectangle.Position);
        if (sqrDistance < sqrRadius || sqrDistance < innerRadius * innerRadius)
            return true;

        var corners = rectangle.Corners;
        foreach (var corner in corners)
        {
            if (Vector2.SqrDistance(center, corner) <= sqrRadius)
                return true;
        }

        for (var i = 0; i < corners.Length; i++)
        {
            var end = corners[(i + 1) % corners.Length];
            // Catches a circle that crosses an edge between two corners while containing neither.
            if (Geometry2d.GetPerpendicularIntersection(corners[i], end, center, circle.Radius, out var foot) &&
                Vector2.SqrDistance(center, foot) <= sqrRadius)
                return true;
        }

        return false;
    }
}
