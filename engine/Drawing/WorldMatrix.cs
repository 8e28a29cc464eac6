using System.Numerics;
using System.Runtime.InteropServices;
using Vek.Engine.Objects;
using Quaternion = Vek.Core.Geometry.Quaternion;
using Vector3 = Vek.Core.Geometry.Vector3;

namespace Vek.Engine.Drawing;

/// <summary>A 3x4 matrix that transforms mesh space to world space.</summary>
[StructLayout(LayoutKind.Sequential)]
internal readonly record struct WorldMatrix(Vector4 X, Vector4 Y, Vector4 Z)
{
    public const int Size = 48;

    public static readonly WorldMatrix Identity = new(Vector4.UnitX, Vector4.UnitY, Vector4.UnitZ);

    public Vector3 Position => new(X.W, Y.W, Z.W);

    /// <summary>Whether the determinant is negative, which flips the winding of triangles.</summary>
    public bool IsMirrored
    {
        get
        {
            var (x, y, z) = (new Vector3(X.X, X.Y, X.Z), new Vector3(Y.X, Y.Y, Y.Z), new Vector3(Z.X, Z.Y, Z.Z));
            return Vector3.Dot(Vector3.Cross(x, y), z) < 0f;
        }
    }

    public static WorldMatrix Of(Transform transform) => Of(transform.Position, transform.Rotation, transform.Scale);

    public static WorldMatrix Of(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        var (x, y, z) = (rotation * Vector3.Right * scale.x, rotation * Vector3.Up * scale.y, rotation * Vector3.Forward * scale.z);
        return new WorldMatrix(
            new Vector4(x.x, y.x, z.x, position.x),
            new Vector4(x.y, y.y, z.y, position.y),
            new Vector4(x.z, y.z, z.z, position.z));
    }

    public Vector3 Apply(Vector3 point) => new(
        X.X * point.x + X.Y * point.y + X.Z * point.z + X.W,
        Y.X * point.x + Y.Y * point.y + Y.Z * point.z + Y.W,
        Z.X * point.x + Z.Y * point.y + Z.Z * point.z + Z.W);

    /// <summary>Returns the matrix that applies <paramref name="inner"/> first, then this one.</summary>
    public WorldMatrix Then(in WorldMatrix inner) => new(Row(X, inner), Row(Y, inner), Row(Z, inner));

    /// <summary>Returns the axis-aligned bounds of a transformed box.</summary>
    public Bounds Apply(Bounds bounds)
    {
        var half = bounds.Extents;
        return new Bounds(Apply(bounds.Center), new Vector3(Reach(X, half), Reach(Y, half), Reach(Z, half)));
    }

    private static Vector4 Row(Vector4 row, in WorldMatrix inner) =>
        inner.X * row.X + inner.Y * row.Y + inner.Z * row.Z + Vector4.UnitW * row.W;

    private static float Reach(Vector4 row, Vector3 half) =>
        MathF.Abs(row.X) * half.x + MathF.Abs(row.Y) * half.y + MathF.Abs(row.Z) * half.z;
}
