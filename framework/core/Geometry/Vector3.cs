/*
 * Holds three mutable float components and offers vector arithmetic on them. Operators and methods
 * return new values and leave their operands unchanged; only a direct write to a field alters a
 * vector. Length, Distance and Normalized all build on SqrLength. Equality is exact, unlike the ==
 * of Vector2, which accepts a small distance, and both operators defer to the typed Equals.
 */
using System.Globalization;
using Newtonsoft.Json;
using Vek.Core.Json;

namespace Vek.Core.Geometry;

/// <summary>A 3D point or direction in left-handed coordinates: x right, y up, z forward.</summary>
[JsonConverter(typeof(VectorJsonConverter))]
public struct Vector3 : IEquatable<Vector3>
{
    public static readonly Vector3 Zero = new(0, 0, 0);
    public static readonly Vector3 One = new(1, 1, 1);
    public static readonly Vector3 Up = new(0, 1, 0);
    public static readonly Vector3 Right = new(1, 0, 0);
    public static readonly Vector3 Forward = new(0, 0, 1);

    // Shorter vectors normalize to zero.
    private const float MinNormalizableLength = 0.00001f;

    public float x;
    public float y;
    public float z;

    public Vector3(float x, float y, float z)
    {
        this.x = x;
        this.y = y;
        this.z = z;
    }

    /// <summary>
    /// Cheaper than Length because it needs no root. Components beyond about 1.8e19 overflow to
    /// infinity when squared.
    /// </summary>
    public readonly float SqrLength => x * x + y * y + z * z;

    public readonly float Length => MathF.Sqrt(SqrLength);

    /// <summary>This vector scaled to length 1, or zero if it is nearly zero.</summary>
    public readonly Vector3 Normalized
    {
        get
        {
            var length = Length;
            // The threshold also prevents a division by zero. For example, (0, 3, 4) has length 5
            // and gives (0, 0.6, 0.8), while (0.000001, 0, 0) gives zero, so callers that need a
            // direction must handle that result.
            return length < MinNormalizableLength ? Zero : this / length;
        }
    }

    public static Vector3 operator +(Vector3 a, Vector3 b) => new(a.x + b.x, a.y + b.y, a.z + b.z);

    public static Vector3 operator -(Vector3 a, Vector3 b) => new(a.x - b.x, a.y - b.y, a.z - b.z);

    public static Vector3 operator -(Vector3 a) => new(-a.x, -a.y, -a.z);

    public static Vector3 operator *(Vector3 a, float s) => new(a.x * s, a.y * s, a.z * s);

    public static Vector3 operator *(float s, Vector3 a) => a * s;

    /// <summary>
    /// Scales component by component, unlike Dot and Cross: (1, 2, 3) times (4, 5, 6) is (4, 10,
    /// 18).
    /// </summary>
    public static Vector3 operator *(Vector3 a, Vector3 b) => new(a.x * b.x, a.y * b.y, a.z * b.z);

    public static Vector3 operator /(Vector3 a, float s) => new(a.x / s, a.y / s, a.z / s);

    public static bool operator ==(Vector3 a, Vector3 b) => a.Equals(b);

    public static bool operator !=(Vector3 a, Vector3 b) => !a.Equals(b);

    public static float Dot(Vector3 a, Vector3 b) => a.x * b.x + a.y * b.y + a.z * b.z;

    /// <summary>Cross product. Right × Up = Forward (left-hand rule).</summary>
    public static Vector3 Cross(Vector3 a, Vector3 b) => new(a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x);

    public static float Distance(Vector3 a, Vector3 b) => (a - b).Length;

    /// <summary>Interpolates linearly between a and b, with <paramref name="t"/> clamped to 0..1.</summary>
    public static Vector3 Lerp(Vector3 a, Vector3 b, float t) => a + (b - a) * MathOperations.Clamp01(t);

    /// <summary>
    /// Uses float.Equals, so NaN equals NaN here, and therefore also under the == operator of this
    /// type.
    /// </summary>
    public readonly bool Equals(Vector3 other) => x.Equals(other.x) && y.Equals(other.y) && z.Equals(other.z);

    public override readonly bool Equals(object? obj) => obj is Vector3 other && Equals(other);

    public override readonly int GetHashCode() => HashCode.Combine(x, y, z);

    /// <summary>
    /// The invariant culture keeps the decimal point on every machine: (1.23456, 0, 2) prints as
    /// (1.235; 0; 2).
    /// </summary>
    public override readonly string ToString() => string.Format(CultureInfo.InvariantCulture, "({0:0.###}; {1:0.###}; {2:0.###})", x, y, z);
}
