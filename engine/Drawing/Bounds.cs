using Vek.Core.Geometry;

namespace Vek.Engine.Drawing;

/// <summary>An axis-aligned bounding box. Points on its faces count as inside.</summary>
public readonly record struct Bounds(Vector3 Center, Vector3 Extents)
{
    public Vector3 Min => Center - Extents;

    public Vector3 Max => Center + Extents;

    public static Bounds Between(Vector3 min, Vector3 max) => new((min + max) * 0.5f, (max - min) * 0.5f);

    public bool Contains(Vector3 point) =>
        MathF.Abs(point.x - Center.x) <= Extents.x
        && MathF.Abs(point.y - Center.y) <= Extents.y
        && MathF.Abs(point.z - Center.z) <= Extents.z;

    public bool Intersects(Bounds other) =>
        MathF.Abs(other.Center.x - Center.x) <= Extents.x + other.Extents.x
        && MathF.Abs(other.Center.y - Center.y) <= Extents.y + other.Extents.y
        && MathF.Abs(other.Center.z - Center.z) <= Extents.z + other.Extents.z;

    /// <summary>Returns the smallest box that contains both boxes.</summary>
    public Bounds Including(Bounds other)
    {
        var (min, max, otherMin, otherMax) = (Min, Max, other.Min, other.Max);
        return Between(
            new Vector3(MathF.Min(min.x, otherMin.x), MathF.Min(min.y, otherMin.y), MathF.Min(min.z, otherMin.z)),
            new Vector3(MathF.Max(max.x, otherMax.x), MathF.Max(max.y, otherMax.y), MathF.Max(max.z, otherMax.z)));
    }
}
