using Vek.Core.Geometry;

namespace Grimtread.Client.Vehicles;

/// <summary>Direction and rotation helpers for the battle plane.</summary>
internal static class PlaneMath
{
    /// <summary>Returns the scene rotation that looks along the plane direction.</summary>
    public static Quaternion ToRotation(this Vector2 direction) =>
        Quaternion.Euler(0f, MathF.Atan2(direction.x, direction.y) * Vector2.Rad2Deg, 0f);

    /// <summary>Expresses the vector in the frame whose y axis is the unit vector <paramref name="forward"/>.</summary>
    public static Vector2 RelativeTo(this Vector2 vector, Vector2 forward) =>
        new(Vector2.Dot(vector, forward.PerpendicularClockwise()), Vector2.Dot(vector, forward));

    /// <summary>Rotates the vector onto the nearer limit when it is more than <paramref name="maxAngle"/> degrees off the axis.</summary>
    public static Vector2 LimitAngle(this Vector2 vector, Vector2 axis, float maxAngle)
    {
        if (maxAngle >= 180f)
            return vector;

        var angle = Vector2.SignedAngle(axis, vector);
        return MathF.Abs(angle) > maxAngle ? vector.Rotated(Sign(angle) * maxAngle - angle) : vector;
    }

    /// <summary>Returns 1 or -1; zero counts as positive.</summary>
    public static float Sign(float value) => value >= 0f ? 1f : -1f;
}
