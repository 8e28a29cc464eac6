/*
 * Represents rotations and converts them to and from Euler degrees, axis and angle, and look
 * directions. AngleAxis builds a single turn, Euler multiplies three of them, and LookRotation
 * works out a pitch and a yaw for Euler. Inverse, EulerAngles and rotating a vector rely on unit
 * length without checking it; Normalized restores it.
 */
using Newtonsoft.Json;
using Vek.Core.Json;

namespace Vek.Core.Geometry;

/// <summary>A 3D rotation. Euler angles are in degrees: x pitches down, y yaws clockwise seen from above, z rolls.</summary>
[JsonConverter(typeof(VectorJsonConverter))]
public struct Quaternion : IEquatable<Quaternion>
{
    /// <summary>
    /// Differs from the default value, which is all zeros and no rotation; Normalized turns that
    /// into Identity.
    /// </summary>
    public static readonly Quaternion Identity = new(0, 0, 0, 1);

    public float x;
    public float y;
    public float z;
    public float w;

    public Quaternion(float x, float y, float z, float w)
    {
        this.x = x;
        this.y = y;
        this.z = z;
        this.w = w;
    }

    /// <summary>
    /// The conjugate, which equals the inverse only at unit length.
    /// </summary>
    public readonly Quaternion Inverse => new(-x, -y, -z, w);

    public readonly Quaternion Normalized
    {
        get
        {
            var length = MathF.Sqrt(x * x + y * y + z * z + w * w);
            return length < float.Epsilon ? Identity : new Quaternion(x / length, y / length, z / length, w / length);
        }
    }

    /// <summary>The rotation as Euler angles, each from 0 to 360 degrees.</summary>
    public readonly Vector3 EulerAngles
    {
        get
        {
            // The sine of the pitch. The formulas here undo the yaw * pitch * roll product built
            // by Euler, so they must change together with its order.
            var sinPitch = 2f * (w * x - y * z);
            // Near a pitch of 90 or -90 degrees the whole remaining turn is reported as yaw, with
            // roll 0. This branch also catches a sine that rounding pushed past 1, for which Asin
            // would return NaN.
            if (MathF.Abs(sinPitch) > 0.99999f) // gimbal lock: yaw and roll share an axis
                return new Vector3(Positive(90f * MathF.Sign(sinPitch)), Positive(2f * MathF.Atan2(y, w) * Vector2.Rad2Deg), 0f);

            return new Vector3(
                Positive(MathF.Asin(sinPitch) * Vector2.Rad2Deg),
                Positive(MathF.Atan2(2f * (x * z + w * y), 1f - 2f * (x * x + y * y)) * Vector2.Rad2Deg),
                Positive(MathF.Atan2(2f * (x * y + w * z), 1f - 2f * (x * x + z * z)) * Vector2.Rad2Deg));
        }
    }

    /// <summary>Combines two rotations: b is applied first, then a.</summary>
    public static Quaternion operator *(Quaternion a, Quaternion b) => new(
        a.w * b.x + a.x * b.w + a.y * b.z - a.z * b.y,
        a.w * b.y + a.y * b.w + a.z * b.x - a.x * b.z,
        a.w * b.z + a.z * b.w + a.x * b.y - a.y * b.x,
        a.w * b.w - a.x * b.x - a.y * b.y - a.z * b.z);

    /// <summary>
    /// Rotates the vector with two cross products instead of two quaternion products. A 90 degree
    /// yaw, (0, 0.707, 0, 0.707), on (0, 0, 1) gives turn (1.414, 0, 0); the sum (0, 0, 1) + (1, 0,
    /// 0) + (0, 0, -1) is (1, 0, 0).
    /// </summary>
    public static Vector3 operator *(Quaternion q, Vector3 v)
    {
        var axis = new Vector3(q.x, q.y, q.z);
        var turn = Vector3.Cross(axis, v) * 2f;
        return v + turn * q.w + Vector3.Cross(axis, turn);
    }

    public static bool operator ==(Quaternion a, Quaternion b) => a.Equals(b);

