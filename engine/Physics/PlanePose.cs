using Vek.Core.Geometry;
using Plane = nkast.Aether.Physics2D.Common.Vector2;

namespace Vek.Engine.Physics;

/// <summary>
/// A pose on the ground plane in the physics library's convention: x right, y forward, angle counter-clockwise in radians.
/// </summary>
internal readonly record struct PlanePose(Plane Position, float Angle)
{
    public static PlanePose Of(Vector3 position, Quaternion rotation) => new(ToPlane(position), -rotation.EulerAngles.y * Vector2.Deg2Rad);

    public static Plane ToPlane(Vector3 point) => new(point.x, point.z);

    /// <summary>Returns this pose relative to another.</summary>
    public PlanePose From(in PlanePose origin)
    {
        var (sin, cos) = MathF.SinCos(-origin.Angle);
        var delta = Position - origin.Position;
        return new PlanePose(new Plane(delta.X * cos - delta.Y * sin, delta.X * sin + delta.Y * cos), Angle - origin.Angle);
    }

    public bool IsNear(in PlanePose other) =>
        (Position - other.Position).LengthSquared() < 1e-6f && MathF.Abs(MathF.IEEERemainder(Angle - other.Angle, MathF.Tau)) < 1e-3f;
}
