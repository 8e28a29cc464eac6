/*
 * Implements a circle as a centre and a radius, with its bounding box computed on each read, so
 * changing either needs no invalidation. Intersection and containment go to Geometry2d, overlap to
 * ShapeOverlapping; normals and modifiers throw.
 */
namespace Vek.Core.Geometry;

public sealed class Circle(Vector2 centerPosition, float radius) : IShape
{
    public Vector2 CenterPosition { get; set; } = centerPosition;

    public float Radius { get; set; } = radius;

    public ShapeType ShapeType => ShapeType.Circle;

    public Vector2 Position
    {
        get => CenterPosition;
        set => CenterPosition = value;
    }

    /// <summary>Stored for the caller; has no effect on the circle's geometry.</summary>
    public Vector2 Direction { get; set; }

    public Rect BoundingBox => new(CenterPosition.x - Radius, CenterPosition.y - Radius, 2 * Radius, 2 * Radius);

    /// <summary>
    /// Finds the first hit along a segment. The hit may lie slightly past <paramref name="to"/> if the bounding boxes overlap.
    /// </summary>
    public bool GetIntersection(Vector2 from, Vector2 to, out Vector2 intersection)
    {
        intersection = Vector2.Zero;
        // Cheap rejection before solving the quadratic. The overlap is strict, so a segment whose
        // box only touches the circle's box is a miss.
        if (!Rect.Around(from, to).Overlaps(BoundingBox))
            return false;

        var count = Geometry2d.GetIntersectionWithLine(CenterPosition, Radius, from, to, out var first, out var second);
        if (count == 0)
            return false;

        // The far hit comes first, so two hits need comparing. With radius 1 at the origin, (-3,
        // 0) to (0, 0) yields (1, 0), then (-1, 0); the second wins. A single hit is always in the
        // first slot.
        var isFirst = count == 1 || Vector2.SqrDistance(from, first) < Vector2.SqrDistance(from, second);
        intersection = isFirst ? first : second;
        return true;
    }

    public bool GetNormal(Vector2 atPoint, out Vector2 normal) => throw new NotImplementedException();

    public bool Overlaps(IShape shape) => ShapeOverlapping.Overlaps(this, shape);

    public bool Contains(Vector2 point) => Geometry2d.IsPointInsideCircle(point, CenterPosition, Radius);

    public void ApplyModifier(ShapeModifier? modifier) => throw new NotImplementedException();

    public void ResetModifier() => throw new NotImplementedException();

    public IShape Copy() => new Circle(CenterPosition, Radius);
}
