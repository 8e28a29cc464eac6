namespace Vek.Core.Geometry;

public enum ShapeType
{
    Undefined = 0,
    Line = 1,
    Circle = 2,
    Rectangle = 3,
    Polygon = 4,
}

/// <summary>
/// A 2D collision shape. Operations that a shape doesn't support throw <see cref="NotImplementedException"/>. Not thread-safe, even for
/// reads, which may update caches.
/// </summary>
public interface IShape
{
    ShapeType ShapeType { get; }

    Vector2 Position { get; set; }

    Vector2 Direction { get; set; }

    Rect BoundingBox { get; }

    /// <summary>Finds the first point where a segment hits this shape, or (0, 0) on a miss.</summary>
    bool GetIntersection(Vector2 from, Vector2 to, out Vector2 intersection);

    /// <summary>Gets the outward normal at a point on the shape's outline.</summary>
    bool GetNormal(Vector2 atPoint, out Vector2 normal);

    bool Overlaps(IShape shape);

    bool Contains(Vector2 point);

    /// <summary>Temporarily translates and scales the shape, until <see cref="ResetModifier"/> is called.</summary>
    void ApplyModifier(ShapeModifier? modifier);

    void ResetModifier();

    IShape Copy();
}

/// <summary>A temporary translation and scale for a shape. Owned by the caller, which may change it between collision tests.</summary>
public sealed class ShapeModifier(Vector2 translation, Vector2 scale)
{
    public Vector2 Translation = translation;
    public Vector2 Scale = scale;

    public ShapeModifier()
        : this(Vector2.Zero, Vector2.One)
    {
    }
}
