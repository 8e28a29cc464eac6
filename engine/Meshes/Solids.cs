using Vek.Core.Geometry;
using Vek.Engine.Drawing;

namespace Vek.Engine.Meshes;

/// <summary>
/// Primitive shapes for <see cref="MeshBuilder"/>. Edges look rounded without extra triangles, because a bevel strip shares the normals of
/// both faces. Sides darken towards the bottom and edges are lighter, so that shapes are readable from afar.
/// </summary>
public static class Solids
{
    private const float Foot = 0.74f;
    private const float Top = 1.04f;
    private const float Edge = 1.2f;

    // Cosine of the sharpest angle between two sides that is still smoothed.
    private const float RoundedTurn = 0.55f;

    /// <summary>
    /// Adds a solid between a lower and an upper outline with equal corner counts. It has a bevelled top and no bottom face.
    /// </summary>
    public static void Loft(this MeshBuilder mesh, Outline lower, Outline upper, float bottom, float top, Color color, float bevel = 0.06f)
    {
        var shoulder = top - bevel;
        mesh.Side(lower, upper, bottom, shoulder, Shade(color, Foot), color);
        if (bevel > 0f)
            mesh.Shoulder(upper, shoulder, top, bevel, Shade(color, Edge));

        mesh.Cap(upper.Inset(bevel), top, Shade(color, Top));
    }

    /// <summary>Extrudes an outline upwards, with a bevelled top and no bottom face.</summary>
    public static void Loft(this MeshBuilder mesh, Outline outline, float bottom, float top, Color color, float bevel = 0.06f) =>
        mesh.Loft(outline, outline, bottom, top, color, bevel);

    /// <summary>Adds a box without a bottom face; <paramref name="cut"/> chamfers its vertical edges.</summary>
    public static void Box(this MeshBuilder mesh, Vector3 min, Vector3 max, Color color, float bevel = 0.05f, float cut = 0f) =>
        mesh.Loft(Outline.Rectangle(min.x, min.z, max.x, max.z, cut), min.y, max.y, color, bevel);

    /// <summary>
    /// Extrudes an outline in the xz plane along y, with both ends bevelled and capped. Use <see cref="MeshBuilder.At"/> to rotate it.
    /// </summary>
    public static void Slab(this MeshBuilder mesh, Outline outline, float bottom, float top, Color color, float bevel = 0.04f)
    {
        mesh.Side(outline, outline, bottom + bevel, top - bevel, color, color);
        mesh.Shoulder(outline, top - bevel, top, bevel, Shade(color, Edge));
        mesh.Cap(outline.Inset(bevel), top, color);
        using (mesh.At(new Vector3(0f, bottom + top, 0f), null, new Vector3(1f, -1f, 1f)))
        {
            mesh.Shoulder(outline, top - bevel, top, bevel, Shade(color, Edge));
            mesh.Cap(outline.Inset(bevel), top, color);
        }
    }

    /// <summary>Extrudes a vehicle's side profile (x forward, y up) from <paramref name="left"/> to <paramref name="right"/>.</summary>
    public static void Profile(this MeshBuilder mesh, Outline side, float left, float right, Color color, float bevel = 0.04f)
    {
        var forwardUpRight = new Quaternion(-0.5f, -0.5f, -0.5f, 0.5f); // what x, z and y of a slab become
        using (mesh.At(Vector3.Zero, forwardUpRight))
            mesh.Slab(side, left, right, color, bevel);
    }

    /// <summary>Adds a surface of revolution; each step is a distance along the axis and the radius there. The base stays open.</summary>
    public static void Turned(
        this MeshBuilder mesh, Vector3 start, Vector3 direction, ReadOnlySpan<(float Along, float Radius)> steps, int sides, Color color)
    {
        mesh.Sleeve(start, direction, steps, sides, color);
        if (steps[^1].Radius > 0f)
            mesh.Disc(start + direction.Normalized * steps[^1].Along, direction, steps[^1].Radius, sides, Shade(color, Top));
    }

    /// <summary>Adds a surface of revolution that is open at both ends, for a strap or a part whose ends are covered.</summary>
    public static void Sleeve(
        this MeshBuilder mesh, Vector3 start, Vector3 direction, ReadOnlySpan<(float Along, float Radius)> steps, int sides, Color color)
    {
        using var _ = mesh.At(start, TurnUpTo(direction));
        for (var i = 0; i < steps.Length - 1; i++)
        {
            var (from, to) = (steps[i], steps[i + 1]);
            var slope = MathF.Atan2(from.Radius - to.Radius, to.Along - from.Along);
            var isEdge = MathF.Abs(slope) is > 0.4f and < 1.2f;
            mesh.Ring(from, to, slope, sides, isEdge ? Shade(color, Edge) : color);
        }
    }

