using Vek.Core.Geometry;

namespace Vek.Engine.Meshes;

/// <summary>A closed 2D polygon, clockwise when seen from above (x right, y away). Most solids are lofted between two outlines.</summary>
public sealed class Outline
{
    private readonly Vector2[] _corners;

    public Outline(params Vector2[] corners)
    {
        if (corners.Length < 3)
            throw new ArgumentException($"an outline needs three corners or more, not {corners.Length}");

        _corners = [.. corners];
        if (Area(corners) > 0f)
            Array.Reverse(_corners);
    }

    public int Count => _corners.Length;

    /// <summary>Returns a corner. The index wraps around in both directions.</summary>
    public Vector2 this[int index] => _corners[(index % Count + Count) % Count];

    /// <summary>Returns a rectangle whose corners are chamfered by <paramref name="cut"/>.</summary>
    public static Outline Rectangle(float left, float near, float right, float far, float cut = 0f) => cut <= 0f
        ? new Outline(new Vector2(left, near), new Vector2(left, far), new Vector2(right, far), new Vector2(right, near))
        : new Outline(
            new Vector2(left, near + cut), new Vector2(left, far - cut), new Vector2(left + cut, far), new Vector2(right - cut, far),
            new Vector2(right, far - cut), new Vector2(right, near + cut), new Vector2(right - cut, near), new Vector2(left + cut, near));

    /// <summary>Returns a rectangle centred on the origin.</summary>
    public static Outline Rectangle(Vector2 size, float cut = 0f) =>
        Rectangle(size.x * -0.5f, size.y * -0.5f, size.x * 0.5f, size.y * 0.5f, cut);

    public static Outline Circle(float radius, int corners, Vector2 center = default)
    {
        var line = new Vector2[corners];
        for (var i = 0; i < corners; i++)
        {
            var angle = (i + 0.5f) * MathF.Tau / corners;
            line[i] = center + new Vector2(MathF.Sin(angle), MathF.Cos(angle)) * radius;
        }

        return new Outline(line);
    }

    /// <summary>Returns the outline offset inwards by a constant distance.</summary>
    public Outline Inset(float distance)
    {
        var line = new Vector2[Count];
        for (var i = 0; i < Count; i++)
        {
            var (before, after) = (Outwards(i - 1), Outwards(i));
            var corner = before + after;
            line[i] = this[i] - corner * (2f * distance / MathF.Max(corner.SqrLength, 0.2f));
        }

        return new Outline(line);
    }

    public Outline Moved(Vector2 delta) => new([.. _corners.Select(corner => corner + delta)]);

    public Outline Scaled(float x, float y) => new([.. _corners.Select(corner => new Vector2(corner.x * x, corner.y * y))]);

    /// <summary>Returns the outward normal of the side that starts at a corner.</summary>
    public Vector2 Outwards(int corner) => (this[corner + 1] - this[corner]).PerpendicularCounterClockwise().Normalized;

    internal float SideLength(int corner) => (this[corner + 1] - this[corner]).Length;

    private static float Area(ReadOnlySpan<Vector2> corners)
    {
        var sum = 0f;
        for (var i = 0; i < corners.Length; i++)
        {
            var (a, b) = (corners[i], corners[(i + 1) % corners.Length]);
            sum += a.x * b.y - b.x * a.y;
        }

        return sum;
    }
}
