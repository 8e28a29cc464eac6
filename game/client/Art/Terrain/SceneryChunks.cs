using Vek.Core.Geometry;
using Vek.Engine.Meshes;

namespace Grimtread.Client.Art.Terrain;

/// <summary>Merges a map's static models into one mesh for each cell of a grid, so that those off screen can be culled.</summary>
internal sealed class SceneryChunks
{
    private const float ChunkSize = 16f;

    private readonly Dictionary<(int, int), MeshBuilder> _chunks = [];

    public IEnumerable<MeshBuilder> Meshes => _chunks.Values;

    /// <summary>Returns the mesh, in world space, of the cell that contains a point.</summary>
    public MeshBuilder At(Vector3 point)
    {
        var key = ((int)MathF.Floor(point.x / ChunkSize), (int)MathF.Floor(point.z / ChunkSize));
        if (!_chunks.TryGetValue(key, out var chunk))
            _chunks[key] = chunk = new MeshBuilder();

        return chunk;
    }

    /// <summary>Adds a model that <paramref name="add"/> builds around the origin.</summary>
    public void Place(Vector3 position, Quaternion rotation, Action<MeshBuilder> add)
    {
        var chunk = At(position);
        using (chunk.At(position, rotation))
            add(chunk);
    }
}
