namespace Vek.Core.Geometry;

/// <summary>Crossings and containment on the battle plane. A polygon is a closed ring of corners; segments include their ends.</summary>
public static class Geometry2d
{
    private static readonly Vector2 None = new(float.NaN, float.NaN);

    /// <summary>Where two segments cross, (0, 0) when they do not. Parallel segments never cross, even on one line.</summary>
    public static bool GetLinesIntersection(Vector2 start1, Vector2 end1, Vector2 start2, Vector2 end2, out Vector2 intersection)
    {
        intersection = Vector2.Zero;
        var way1 = end1 - start1;
        var way2 = end2 - start2;
        var between = start1 - start2;
        var denominator = Cross(way1, way2);
        if (MathF.Abs(denominator) <= float.Epsilon)
            return false;

        var along1 = Cross(way2, between) / denominator;
        var along2 = Cross(way1, between) / denominator;
        if (along1 is not (>= 0f and <= 1f) || along2 is not (>= 0f and <= 1f))
            return false;

        intersection = start1 + way1 * along1;
        return true;
    }

    public static bool HasLinesIntersection(Vector2 start1, Vector2 end1, Vector2 start2, Vector2 end2) =>
        GetLinesIntersection(start1, end1, start2, end2, out _);

    /// <summary>Whether the segment crosses an edge; one that lies wholly inside does not.</summary>
    public static bool HasIntersectionWithLine(ReadOnlySpan<Vector2> polygonVerts, Vector2 linePoint1, Vector2 linePoint2)
    {
        for (var i = 0; i < polygonVerts.Length; i++)
        {
            if (HasLinesIntersection(polygonVerts[i], polygonVerts[(i + 1) % polygonVerts.Length], linePoint1, linePoint2))
                return true;
        }

        return false;
    }

    /// <summary>The crossing with the polygon's edges that lies nearest to the segment's start, (0, 0) when there is none.</summary>
    public static bool GetIntersectionWithLine(
        ReadOnlySpan<Vector2> polygonVerts, Vector2 startLine, Vector2 endLine, out Vector2 intersection)
    {
        intersection = Vector2.Zero;
        var nearest = float.PositiveInfinity;
        var isFound = false;
        for (var i = 0; i < polygonVerts.Length; i++)
        {
            if (!GetLinesIntersection(polygonVerts[i], polygonVerts[(i + 1) % polygonVerts.Length], startLine, endLine, out var crossing))
                continue;

            var distance = Vector2.SqrDistance(startLine, crossing);
            if (isFound && distance >= nearest)
                continue;

            isFound = true;
            nearest = distance;
            intersection = crossing;
        }

        return isFound;
    }

    /// <summary>
    /// How often the ray from the start through the finish, and on beyond it, meets the circle. With two crossings the
    /// far one comes first; from inside the circle the first is the way out. What is not there is (NaN, NaN).
    /// </summary>
    public static int GetIntersectionWithLine(
        Vector2 circleCenter,
        float cicleRadius,
        Vector2 lineStart,
        Vector2 lineFinish,
        out Vector2 intersection1,
        out Vector2 intersection2)
    {
        intersection1 = None;
        intersection2 = None;
        var way = lineFinish - lineStart;
        var fromCenter = lineStart - circleCenter;
        var a = way.SqrLength;
        if (a <= 1e-7)
            return 0;

        var b = 2f * Vector2.Dot(fromCenter, way);
        var c = fromCenter.SqrLength - cicleRadius * cicleRadius;
        var discriminant = b * b - 4f * a * c;
        if (discriminant < 0f)
            return 0;

        if (discriminant <= float.Epsilon)
            return IsAhead(-b / (2f * a), out intersection1) ? 1 : 0;

        var root = Math.Sqrt(discriminant);
        var count = 0;
        if (IsAhead((float)((-b + root) / (2.0 * a)), out intersection1))
            count++;
        if (IsAhead((float)((-b - root) / (2.0 * a)), out intersection2))
            count++;

        return count;

        bool IsAhead(float along, out Vector2 point)
        {
            point = along >= 0f ? lineStart + way * along : None;
            return along >= 0f;
        }
    }

    /// <summary>The foot of the perpendicular from the point onto the segment, if it lies within reach.</summary>
    public static bool GetPerpendicularIntersection(
        Vector2 segmentStart, Vector2 segmentEnd, Vector2 fromPoint, float maxDistance, out Vector2 intersection)
    {
        var reach = (segmentEnd - segmentStart).PerpendicularCounterClockwise().Normalized * maxDistance;
        if (GetLinesIntersection(segmentEnd, segmentStart, fromPoint - reach, fromPoint + reach, out intersection))
            return true;

        intersection = fromPoint + reach;
        return false;
    }

    /// <summary>Forgives a thousandth, measured on squared lengths: on a long segment a point must lie closer to the line.</summary>
    public static bool IsPointInsideLineSegement(Vector2 point, Vector2 segmentStart, Vector2 segmentFinish)
    {
        if (point.x < MathF.Min(segmentStart.x, segmentFinish.x) || point.x > MathF.Max(segmentStart.x, segmentFinish.x) ||
            point.y < MathF.Min(segmentStart.y, segmentFinish.y) || point.y > MathF.Max(segmentStart.y, segmentFinish.y))
            return false;

        var detour = Vector2.Distance(segmentFinish, point) + Vector2.Distance(segmentStart, point);
        return MathF.Abs(Vector2.SqrDistance(segmentStart, segmentFinish) - detour * detour) < 0.001f;
    }

    public static bool IsPointInsideCircle(Vector2 point, Vector2 centerPos, float radius) =>
        Vector2.SqrDistance(point, centerPos) <= radius * radius;

    /// <summary>Inside when a line to the left crosses an odd number of edges.</summary>
    public static bool IsPointInsidePolygon(Vector2 point, ReadOnlySpan<Vector2> polygon)
    {
        var isInside = false;
        for (int i = 0, j = polygon.Length - 1; i < polygon.Length; j = i++)
        {
            var a = polygon[i];
            var b = polygon[j];
            if (point.y < b.y != point.y < a.y && point.x - a.x < (b.x - a.x) * (point.y - a.y) / (b.y - a.y))
                isInside = !isInside;
        }

        return isInside;
    }

    /// <summary>The same for polygons with nearly level or nearly upright edges. Needs at least one corner.</summary>
    public static bool IsPointInsidePolygon02(Vector2 point, ReadOnlySpan<Vector2> polygon)
    {
        const float Tolerance = 0.0001f;
        var isInside = false;
        var a = polygon[0];
        for (var i = 1; i <= polygon.Length; i++)
        {
            var b = polygon[i % polygon.Length];
            var isBeside = point.y > MathF.Min(a.y, b.y) && point.y <= MathF.Max(a.y, b.y) && point.x <= MathF.Max(a.x, b.x);
            if (isBeside && MathF.Abs(a.y - b.y) > Tolerance)
            {
                var crossing = a.x + (point.y - a.y) * (b.x - a.x) / (b.y - a.y);
                if (MathF.Abs(a.x - b.x) < Tolerance || point.x <= crossing)
                    isInside = !isInside;
            }

            a = b;
        }

        return isInside;
    }

    private static float Cross(Vector2 a, Vector2 b) => a.x * b.y - a.y * b.x;
}
