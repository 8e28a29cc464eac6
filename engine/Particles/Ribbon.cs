/*
 * Builds a strip with two corners per point for LineRenderer and TrailRenderer. Call Begin with
 * the point count, Add once per point in order, then Finish, which fills the mesh and returns it.
 * The same mesh is refilled each time, and the owner has to call Destroy.
 */
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Meshes;

namespace Vek.Engine.Particles;

/// <summary>A ribbon mesh through points, rebuilt whenever it is drawn. U runs from 0 at the first point to 1 at the last.</summary>
internal sealed class Ribbon(string name)
{
    private readonly Mesh _mesh = new(name);
    private Vertex[] _corners = [];
    private int _count;

    public void Begin(int points)
    {
        _count = 0;
        // Add doesn't check for space, so this must leave room for two corners per point.
        if (_corners.Length < points * 2)
            _corners = new Vertex[points * 4];
    }

    /// <param name="direction">The ribbon's tangent.</param>
    /// <param name="facing">The direction that the ribbon faces.</param>
    public void Add(Vector3 at, Vector3 direction, Vector3 facing, float width, Color color, float place)
    {
        var side = Vector3.Cross(facing, direction).Normalized * (width * 0.5f);
        _corners[_count++] = new Vertex(at - side, facing, color, new Vector2(place, 0f));
        _corners[_count++] = new Vertex(at + side, facing, color, new Vector2(place, 1f));
    }

    public Mesh Finish()
    {
        _mesh.Fill(_corners.AsSpan(0, _count), BandIndices.For(_count / 2));
        return _mesh;
    }

    public void Destroy() => _mesh.Destroy();

    private static class BandIndices
    {
        private static ushort[] _numbers = [];

        public static ReadOnlySpan<ushort> For(int points)
        {
            // Zero points would otherwise give a negative count.
            var needed = Math.Max(0, points - 1) * 6;
            if (needed > _numbers.Length)
            {
                _numbers = new ushort[needed * 2];
                // Segment i joins corners 2i to 2i + 3, so the second one gets 2, 4, 5, 2, 5, 3.
                ReadOnlySpan<int> pattern = [0, 2, 3, 0, 3, 1];
                for (var i = 0; i < _numbers.Length; i++)
                    _numbers[i] = (ushort)(i / 6 * 2 + pattern[i % 6]);
            }

            return _numbers.AsSpan(0, needed);
        }
    }
}
