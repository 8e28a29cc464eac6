using System.Runtime.InteropServices;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;

namespace Vek.Engine.Meshes;

/// <summary>
/// Builds a mesh from triangles; <see cref="Solids"/> adds whole shapes. Vertex colours are surface colours: <see cref="ShadeBaker"/> bakes
/// occlusion into them, and the shader does the remaining lighting.
/// </summary>
public sealed class MeshBuilder
{
    /// <summary>The limit of 16-bit indices; a larger mesh is built without indices.</summary>
    private const int MaxVertices = ushort.MaxValue;

    private readonly List<Vertex> _corners = [];
    private readonly Stack<WorldMatrix> _outer = new();
    private WorldMatrix _transform = WorldMatrix.Identity;

    /// <summary>The number of vertices added so far, three per triangle.</summary>
    public int CornerCount => _corners.Count;

    public int TriangleCount => _corners.Count / 3;

    internal Span<Vertex> Corners => CollectionsMarshal.AsSpan(_corners);

    /// <summary>
    /// Pushes a transform that applies to everything added until the returned scope is disposed. Scopes nest, and a negative scale mirrors.
    /// </summary>
    public TransformScope At(Vector3 position, Quaternion? rotation = null, Vector3? scale = null)
    {
        _outer.Push(_transform);
        _transform = _transform.Then(WorldMatrix.Of(position, rotation ?? Quaternion.Identity, scale ?? Vector3.One));
        return new TransformScope(this);
    }

    /// <summary>Adds a triangle whose vertices wind clockwise, seen from the front.</summary>
    public void Triangle(in Vertex a, in Vertex b, in Vertex c)
    {
        var (first, second, third) = (Transformed(a), Transformed(b), Transformed(c));
        var isMirrored = _transform.IsMirrored;
        _corners.Add(first);
        _corners.Add(isMirrored ? third : second);
        _corners.Add(isMirrored ? second : third);
    }

    /// <summary>Adds a flat-shaded triangle whose vertices wind clockwise, seen from the front.</summary>
    public void Triangle(Vector3 a, Vector3 b, Vector3 c, Color color)
    {
        var normal = Vector3.Cross(b - a, c - a).Normalized;
        Triangle(new Vertex(a, normal, color), new Vertex(b, normal, color), new Vertex(c, normal, color));
    }

    /// <summary>Adds a quad whose vertices wind clockwise, seen from the front.</summary>
    public void Quad(in Vertex a, in Vertex b, in Vertex c, in Vertex d)
    {
        Triangle(a, b, c);
        Triangle(a, c, d);
    }

    /// <summary>Adds a flat-shaded quad whose vertices wind clockwise, seen from the front.</summary>
    public void Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Color color)
    {
        var normal = Vector3.Cross(b - a, c - a).Normalized;
        Quad(new Vertex(a, normal, color), new Vertex(b, normal, color), new Vertex(c, normal, color), new Vertex(d, normal, color));
    }

    /// <summary>Adds all triangles of another builder, under the current transform.</summary>
    public void Add(MeshBuilder other)
    {
        for (var i = 0; i < other._corners.Count; i += 3)
            Triangle(other._corners[i], other._corners[i + 1], other._corners[i + 2]);
    }

    public void Add(Mesh mesh)
    {
        for (var i = 0; i < mesh.TriangleCount * 3; i += 3)
            Triangle(mesh.CornerAt(i), mesh.CornerAt(i + 1), mesh.CornerAt(i + 2));
    }

    /// <summary>Returns a new builder with the same triangles and no transform.</summary>
    public MeshBuilder Clone()
    {
        var clone = new MeshBuilder();
        clone._corners.AddRange(_corners);
        return clone;
    }

    /// <summary>Rewrites vertices, for instance to tint a part that was already added.</summary>
    /// <param name="from">The first vertex to change: the <see cref="CornerCount"/> from before that part was added.</param>
    public void Change(Func<Vertex, Vertex> change, int from = 0)
    {
        foreach (ref var corner in Corners[from..])
            corner = change(corner);
    }

    /// <summary>
    /// Generates UVs by box projection along the axis nearest to each normal; the texture repeats every <paramref name="unitsPerTexture"/>.
    /// </summary>
    public void SpreadTexture(float unitsPerTexture) => Change(corner =>
    {
        var (at, normal) = (corner.Position * (1f / unitsPerTexture), corner.Normal);
        var (x, y, z) = (MathF.Abs(normal.x), MathF.Abs(normal.y), MathF.Abs(normal.z));
        var uv = y >= x && y >= z ? new Vector2(at.x, at.z) : x >= z ? new Vector2(at.z, at.y) : new Vector2(at.x, at.y);
        return new Vertex(corner.Position, normal, corner.Color, uv, corner.Uv2);
    });

    /// <summary>Builds the mesh, merging identical vertices.</summary>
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

    private Vertex Transformed(in Vertex corner)
    {
        var normal = corner.Normal;
        var turned = new Vector3(Dot(_transform.X, normal), Dot(_transform.Y, normal), Dot(_transform.Z, normal)).Normalized;
        return new Vertex(_transform.Apply(corner.Position), turned, corner.Color, corner.Uv, corner.Uv2);
    }

    private static float Dot(System.Numerics.Vector4 row, Vector3 direction) =>
        row.X * direction.x + row.Y * direction.y + row.Z * direction.z;

    /// <summary>Pops the transform that <see cref="At"/> pushed when disposed.</summary>
    public readonly struct TransformScope(MeshBuilder builder) : IDisposable
    {
        public void Dispose() => builder._transform = builder._outer.Pop();
    }
}
