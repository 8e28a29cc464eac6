/*
 * Bounds a transformed rectangle by its outermost corners and intersects such bounds by plain
 * comparison, so disjoint inputs yield crossed edges that count as empty.
 */
using Vek.Core.Geometry;
using Vek.Engine.UI.Rendering;

namespace Vek.Engine.UI;

/// <summary>An axis-aligned rectangle in pixels, stored as its edges.</summary>
internal readonly record struct Edges(float Left, float Bottom, float Right, float Top)
{
    public bool IsEmpty => Left >= Right || Bottom >= Top;

    /// <summary>
    /// Spans 0 to 10 and 20 to 30 give Left 20 and Right 10, so test IsEmpty before using the
    /// result's size.
    /// </summary>
    public Edges Within(Edges other) => new(
        Math.Max(Left, other.Left),
        Math.Max(Bottom, other.Bottom),
        Math.Min(Right, other.Right),
        Math.Min(Top, other.Top));

    /// <summary>Returns the axis-aligned bounds of a transformed rectangle.</summary>
    public static Edges Round(in CanvasMatrix matrix, Rect area)
    {
        // Under rotation or skew any corner can be outermost, so two opposite ones wouldn't
        // suffice.
        var (a, b) = (matrix.Apply(area.min), matrix.Apply(area.max));
        var (c, d) = (matrix.Apply(new Vector2(area.minX, area.maxY)), matrix.Apply(new Vector2(area.maxX, area.minY)));
        return new Edges(
            Math.Min(Math.Min(a.x, b.x), Math.Min(c.x, d.x)),
            Math.Min(Math.Min(a.y, b.y), Math.Min(c.y, d.y)),
            Math.Max(Math.Max(a.x, b.x), Math.Max(c.x, d.x)),
            Math.Max(Math.Max(a.y, b.y), Math.Max(c.y, d.y)));
    }
}