    public static bool operator !=(Quaternion a, Quaternion b) => !a.Equals(b);

    public static Quaternion AngleAxis(float degrees, Vector3 axis)
    {
        // A quaternion holds the sine and cosine of half the angle, so 90 degrees uses those of
        // 45.
        var half = degrees * 0.5f * Vector2.Deg2Rad;
        var part = axis.Normalized * MathF.Sin(half);
        return new Quaternion(part.x, part.y, part.z, MathF.Cos(half));
    }

    /// <summary>Creates a rotation from degrees, applied in the order roll (z), pitch (x), yaw (y).</summary>
    public static Quaternion Euler(float pitch, float yaw, float roll) =>
        AngleAxis(yaw, Vector3.Up) * AngleAxis(pitch, Vector3.Right) * AngleAxis(roll, Vector3.Forward);

    public static Quaternion Euler(Vector3 angles) => Euler(angles.x, angles.y, angles.z);

    /// <summary>Creates a rotation whose forward axis points along the direction, with no roll.</summary>
    public static Quaternion LookRotation(Vector3 direction)
    {
        // Horizontal length of the direction, against which the pitch is measured. Positive pitch
        // turns down, hence the negation below: (0, 1, 1) has flat 1 and gives pitch -45, yaw 0.
        var flat = MathF.Sqrt(direction.x * direction.x + direction.z * direction.z);
        return Euler(
            -MathF.Atan2(direction.y, flat) * Vector2.Rad2Deg,
            MathF.Atan2(direction.x, direction.z) * Vector2.Rad2Deg,
            0f);
    }

    /// <summary>
    /// Normalized linear interpolation along the shortest path; t is clamped. Unlike <see cref="Slerp"/>, the angular speed varies.
    /// </summary>
    public static Quaternion Lerp(Quaternion a, Quaternion b, float t)
    {
        t = MathOperations.Clamp01(t);
        // A quaternion and its negation are the same rotation. A negative dot means b lies on the
        // far side, so its weight is negated to blend along the shorter way.
        var side = Dot(a, b) < 0f ? -t : t;
        var rest = 1f - t;
        var between = new Quaternion(a.x * rest + b.x * side, a.y * rest + b.y * side, a.z * rest + b.z * side, a.w * rest + b.w * side);
        // A blend of two unit quaternions is generally shorter than 1, so it is scaled back.
        return between.Normalized;
    }

    public static Quaternion Slerp(Quaternion a, Quaternion b, float t)
    {
        t = MathOperations.Clamp01(t);
        var dot = Dot(a, b);
        // For nearly equal or opposite quaternions the sine of the angle, a divisor below,
        // approaches zero. Lerp is accurate enough at such small angles.
        if (MathF.Abs(dot) > 0.9995f)
            return Lerp(a, b, t);

        var angle = MathF.Acos(MathF.Abs(dot));
        var fromA = MathF.Sin((1f - t) * angle) / MathF.Sin(angle);
        var fromB = MathF.Sin(t * angle) / MathF.Sin(angle) * MathF.Sign(dot);
        return new Quaternion(a.x * fromA + b.x * fromB, a.y * fromA + b.y * fromB, a.z * fromA + b.z * fromB, a.w * fromA + b.w * fromB);
    }

    public static float Dot(Quaternion a, Quaternion b) => a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w;

    /// <summary>
    /// Compares components exactly, so a rotation and its negated form are unequal, while NaN
    /// equals NaN.
    /// </summary>
    public readonly bool Equals(Quaternion other) => x.Equals(other.x) && y.Equals(other.y) && z.Equals(other.z) && w.Equals(other.w);

    public override readonly bool Equals(object? obj) => obj is Quaternion other && Equals(other);

    public override readonly int GetHashCode() => HashCode.Combine(x, y, z, w);

    /// <summary>
    /// Shifts the negative half of the range up by a full turn: -90 becomes 270.
    /// </summary>
    private static float Positive(float degrees) => degrees < 0f ? degrees + 360f : degrees;
}
