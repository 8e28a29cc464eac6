/*
 * Stores a segment as two public, mutable endpoints, from which the midpoint, direction and
 * bounding box are computed on each read, so writing an endpoint leaves nothing stale. Overlap
 * tests go to ShapeOverlapping; the other geometric queries, modifiers and setting the direction
 * throw.
 */
namespace Vek.Core.Geometry;

public sealed class Line(Vector2 startPoint, Vector2 endPoint) : IShape
{
    public Vector2 StartPoint = startPoint;
    public Vector2 EndPoint = endPoint;

    public ShapeType ShapeType => ShapeType.Line;

    /// <summary>The midpoint. Setting it moves both endpoints.</summary>
    public Vector2 Position
    {
        get => (StartPoint + EndPoint) * 0.5f;
        set
        {
            // Must be taken before either endpoint moves, because Position is derived from both.
            // Moving (0, 0)-(4, 0) to (5, 1) gives the offset (3, 1) and the endpoints (3, 1) and
            // (7, 1).
            var offset = value - Position;
            StartPoint += offset;
            EndPoint += offset;
        }
    }

    /// <summary>Unit vector from the end point to the start point.</summary>
    public Vector2 Direction
    {
        get => (StartPoint - EndPoint).Normalized;
        set => throw new NotImplementedException();
    }

    public Rect BoundingBox => Rect.Around(StartPoint, EndPoint);

    public bool GetIntersection(Vector2 from, Vector2 to, out Vector2 intersection) => throw new NotImplementedException();

    public bool GetNormal(Vector2 atPoint, out Vector2 normal) => throw new NotImplementedException();

    public bool Overlaps(IShape shape) => ShapeOverlapping.Overlaps(this, shape);

    public bool Contains(Vector2 point) => throw new NotImplementedException();

    public void ApplyModifier(ShapeModifier? modifier) => throw new NotImplementedException();

    public void ResetModifier() => throw new NotImplementedException();

    public IShape Copy() => new Line(StartPoint, EndPoint);
}
