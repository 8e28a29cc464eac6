using System.Globalization;
using Newtonsoft.Json;
using Vek.Core.Json;

namespace Vek.Core.Geometry;

/// <summary>A 2D point or direction, on the battle plane or in screen pixels. Angles are in degrees, counter-clockwise.</summary>
[JsonType("vector_2")]
[JsonConverter(typeof(VectorJsonConverter))]
public struct Vector2 : IEquatable<Vector2>
{
    public const float Deg2Rad = 0.01745329f;
    public const float Rad2Deg = 57.29578f;

    // Two points are equal when their squared distance (a float, compared as a double) is below this value.
    private const double SameSqrDistance = 9.99999944e-11;

    public static readonly Vector2 Zero = new(0, 0);
    public static readonly Vector2 One = new(1, 1);
    public static readonly Vector2 Up = new(0, 1);
    public static readonly Vector2 Down = new(0, -1);
    public static readonly Vector2 Left = new(-1, 0);
    public static readonly Vector2 Right = new(1, 0);

    public float x;
    public float y;

    public Vector2(float x, float y)
    {
        this.x = x;
        this.y = y;
    }

    public readonly float SqrLength => x * x + y * y;

    public readonly float Length => MathF.Sqrt(SqrLength);

    /// <summary>True only if both components are exactly zero.</summary>
    public readonly bool IsZero => MathF.Abs(x) < float.Epsilon && MathF.Abs(y) < float.Epsilon;

    /// <summary>This vector scaled to length 1. A zero vector stays zero.</summary>
    public readonly Vector2 Normalized
    {
        get
        {
            var copy = this;
            copy.Normalize();
            return copy;
        }
    }

    public static Vector2 operator +(Vector2 a, Vector2 b) => new(a.x + b.x, a.y + b.y);

    public static Vector2 operator -(Vector2 a, Vector2 b) => new(a.x - b.x, a.y - b.y);

    public static Vector2 operator -(Vector2 a) => new(-a.x, -a.y);

    public static Vector2 operator *(Vector2 a, float s) => new(a.x * s, a.y * s);

    public static Vector2 operator *(float s, Vector2 a) => new(a.x * s, a.y * s);

    public static Vector2 operator *(Vector2 a, Vector2 b) => new(a.x * b.x, a.y * b.y);

    public static Vector2 operator /(Vector2 a, float s) => new(a.x / s, a.y / s);

    public static Vector2 operator /(Vector2 a, Vector2 b) => new(a.x / b.x, a.y / b.y);

    /// <summary>Approximate equality: the distance is below 1e-5. Use <see cref="IsEqual"/> for an exact comparison.</summary>
    public static bool operator ==(Vector2 a, Vector2 b) => SqrDistance(a, b) < SameSqrDistance;

    public static bool operator !=(Vector2 a, Vector2 b) => !(a == b);

    public static float Dot(Vector2 a, Vector2 b) => a.x * b.x + a.y * b.y;

    public static float SqrDistance(Vector2 a, Vector2 b) => (a - b).SqrLength;

    public static float Distance(Vector2 a, Vector2 b) => (a - b).Length;

    /// <summary>The vector, shortened to the given length if it is longer. A negative length counts as zero.</summary>
    public static Vector2 ClampLength(Vector2 vector, float maxLength) =>
        vector.Length > maxLength ? vector.Normalized * MathF.Max(maxLength, 0) : vector;

    /// <summary>The vector, lengthened or shortened to lie between the given lengths. A zero vector is lengthened upwards.</summary>
    public static Vector2 ClampLength(Vector2 vector, float minLength, float maxLength) => vector.Length < minLength
        ? (vector.Normalized is { IsZero: false } direction ? direction : Up) * minLength
        : ClampLength(vector, maxLength);

    /// <summary>Interpolates linearly between a and b, with <paramref name="t"/> clamped to 0..1.</summary>
    public static Vector2 Lerp(Vector2 a, Vector2 b, float t) => a + (b - a) * MathOperations.Clamp01(t);

