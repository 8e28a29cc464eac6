/*
 * Implements a polygon over a shared vertex array with a lazily computed bounding box. Assigning
 * Vertices marks the box dirty, and the next read of BoundingBox recomputes it; Contains goes
 * through that box too. Overlap tests go to ShapeOverlapping, while position, intersection,
 * normals and modifiers throw.
 */
namespace Vek.Core.Geometry;

/// <summary>
/// A closed polygon that wraps the caller's array without copying. Reassign <see cref="Vertices"/> after modifying the array.
/// </summary>
public sealed class Polygon(Vector2[] vertices) : IShape
{
    private Vector2[] _vertices = vertices;
    private Rect _bBox;
    private bool _isBBoxDirty = true;

    public Vector2[] Vertices
    {
        get => _vertices;
        set
        {
            _vertices = value;
            _isBBoxDirty = true;
        }
    }

    public ShapeType ShapeType => ShapeType.Polygon;

    public Vector2 Position
    {
        get => throw new NotImplementedException();
        set => throw new NotImplementedException();
    }

    public Vector2 Direction
    {
        get => Vector2.Up;
        set => throw new NotImplementedException();
    }

    public Rect BoundingBox
    {
        get
        {
            // Rect.Around reads the first point, so an empty array must not reach it.
            if (_isBBoxDirty && _vertices.Length > 0)
                _bBox = Rect.Around(_vertices);

            _isBBoxDirty = false;
            return _bBox;
        }
    }

    public bool GetIntersection(Vector2 from, Vector2 to, out Vector2 intersection) => throw new NotImplementedException();

    public bool GetNormal(Vector2 atPoint, out Vector2 normal) => throw new NotImplementedException();

    public bool Overlaps(IShape shape) => ShapeOverlapping.Overlaps(this, shape);

    /// <summary>
    /// The box rejects distant points before the loop over all edges.
    /// </summary>
    public bool Contains(Vector2 point) => BoundingBox.Contains(point) && Geometry2d.IsPointInsidePolygon(point, _vertices);

    public void ApplyModifier(ShapeModifier? modifier) => throw new NotImplementedException();

    public void ResetModifier() => throw new NotImplementedException();

    /// <summary>
    /// Both polygons share one array, so an element changed through one shows in the other.
    /// </summary>
    public IShape Copy() => new Polygon(_vertices);
}