    /// <summary>Adds a flat circle that is visible from the side of its normal only.</summary>
    public static void Disc(this MeshBuilder mesh, Vector3 center, Vector3 normal, float radius, int sides, Color color)
    {
        using var _ = mesh.At(center, TurnUpTo(normal));
        mesh.Cap(Outline.Circle(radius, sides), 0f, color);
    }

    /// <summary>Adds a closed cylinder with a bevelled end, such as a barrel, pipe or log.</summary>
    public static void Tube(this MeshBuilder mesh, Vector3 from, Vector3 to, float radius, int sides, Color color, float endRadius = 0f)
    {
        var length = (to - from).Length;
        var end = endRadius > 0f ? endRadius : radius;
        var bevel = MathF.Min(end * 0.22f, length * 0.2f);
        mesh.Turned(from, to - from, [(0f, radius), (length - bevel, end), (length, end - bevel)], sides, color);
        mesh.Disc(from, from - to, radius, sides, color);
    }

    /// <summary>A small roof-shaped rib from one point to another, for grilles, treads and folds.</summary>
    public static void Ridge(this MeshBuilder mesh, Vector3 from, Vector3 to, float width, float height, Color color)
    {
        var along = to - from;
        using var _ = mesh.At(from, Quaternion.LookRotation(along));
        var (half, end, bevel) = (width * 0.5f, along.Length, MathF.Min(width * 0.4f, along.Length * 0.2f));
        var (left, right) = (new Vector3(-half, 0f, 0f), new Vector3(half, 0f, 0f));
        var (farLeft, farRight) = (new Vector3(-half, 0f, end), new Vector3(half, 0f, end));
        var (near, far) = (new Vector3(0f, height, bevel), new Vector3(0f, height, end - bevel));
        mesh.Quad(left, farLeft, far, near, Shade(color, Edge));
        mesh.Quad(farRight, right, near, far, color);
        mesh.Triangle(right, left, near, color);
        mesh.Triangle(farLeft, farRight, far, color);
    }

    /// <summary>Adds an irregular ellipsoid that is darker below: flat-shaded for stones, smooth for foliage and smoke.</summary>
    /// <param name="unevenness">How far a vertex may be inside or outside the ellipsoid, as a share of the radii.</param>
    public static void Blob(
        this MeshBuilder mesh, Vector3 center, Vector3 radii, int seed, Color color, bool isSoft = false, int rows = 5, int columns = 8,
        float unevenness = 0.16f)
    {
        var uneven = new SeededRandom(seed);
        var points = new Vector3[rows + 1, columns];
        for (var row = 0; row <= rows; row++)
        {
            for (var column = 0; column < columns; column++)
            {
                var (tilt, turn) = (row * MathF.PI / rows, (column + row % 2 * 0.5f) * MathF.Tau / columns);
                var reach = row == 0 || row == rows ? 1f : uneven.Next(1f - unevenness, 1f + unevenness);
                var (ring, height) = (MathF.Sin(tilt) * reach, MathF.Cos(tilt) * reach);
                points[row, column] = new Vector3(ring * MathF.Sin(turn), height, ring * MathF.Cos(turn));
            }
        }

        for (var row = 0; row < rows; row++)
        {
            for (var column = 0; column < columns; column++)
            {
                var next = (column + 1) % columns;
                var (a, b, c, d) = (points[row, column], points[row, next], points[row + 1, next], points[row + 1, column]);
                if (row % 2 == 0)
                {
                    Facet(a, d, b);
                    Facet(b, d, c);
                }
                else
                {
                    Facet(a, d, c);
                    Facet(a, c, b);
                }
            }
        }

        void Facet(Vector3 a, Vector3 b, Vector3 c)
        {
            var flat = Vector3.Cross((b - a) * radii, (c - a) * radii);
            if (flat.SqrLength < 1e-9f)
                return; // the rows at the poles end in one point

            mesh.Triangle(Corner(a, flat), Corner(b, flat), Corner(c, flat));
        }

        Vertex Corner(Vector3 point, Vector3 flat)
        {
            var normal = isSoft ? Vector3.Lerp(
                flat.Normalized, new Vector3(point.x / radii.x, point.y / radii.y, point.z / radii.z).Normalized, 0.75f) : flat;
            return new Vertex(center + point * radii, normal.Normalized, Shade(color, 0.92f + 0.2f * point.y));
        }
    }

    /// <summary>Adds a horizontal polygon that is visible from above only.</summary>
    public static void Sheet(this MeshBuilder mesh, Outline outline, float height, Color color) => mesh.Cap(outline, height, color);

