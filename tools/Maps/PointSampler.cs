using Vek.Core.Geometry;
using Vek.Simulation.Navigation;

namespace Grimtread.Tools.Maps;

/// <summary>Samples a map on a grid for the points where bots hide and patrol.</summary>
public static class PointSampler
{
    public const float HideStep = 2;
    public const float HideScale = 0.8f;
    public const float PatrolStep = 4;
    public const float PatrolMargin = 0.5f;

    /// <summary>The passable grid points inside the outlines, which are shrunk first so that a vehicle doesn't stick out.</summary>
    public static List<Vector2> HidePoints(
        IEnumerable<Vector2[]> outlines, MapPassability passability, float step = HideStep, float scale = HideScale) =>
    [
        .. outlines.Select(outline => ScaleShape(outline, scale))
            .SelectMany(shape => Grid(shape.BoundingBox, step).Where(shape.Contains))
            .Where(passability.IsPassable),
    ];

    /// <summary>The grid points around which a square with the side <paramref name="margin"/> is passable.</summary>
    public static List<Vector2> PatrolPoints(Rect area, MapPassability passability, float step = PatrolStep, float margin = PatrolMargin)
    {
        float[] offsets = [-margin / 2, 0, margin / 2];
        return [.. Grid(area, step).Where(point => offsets.All(x => offsets.All(y => passability.IsPassable(point + new Vector2(x, y)))))];
    }

    /// <summary>The polygon with every vertex moved toward the centre of its bounding box.</summary>
    public static Polygon ScaleShape(Vector2[] outline, float scale)
    {
        var center = Rect.Around(outline).center;
        return new Polygon([.. outline.Select(corner => center + (corner - center) * scale)]);
    }

    /// <summary>Points at whole multiples of the step, from the last one before the rectangle on.</summary>
    private static IEnumerable<Vector2> Grid(Rect rect, float step)
    {
        for (var x = MathF.Floor(rect.minX / step) * step; x < rect.maxX; x += step)
        {
            for (var y = MathF.Floor(rect.minY / step) * step; y < rect.maxY; y += step)
                yield return new Vector2(x, y);
        }
    }
}
