using System.Numerics;

namespace Vek.Engine.Drawing;

/// <summary>A camera's view frustum, for culling.</summary>
internal readonly struct Frustum
{
    private readonly Vector4 _left;
    private readonly Vector4 _right;
    private readonly Vector4 _bottom;
    private readonly Vector4 _top;
    private readonly Vector4 _near;
    private readonly Vector4 _far;
    private readonly Vector4 _depth;

    public Frustum(in Matrix4x4 viewProjection)
    {
        var m = viewProjection;
        var x = new Vector4(m.M11, m.M21, m.M31, m.M41);
        var y = new Vector4(m.M12, m.M22, m.M32, m.M42);
        var z = new Vector4(m.M13, m.M23, m.M33, m.M43);
        var w = new Vector4(m.M14, m.M24, m.M34, m.M44);
        (_left, _right) = (w + x, w - x);
        (_bottom, _top) = (w + y, w - y);
        (_near, _far) = (w + z, w - z);
        _depth = z;
    }

    public bool IsInView(in Bounds bounds) =>
        IsInside(_left, bounds) && IsInside(_right, bounds) && IsInside(_bottom, bounds) && IsInside(_top, bounds)
        && IsInside(_near, bounds) && IsInside(_far, bounds);

    /// <summary>Returns a sort depth that grows with the distance from the camera plane.</summary>
    public float DepthOf(Vek.Core.Geometry.Vector3 point) => _depth.X * point.x + _depth.Y * point.y + _depth.Z * point.z + _depth.W;

    private static bool IsInside(Vector4 plane, in Bounds bounds)
    {
        var (center, half) = (bounds.Center, bounds.Extents);
        var reach = MathF.Abs(plane.X) * half.x + MathF.Abs(plane.Y) * half.y + MathF.Abs(plane.Z) * half.z;
        return plane.X * center.x + plane.Y * center.y + plane.Z * center.z + plane.W + reach >= 0f;
    }
}
