using System.Runtime.InteropServices;
using Vek.Core.Geometry;
using Vek.Core.Unplaced;
using Vek.Engine.Drawing;
using Vek.Engine.Meshes;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Vehicles.Aiming;

/// <summary>Builds the outline band of a cone of fire, with z forward. Texture u is 1 on the outer edge and 0 on the inner one.</summary>
public sealed class ConeMesh
{
    private const float DegreesPerSegment = 3f;

    private readonly List<Vertex> _vertices = [];
    private readonly List<ushort> _indices = [];

    public Mesh Mesh { get; } = new("aim cone");

    /// <summary>Refills <see cref="Mesh"/> without allocating.</summary>
    /// <param name="angle">The opening angle in degrees.</param>
    /// <param name="offset">The width of the band; narrowed where it would fold the outline inside out.</param>
    /// <param name="cutRatio">The radius of the near edge as a share of the range; 0 makes a pointed cone.</param>
    public void Build(float angle, float range, float offset, float cutRatio)
    {
        _vertices.Clear();
        _indices.Clear();
        var half = angle / 2f;
        var sine = MathF.Sin(half * Vector2.Deg2Rad);
        offset = MathF.Min(offset, 0.5f * range / (1f + 1f / sine));
        var apex = offset / sine;
        var nearRadius = cutRatio * range;

        // The band runs once around the outline: the far arc from left to right, then the near edge back.
        var segments = Math.Max(1, (int)(angle / DegreesPerSegment));
        for (var i = 0; i <= segments; i++)
        {
            var direction = Vector2.Up.Rotated(half - angle * i / segments);
            AddPair(direction * range, Vector2.Up * apex + direction * (range - apex - offset));
        }

        for (var i = 3; i >= 0; i--)
        {
            var direction = Vector2.Up.Rotated(half - angle * i / 3f);
            var outer = (direction - Vector2.Up) * nearRadius;
            AddPair(outer, outer + Vector2.Up * apex);
        }

        var count = _vertices.Count;
        for (var i = 0; i < count; i += 2)
        {
            var next = (i + 2) % count;
            AddTriangle(i, next, i + 1);
            AddTriangle(next, next + 1, i + 1);
            if (i > 0 && next > 0)
                AddTriangle(1, i + 1, next + 1); // the inside, which the shader draws faintly
        }

        Mesh.Fill(CollectionsMarshal.AsSpan(_vertices), CollectionsMarshal.AsSpan(_indices));
    }

    private void AddPair(Vector2 outer, Vector2 inner)
    {
        _vertices.Add(new Vertex(outer.ToVector3(), Vector3.Up, Color.White, Vector2.One));
        _vertices.Add(new Vertex(inner.ToVector3(), Vector3.Up, Color.White, Vector2.Zero));
    }

    private void AddTriangle(int a, int b, int c) => _indices.AddRange((ushort)a, (ushort)b, (ushort)c);
}