    /// <summary>Interpolates between two unit vectors at constant angular speed.</summary>
    public static Vector2 Slerp(Vector2 start, Vector2 end, float percent)
    {
        var cos = Math.Clamp(Dot(start, end), -1f, 1f);
        var angle = MathF.Acos(cos) * percent;
        var relative = (end - start * cos).Normalized;
        var result = start * MathF.Cos(angle) + relative * MathF.Sin(angle);
        return new Vector2(WithoutNegativeZero(result.x), WithoutNegativeZero(result.y));
    }

    /// <summary>Moves a point toward the target by at most <paramref name="maxDistanceDelta"/>, without overshooting.</summary>
    public static Vector2 MoveTowards(Vector2 current, Vector2 target, float maxDistanceDelta)
    {
        var delta = target - current;
        var length = delta.Length;
        if (maxDistanceDelta >= length || length <= float.Epsilon)
            return target;

        return current + delta / length * maxDistanceDelta;
    }

    /// <summary>Projects <paramref name="target"/> onto a vector. Returns the target unchanged if that vector is zero.</summary>
    public static Vector2 Projection(Vector2 target, Vector2 projectOnVector)
    {
        var length = projectOnVector.Length;
        return length <= float.Epsilon ? target : projectOnVector.Normalized * (Dot(target, projectOnVector) / length);
    }

    /// <summary>The unsigned angle between two directions in radians; 0 when either is zero.</summary>
    public static float AngleRad(Vector2 from, Vector2 to)
    {
        var lengths = Math.Sqrt(from.SqrLength * to.SqrLength);
        return lengths < 1e-15f ? 0f : (float)Math.Acos(Math.Clamp(Dot(from, to) / lengths, -1.0, 1.0));
    }

    public static float Angle(Vector2 from, Vector2 to) => AngleRad(from, to) * Rad2Deg;

    /// <summary>Returns the angle from a to b in degrees, positive counter-clockwise. Returns 90 if either vector is zero.</summary>
    public static float SignedAngle(Vector2 a, Vector2 b)
    {
        a.Normalize();
        b.Normalize();
        var angle = (float)Math.Acos(Math.Clamp(Dot(a, b), -1f, 1f)) * Rad2Deg;
        return a.x * b.y - a.y * b.x < 0f ? -angle : angle;
    }

    public readonly bool IsEqual(Vector2 other) => MathF.Abs(x - other.x) < float.Epsilon && MathF.Abs(y - other.y) < float.Epsilon;

    public void Normalize()
    {
        var length = Length; // 0 also for a vector too short to be squared
        this = length == 0f ? Zero : this / length;
    }

    public readonly Vector2 PerpendicularCounterClockwise() => new(-y, x);

    public readonly Vector2 PerpendicularClockwise() => new(y, -x);

    /// <summary>Rotates this vector counter-clockwise, in place.</summary>
    public void Rotate(float degrees)
    {
        var angle = degrees * Deg2Rad;
        var sin = (float)Math.Sin(angle);
        var cos = (float)Math.Cos(angle);
        this = new Vector2(x * cos - y * sin, x * sin + y * cos);
    }

    public readonly Vector2 Rotated(float degrees)
    {
        var copy = this;
        copy.Rotate(degrees);
        return copy;
    }

    public readonly bool Equals(Vector2 other) => x.Equals(other.x) && y.Equals(other.y);

    public override readonly bool Equals(object? obj) => obj is Vector2 other && Equals(other);

    public override readonly int GetHashCode() => HashCode.Combine(x, y);

    public override readonly string ToString() => string.Format(CultureInfo.InvariantCulture, "({0:0.###}; {1:0.###})", x, y);

    private static float WithoutNegativeZero(float value) => MathF.Abs(value) < float.Epsilon ? 0f : value;
}
