using System.Runtime.InteropServices;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;

namespace Vek.Engine.Meshes;

/// <summary>
/// Puts a mesh together from triangles. <see cref="Solids"/> adds whole bodies. Colours are those of the surface; the share of light that
/// reaches a corner comes from <see cref="ShadeBaker"/>, everything else from the shader.
/// </summary>
public sealed class MeshBuilder
{
    /// <summary>More corners than this can't be numbered; such a mesh goes out as loose triangles.</summary>
    private const int MaxVertices = ushort.MaxValue;

    private readonly List<Vertex> _corners = [];
    private readonly Stack<WorldMatrix> _outer = new();
    private WorldMatrix _place = WorldMatrix.Identity;

    /// <summary>Three for each triangle.</summary>
    public int CornerCount => _corners.Count;

    public int TriangleCount => _corners.Count / 3;

    internal Span<Vertex> Corners => CollectionsMarshal.AsSpan(_corners);

    /// <summary>
    /// Everything added until the result is disposed of is moved, turned and scaled first. Scopes can be nested. A negative scale mirrors.
    /// </summary>
    public TransformScope At(Vector3 position, Quaternion? rotation = null, Vector3? scale = null)
    {
        _outer.Push(_place);
        _place = _place.Then(WorldMatrix.Of(position, rotation ?? Quaternion.Identity, scale ?? Vector3.One));
        return new TransformScope(this);
    }

    /// <summary>The corners run clockwise, seen from the front.</summary>
    public void Triangle(in Vertex a, in Vertex b, in Vertex c)
    {
        var (first, second, third) = (Placed(a), Placed(b), Placed(c));
        var isMirrored = _place.IsMirrored;
        _corners.Add(first);
        _corners.Add(isMirrored ? third : second);
        _corners.Add(isMirrored ? second : third);
    }

    /// <summary>A flat triangle; the corners run clockwise, seen from the front.</summary>
    public void Triangle(Vector3 a, Vector3 b, Vector3 c, Color color)
    {
        var normal = Vector3.Cross(b - a, c - a).Normalized;
        Triangle(new Vertex(a, normal, color), new Vertex(b, normal, color), new Vertex(c, normal, color));
    }

    /// <summary>The corners run clockwise, seen from the front.</summary>
    public void Quad(in Vertex a, in Vertex b, in Vertex c, in Vertex d)
    {
        Triangle(a, b, c);
        Triangle(a, c, d);
    }

    /// <summary>A flat quad; the corners run clockwise, seen from the front.</summary>
    public void Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Color color)
    {
        var normal = Vector3.Cross(b - a, c - a).Normalized;
        Quad(new Vertex(a, normal, color), new Vertex(b, normal, color), new Vertex(c, normal, color), new Vertex(d, normal, color));
    }

    /// <summary>All triangles of another builder, placed where this one stands.</summary>
    public void Add(MeshBuilder other)
    {
        for (var i = 0; i < other._corners.Count; i += 3)
            Triangle(other._corners[i], other._corners[i + 1], other._corners[i + 2]);
    }

    /// <summary>Rewrites every corner, for instance to tint a part that was added before.</summary>
    /// <param name="from">The <see cref="CornerCount"/> from before that part.</param>
    public void Change(Func<Vertex, Vertex> change, int from = 0)
    {
        foreach (ref var corner in Corners[from..])
            corner = change(corner);
    }

    /// <summary>
    /// Spreads a pattern over the surface as if it were projected along the nearest axis: one texture for every so many units.
    /// </summary>
    public void SpreadTexture(float unitsPerTexture) => Change(corner =>
    {
        var (at, normal) = (corner.Position * (1f / unitsPerTexture), corner.Normal);
        var (x, y, z) = (MathF.Abs(normal.x), MathF.Abs(normal.y), MathF.Abs(normal.z));
        var uv = y >= x && y >= z ? new Vector2(at.x, at.z) : x >= z ? new Vector2(at.z, at.y) : new Vector2(at.x, at.y);
        return new Vertex(corner.Position, normal, corner.Color, uv, corner.Uv2);
    });

    /// <summary>The finished mesh. Equal corners of neighbouring triangles become one.</summary>
    public Mesh Build(string name)
    {
        var numbers = new Dictionary<Vertex, ushort>(_corners.Count);
        var vertices = new List<Vertex>(_corners.Count);
        var indices = new ushort[_corners.Count];
        for (var i = 0; i < _corners.Count; i++)
        {
            if (!numbers.TryGetValue(_corners[i], out var number))
            {
                if (vertices.Count >= MaxVertices)
                    return new Mesh(name, CollectionsMarshal.AsSpan(_corners), default);

                numbers[_corners[i]] = number = (ushort)vertices.Count;
                vertices.Add(_corners[i]);
            }

            indices[i] = number;
        }

        return new Mesh(name, CollectionsMarshal.AsSpan(vertices), indices);
    }

    private Vertex Placed(in Vertex corner)
    {
        var normal = corner.Normal;
        var turned = new Vector3(Dot(_place.X, normal), Dot(_place.Y, normal), Dot(_place.Z, normal)).Normalized;
        return new Vertex(_place.Apply(corner.Position), turned, corner.Color, corner.Uv, corner.Uv2);
    }

    private static float Dot(System.Numerics.Vector4 row, Vector3 direction) =>
        row.X * direction.x + row.Y * direction.y + row.Z * direction.z;

    /// <summary>Ends an <see cref="At"/>.</summary>
    public readonly struct TransformScope(MeshBuilder builder) : IDisposable
    {
        public void Dispose() => builder._place = builder._outer.Pop();
    }
}
