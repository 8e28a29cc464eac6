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
/// What collides on the battle plane. No kind can do everything: an operation that a kind lacks throws
/// <see cref="NotImplementedException"/>. Reading may fill caches, so a shape belongs to one thread.
/// </summary>
public interface IShape
{
    ShapeType ShapeType { get; }

    Vector2 Position { get; set; }

    Vector2 Direction { get; set; }

    Rect BoundingBox { get; }

    /// <summary>Where something that flies from one point to the other hits this shape first; (0, 0) when it does not.</summary>
    bool GetIntersection(Vector2 from, Vector2 to, out Vector2 intersection);

    /// <summary>The way out of the surface at one of its points.</summary>
    bool GetNormal(Vector2 atPoint, out Vector2 normal);

    bool Overlaps(IShape shape);

    bool Contains(Vector2 point);

    /// <summary>Moves and scales the shape until the reset: for the length of one test.</summary>
    void ApplyModifier(ShapeModifier? modifier);

    void ResetModifier();

    IShape Copy();
}

/// <summary>Belongs to whoever applies it, who may rewrite it between tests.</summary>
public sealed class ShapeModifier(Vector2 translation, Vector2 scale)
{
    public Vector2 Translation = translation;
    public Vector2 Scale = scale;

    public ShapeModifier()
        : this(Vector2.Zero, Vector2.One)
    {
    }
}
