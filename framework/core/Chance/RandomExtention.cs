using Vek.Core.Geometry;

namespace Vek.Core.Chance;

public static class RandomExtention
{
    public static void Shuffle<T>(this IList<T> list)
    {
        for (var n = list.Count; n > 1; n--)
        {
            var k = Random.Instance.Range(0, n);
            (list[k], list[n - 1]) = (list[n - 1], list[k]);
        }
    }

    /// <summary>Returns a random point in a ring around the origin. The radius is uniform, so points are denser near the center.</summary>
    public static Vector2 PointFromCircle(this Random random, float startRadius, float endRadius)
    {
        var radius = random.Range(startRadius, endRadius);
        return (Vector2.Up * radius).Rotated(random.Range(0f, 360f));
    }

    public static Vector2 PointFromCircle(this Random random, Vector2 center, float startRadius, float endRadius) =>
        center + random.PointFromCircle(startRadius, endRadius);

    /// <summary>
    /// Returns a random point in a ring sector of width <paramref name="dispersionAngle"/> centered on <paramref name="directionAngle"/>,
    /// both in degrees.
    /// </summary>
    public static Vector2 PointFromCirclPie(
        this Random random, Vector2 center, float startRadius, float endRadius, float directionAngle, float dispersionAngle)
    {
        var radius = random.Range(startRadius, endRadius);
        var direction = (Vector2.Up * radius).Rotated(directionAngle);
        return center + direction.Rotated(random.Range(-dispersionAngle * 0.5f, dispersionAngle * 0.5f));
    }
}
