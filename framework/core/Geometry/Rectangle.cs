/*
 * Implements a rectangle with any orientation from a centre, a size and a unit direction,
 * optionally shifted and scaled by a modifier. The setters and ApplyModifier only mark the derived
 * values dirty; Refresh rebuilds corners and bounding box together on the next read. Intersection,
 * containment and normals work on those corners, and overlap goes to ShapeOverlapping.
 */
using System.Runtime.CompilerServices;

namespace Vek.Core.Geometry;

/// <summary>An oriented rectangle. The size's x is its width, and y is its length along <see cref="Direction"/>.</summary>
public sealed class Rectangle : IShape
{
    /// <summary>
    /// Centre and size are kept without the modifier, so removing it restores them exactly.
    /// </summary>
    private Vector2 _centerPosition;
    private Vector2 _size;
    private Vector2 _upDir;
    private ShapeModifier? _shapeModifier;

    // Derived values, computed lazily.
    private bool _isDirty = true;
    private FourCorners _corners;
    private Rect _bBox;
    private Vector2[]? _polygon;

    public Rectangle(Vector2 centerPosition, Vector2 size, Vector2 upDir)
    {
        _centerPosition = centerPosition;
        _size = size;
        _upDir = upDir.Normalized;
    }

    public ShapeType ShapeType => ShapeType.Rectangle;

    public Vector2 Position
    {
        get => _shapeModifier == null ? _centerPosition : _centerPosition + _shapeModifier.Translation;
        set
        {
            // Takes the translation out so that Position reads back as set: with translation (1,
            // 0), setting (5, 0) stores (4, 0).
            _centerPosition = _shapeModifier == null ? value : value - _shapeModifier.Translation;
            _isDirty = true;
        }
    }

    public Vector2 Size
    {
        get => _shapeModifier == null ? _size : _size * _shapeModifier.Scale;
        set
        {
            _size = _shapeModifier == null ? value : value / _shapeModifier.Scale;
            _isDirty = true;
        }
    }

    public Vector2 Direction
    {
        get => _upDir;
        set
        {
            var direction = value.Normalized;
            if (direction.IsZero)
                throw new ArgumentOutOfRangeException(null, "Direction cannot have zero lenght");

            _upDir = direction;
            _isDirty = true;
        }
    }

    public Rect BoundingBox
    {
        get
        {
            Refresh();
            return _bBox;
        }
    }

    /// <summary>
    /// The corners, counter-clockwise: back left, back right, front right, front left. A returned array is not updated when the rectangle
    /// moves.
    /// </summary>
    public Vector2[] Polygon => _polygon is null || _isDirty ? _polygon = Corners.ToArray() : _polygon;

    /// <summary>Allocation-free view of the corners in <see cref="Polygon"/>, for immediate use.</summary>
    internal ReadOnlySpan<Vector2> Corners
    {
        get
        {
            Refresh();
            // The span points into the field, so the next refresh changes what an earlier caller
            // sees.
            return _corners;
        }
    }

    public bool GetIntersection(Vector2 from, Vector2 to, out Vector2 intersection)
    {
        // Assigned first because a failed box test skips the call that would set it.
        intersection = Vector2.Zero;
        return Rect.Around(from, to).Overlaps(BoundingBox) && Geometry2d.GetIntersectionWithLine(Corners, from, to, out intersection);
    }

    public bool GetNormal(Vector2 atPoint, out Vector2 normal)
    {
        var corners = Corners;
        for (var i = 0; i < corners.Length; i++)
        {
            var start = corners[i];
            var end = corners[(i + 1) % corners.Length];
            if (!Geometry2d.IsPointInsideLineSegement(atPoint, start, end))
                continue;

            // The corners run counter-clockwise, so the inside is left of each edge and the
            // clockwise perpendicular points out. A bottom edge running along (2, 0) gives (0,
            // -1). At a corner, the first matching edge in the loop decides.
            normal = (end - start).PerpendicularClockwise().Normalized;
            return true;
        }

        normal = Vector2.Zero;
        return false;
    }

    public bool Overlaps(IShape shape) => ShapeOverlapping.Overlaps(this, shape);

    public bool Contains(Vector2 point) => BoundingBox.Contains(point) && Geometry2d.IsPointInsidePolygon(point, Corners);

    public void ApplyModifier(ShapeModifier? modifier)
    {
        // The caller may have changed the modifier's fields, so applying the same instance again
        // still marks the cache dirty. After such a change ApplyModifier must be called again, or
        // the corners stay as they were. Only null over null keeps the cache.
        _isDirty |= modifier != null || _shapeModifier != null;
        _shapeModifier = modifier;
    }

    public void ResetModifier() => ApplyModifier(null);

    /// <summary>Copies the rectangle without its modifier.</summary>
    public IShape Copy() => new Rectangle(_centerPosition, _size, _upDir);

    private void Refresh()
    {
        if (!_isDirty)
            return;

        // Position and Size include the modifier, unlike the fields behind them.
        var center = Position;
        var toFront = _upDir * (Size.y * 0.5f);
        var toLeft = _upDir.PerpendicularCounterClockwise() * (Size.x * 0.5f);
        _corners[0] = center - toFront + toLeft;
        _corners[1] = center - toFront - toLeft;
        _corners[2] = center + toFront - toLeft;
        _corners[3] = center + toFront + toLeft;
        _bBox = Rect.Around(_corners);
        // Dropped rather than overwritten, so arrays already handed out keep their values.
        _polygon = null;
        _isDirty = false;
    }

    /// <summary>
    /// Stores the four corners inside the rectangle object itself, without a separate array.
    /// </summary>
    [InlineArray(4)]
    private struct FourCorners
    {
        private Vector2 _first;
    }
}
