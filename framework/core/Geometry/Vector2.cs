using System.Globalization;
using Newtonsoft.Json;
using Vek.Core.Json;

namespace Vek.Core.Geometry;

/// <summary>A point or direction on the battle plane, and a pixel position on the screen. Angles are degrees, counter-clockwise.</summary>
[JsonType("vector_2")]
[JsonConverter(typeof(VectorJsonConverter))]
public struct Vector2 : IEquatable<Vector2>
{
    public const float Deg2Rad = 0.01745329f;
    public const float Rad2Deg = 57.29578f;

    // Compared in double: two points are the same when their squared distance, a float, lies below this.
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

    /// <summary>True only for exact zeros.</summary>
    public readonly bool IsZero => MathF.Abs(x) < float.Epsilon && MathF.Abs(y) < float.Epsilon;

    /// <summary>A copy of length 1; a zero vector stays zero.</summary>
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

    /// <summary>Nearly equal: closer together than a hundred-thousandth. <see cref="IsEqual"/> is exact.</summary>
    public static bool operator ==(Vector2 a, Vector2 b) => SqrDistance(a, b) < SameSqrDistance;

    public static bool operator !=(Vector2 a, Vector2 b) => !(a == b);

    public static float Dot(Vector2 a, Vector2 b) => a.x * b.x + a.y * b.y;

    public static float SqrDistance(Vector2 a, Vector2 b) => (a - b).SqrLength;

    public static float Distance(Vector2 a, Vector2 b) => (a - b).Length;

    /// <summary>The vector, shortened to the given length if it is longer.</summary>
    public static Vector2 ClampLength(Vector2 vector, float maxLength) => vector.Length > maxLength ? vector.Normalized * maxLength : vector;

    /// <summary>The point at <paramref name="t"/> between a (0) and b (1); t is clamped.</summary>
    public static Vector2 Lerp(Vector2 a, Vector2 b, float t) => a + (b - a) * MathOperations.Clamp01(t);

    /// <summary>Turns a unit direction toward another at an even pace.</summary>
    public static Vector2 Slerp(Vector2 start, Vector2 end, float percent)
    {
        var cos = Math.Clamp(Dot(start, end), -1f, 1f);
        var angle = MathF.Acos(cos) * percent;
        var relative = (end - start * cos).Normalized;
        var result = start * MathF.Cos(angle) + relative * MathF.Sin(angle);
        return new Vector2(WithoutNegativeZero(result.x), WithoutNegativeZero(result.y));
    }

    /// <summary>One step of at most the given length toward the target, never past it.</summary>
    public static Vector2 MoveTowards(Vector2 current, Vector2 target, float maxDistanceDelta)
    {
        var way = target - current;
        var length = way.Length;
        if (maxDistanceDelta >= length || length <= float.Epsilon)
            return target;

        return current + way / length * maxDistanceDelta;
    }

    /// <summary>The part of <paramref name="target"/> along another vector; the target itself when that vector is zero.</summary>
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

    /// <summary>The turn from a to b in degrees, positive counter-clockwise. A zero argument gives 90.</summary>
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

    /// <summary>Turns this vector counter-clockwise.</summary>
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