    /// <summary>Multiplies a colour's RGB by a factor and keeps its alpha.</summary>
    public static Color Shade(Color color, float share) => new(color.R * share, color.G * share, color.B * share, color.A);

    private static void Side(this MeshBuilder mesh, Outline lower, Outline upper, float bottom, float top, Color below, Color above)
    {
        if (lower.Count != upper.Count)
            throw new ArgumentException($"the lower outline has {lower.Count} corners and the upper one {upper.Count}");

        for (var i = 0; i < lower.Count; i++)
        {
            var (start, end) = (SideNormal(lower, upper, i, i, top - bottom), SideNormal(lower, upper, i, i + 1, top - bottom));
            mesh.Quad(
                new Vertex(At(lower[i], bottom), start, below), new Vertex(At(lower[i + 1], bottom), end, below),
                new Vertex(At(upper[i + 1], top), end, above), new Vertex(At(upper[i], top), start, above));
        }
    }

    /// <summary>Adds the bevel strip between the sides and the top face.</summary>
    private static void Shoulder(this MeshBuilder mesh, Outline outline, float bottom, float top, float inset, Color color)
    {
        var inner = outline.Inset(inset);
        for (var i = 0; i < outline.Count; i++)
        {
            var (start, end) = (SideNormal(outline, outline, i, i, 1f), SideNormal(outline, outline, i, i + 1, 1f));
            mesh.Quad(
                new Vertex(At(outline[i], bottom), start, color), new Vertex(At(outline[i + 1], bottom), end, color),
                new Vertex(At(inner[i + 1], top), Vector3.Up, color), new Vertex(At(inner[i], top), Vector3.Up, color));
        }
    }

    private static void Cap(this MeshBuilder mesh, Outline outline, float height, Color color)
    {
        for (var i = 1; i < outline.Count - 1; i++)
        {
            mesh.Triangle(
                new Vertex(At(outline[0], height), Vector3.Up, color),
                new Vertex(At(outline[i], height), Vector3.Up, color),
                new Vertex(At(outline[i + 1], height), Vector3.Up, color));
        }
    }

    private static void Ring(
        this MeshBuilder mesh, (float Along, float Radius) from, (float Along, float Radius) to, float slope, int sides, Color color)
    {
        var (out2, up) = (MathF.Cos(slope), MathF.Sin(slope));
        for (var i = 0; i < sides; i++)
        {
            var (start, end) = (OnCircle(i, sides), OnCircle(i + 1, sides));
            var (startNormal, endNormal) = (new Vector3(start.x * out2, up, start.y * out2), new Vector3(end.x * out2, up, end.y * out2));
            var first = new Vertex(At(start * from.Radius, from.Along), startNormal, color);
            var opposite = new Vertex(At(end * to.Radius, to.Along), endNormal, color);
            mesh.Triangle(first, new Vertex(At(end * from.Radius, from.Along), endNormal, color), opposite);
            if (to.Radius > 0f) // at the tip of a cone this half of the quad has no area
                mesh.Triangle(first, opposite, new Vertex(At(start * to.Radius, to.Along), startNormal, color));
        }
    }

    // The same corners as Outline.Circle.
    private static Vector2 OnCircle(int corner, int sides)
    {
        var angle = (corner + 0.5f) * MathF.Tau / sides;
        return new Vector2(MathF.Sin(angle), MathF.Cos(angle));
    }

    /// <summary>
    /// Returns a side's normal at one of its corners. At a blunt corner the longer side dominates, which keeps broad sides flat and rounds
    /// the narrow ones between them.
    /// </summary>
    private static Vector3 SideNormal(Outline lower, Outline upper, int side, int corner, float height)
    {
        var own = lower.Outwards(side);
        var other = corner == side ? side - 1 : side + 1;
        var neighbour = lower.Outwards(other);
        var flat = own;
        if (Vector2.Dot(own, neighbour) > RoundedTurn)
        {
            var (weight, otherWeight) = (lower.SideLength(side), lower.SideLength(other));
            flat = (own * (weight * weight) + neighbour * (otherWeight * otherWeight)).Normalized;
        }

        var lean = height <= 0f ? 0f : Vector2.Dot(lower[corner] - upper[corner], flat) / height;
        return new Vector3(flat.x, lean, flat.y).Normalized;
    }

    private static Vector3 At(Vector2 corner, float height) => new(corner.x, height, corner.y);

    private static Quaternion TurnUpTo(Vector3 direction)
    {
        var to = direction.Normalized;
        if (to.y < -0.9999f)
            return Quaternion.AngleAxis(180f, Vector3.Right);

        var axis = Vector3.Cross(Vector3.Up, to);
        return new Quaternion(axis.x, axis.y, axis.z, 1f + to.y).Normalized;
    }
}
