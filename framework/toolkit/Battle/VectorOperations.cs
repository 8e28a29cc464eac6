using Vek.Core.Geometry;
using Vek.Engine.Objects;

namespace Vek.Toolkit.Battle;

/// <summary>Leads from the battle plane to the scene and back: the plane's (x, y) is the scene's (x, 0, y).</summary>
public static class VectorOperations
{
    public static Vector3 ToVector3(this Vector2 point) => new(point.x, 0, point.y);

    public static Vector2 ToVector2(this Vector3 point) => new(point.x, point.z);

    /// <summary>Moves the object over the plane; it keeps its height.</summary>
    internal static void MoveTo(this Transform transform, Vector2 point) =>
        transform.Position = new Vector3(point.x, transform.Position.y, point.y);

    /// <summary>Turns the object to look along the plane. Without a direction it looks on as before.</summary>
    internal static void LookAlong(this Transform transform, Vector2 direction)
    {
        if (!direction.IsZero)
            transform.Forward = direction.ToVector3();
    }
}
