using Newtonsoft.Json;
using Vek.Core.Json;

namespace Vek.Core.Geometry;

/// <summary>An axis-aligned rectangle; (x, y) is its lower left corner.</summary>
[JsonConverter(typeof(VectorJsonConverter))]
public struct Rect : IEquatable<Rect>
{
    public float x;
    public float y;
    public float width;
    public float height;

    public Rect(float x, float y, float width, float height)
    {
        this.x = x;
        this.y = y;
        this.width = width;
        this.height = height;
    }

    public Rect(Vector2 position, Vector2 size)
        : this(position.x, position.y, size.x, size.y)
    {
    }

    public Vector2 position
    {
        readonly get => new(x, y);
        set => (x, y) = (value.x, value.y);
    }

    public Vector2 size
    {
        readonly get => new(width, height);
        set => (width, height) = (value.x, value.y);
    }

    /// <summary>Setting the centre keeps the size.</summary>
    public Vector2 center
    {
        readonly get => new(x + width * 0.5f, y + height * 0.5f);
        set => (x, y) = (value.x - width * 0.5f, value.y - height * 0.5f);
    }

    public readonly float minX => x;

    public readonly float minY => y;

    public readonly float maxX => x + width;

    public readonly float maxY => y + height;

    public readonly Vector2 min => new(minX, minY);

    public readonly Vector2 max => new(maxX, maxY);

    public static bool operator ==(Rect a, Rect b) => a.Equals(b);

    public static bool operator !=(Rect a, Rect b) => !a.Equals(b);

    /// <summary>Returns the bounding box of the points. Requires at least one point.</summary>
    public static Rect Around(params ReadOnlySpan<Vector2> points)
    {
        var min = points[0];
        var max = points[0];
        foreach (var point in points[1..])
        {
            min = new Vector2(MathF.Min(min.x, point.x), MathF.Min(min.y, point.y));
            max = new Vector2(MathF.Max(max.x, point.x), MathF.Max(max.y, point.y));
        }

        return new Rect(min, max - min);
    }

    /// <summary>Checks whether a point is inside the rectangle or on its edge.</summary>
    public readonly bool Contains(Vector2 point) => x <= point.x && point.x <= x + width && y <= point.y && point.y <= y + height;

    /// <summary>Checks for overlap. Sharing only an edge or a corner doesn't count.</summary>
    public readonly bool Overlaps(Rect other) =>
        x < other.x + other.width && other.x < x + width && y < other.y + other.height && other.y < y + height;

    public readonly bool Equals(Rect other) =>
        x.Equals(other.x) && y.Equals(other.y) && width.Equals(other.width) && height.Equals(other.height);

    public override readonly bool Equals(object? obj) => obj is Rect other && Equals(other);

    public override readonly int GetHashCode() => HashCode.Combine(x, y, width, height);
}
