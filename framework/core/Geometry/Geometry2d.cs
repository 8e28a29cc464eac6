namespace Vek.Core.Geometry;

/// <summary>2D intersection and containment tests. Polygons are closed vertex loops; segments include their endpoints.</summary>
public static class Geometry2d
{
    private static readonly Vector2 NoIntersection = new(float.NaN, float.NaN);

    /// <summary>Finds the intersection of two segments, or (0, 0) on a miss. Parallel and collinear segments never intersect.</summary>
    public static bool GetLinesIntersection(Vector2 start1, Vector2 end1, Vector2 start2, Vector2 end2, out Vector2 intersection)
    {
        intersection = Vector2.Zero;
        var delta1 = end1 - start1;
        var delta2 = end2 - start2;
        var between = start1 - start2;
        var denominator = Cross(delta1, delta2);
        if (MathF.Abs(denominator) <= float.Epsilon)
            return false;

        var along1 = Cross(delta2, between) / denominator;
        var along2 = Cross(delta1, between) / denominator;
        if (along1 is not (>= 0f and <= 1f) || along2 is not (>= 0f and <= 1f))
            return false;

        intersection = start1 + delta1 * along1;
        return true;
    }

    public static bool HasLinesIntersection(Vector2 start1, Vector2 end1, Vector2 start2, Vector2 end2) =>
        GetLinesIntersection(start1, end1, start2, end2, out _);

    /// <summary>Checks whether a segment crosses an edge of the polygon. A segment fully inside doesn't count.</summary>
    public static bool HasIntersectionWithLine(ReadOnlySpan<Vector2> polygonVerts, Vector2 linePoint1, Vector2 linePoint2)
    {
        for (var i = 0; i < polygonVerts.Length; i++)
        {
            if (HasLinesIntersection(polygonVerts[i], polygonVerts[(i + 1) % polygonVerts.Length], linePoint1, linePoint2))
                return true;
        }

        return false;
    }

    /// <summary>Finds the intersection with the polygon's edges that is nearest to the segment's start, or (0, 0) on a miss.</summary>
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
    /// Intersects a circle with the ray from <paramref name="lineStart"/> through <paramref name="lineFinish"/> and returns the number of
    /// hits. The far hit comes first; from inside the circle, that is the exit point. Missing hits are (NaN, NaN).
    /// </summary>
    public static int GetIntersectionWithLine(
        Vector2 circleCenter,
        float cicleRadius,
        Vector2 lineStart,
        Vector2 lineFinish,
        out Vector2 intersection1,
        out Vector2 intersection2)
    {
        intersection1 = NoIntersection;
        intersection2 = NoIntersection;
        var delta = lineFinish - lineStart;
        var fromCenter = lineStart - circleCenter;
        var a = delta.SqrLength;
        if (a <= 1e-7)
            return 0;

        var b = 2f * Vector2.Dot(fromCenter, delta);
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
            point = along >= 0f ? lineStart + delta * along : NoIntersection;
            return along >= 0f;
        }
    }

    /// <summary>
    /// Projects a point onto a segment. Fails if the projection is off the segment or farther than <paramref name="maxDistance"/>.
    /// </summary>
    public static bool GetPerpendicularIntersection(
        Vector2 segmentStart, Vector2 segmentEnd, Vector2 fromPoint, float maxDistance, out Vector2 intersection)
    {
        var reach = (segmentEnd - segmentStart).PerpendicularCounterClockwise().Normalized * maxDistance;
        if (GetLinesIntersection(segmentEnd, segmentStart, fromPoint - reach, fromPoint + reach, out intersection))
            return true;

        intersection = fromPoint + reach;
        return false;
    }

    /// <summary>
    /// Checks whether a point lies on a segment. The tolerance is 0.001 in squared length, so it is stricter for long segments.
    /// </summary>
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

    /// <summary>Point-in-polygon test by the even-odd rule.</summary>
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

    /// <summary>Point-in-polygon test that tolerates nearly horizontal or vertical edges. Requires at least one vertex.</summary>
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
