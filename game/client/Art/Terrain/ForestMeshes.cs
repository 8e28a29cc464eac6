using Vek.Core.Geometry;
using Vek.Engine.Meshes;

namespace Grimtread.Client.Art.Terrain;

/// <summary>Merges the trees of each forest into one mesh. Safe on a worker thread.</summary>
internal static class ForestMeshes
{
    public static Mesh[] Build(MapLayout map) => [.. map.Forests.Select(trees =>
    {
        var mesh = new MeshBuilder();
        foreach (var tree in trees)
        {
            using (mesh.At(tree.Position, Quaternion.Euler(0f, tree.Yaw, 0f), Vector3.One * tree.Scale))
                mesh.Add(map.TreeModels[tree.Kind]);
        }

        return mesh.Build("forest");
    })];
}
