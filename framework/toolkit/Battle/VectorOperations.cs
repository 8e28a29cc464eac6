using Vek.Core.Geometry;
using Vek.Engine.Objects;

namespace Vek.Toolkit.Battle;

/// <summary>Converts between battle plane and scene coordinates: (x, y) on the plane is (x, 0, y) in the scene.</summary>
public static class VectorOperations
{
    public static Vector3 ToVector3(this Vector2 point) => new(point.x, 0, point.y);

    public static Vector2 ToVector2(this Vector3 point) => new(point.x, point.z);

    /// <summary>Moves an object on the battle plane, keeping its height.</summary>
    internal static void MoveTo(this Transform transform, Vector2 point) =>
        transform.Position = new Vector3(point.x, transform.Position.y, point.y);

    /// <summary>Rotates an object to face a direction on the battle plane. A zero direction is ignored.</summary>
    internal static void LookAlong(this Transform transform, Vector2 direction)
    {
        if (!direction.IsZero)
            transform.Forward = direction.ToVector3();
    }
}
