using Vek.Core.Geometry;
using Vek.Engine.Meshes;

namespace Grimtread.Client.Art.Props;

/// <summary>The tree models from which forests are instanced.</summary>
public static class Trees
{
    private static readonly Lazy<MeshBuilder[]> Kinds = new(() => [Broad(1), Broad(5), Pine(2), Broad(9)]);

    private static readonly Lazy<Mesh[]> Meshes = new(() => [.. Kinds.Value.Select(tree => tree.Build("tree"))]);

    public static Mesh Get(int kind) => Meshes.Value[kind % Meshes.Value.Length];

    /// <summary>A tree's triangles, to be merged into another mesh.</summary>
    public static MeshBuilder Geometry(int kind) => Kinds.Value[kind % Kinds.Value.Length];

    private static MeshBuilder Broad(int seed)
    {
        var random = new SeededRandom(seed);
        var tree = new MeshBuilder();
        tree.Turned(Vector3.Zero, new Vector3(0.05f, 1f, 0.03f), [(0f, 0.24f), (0.5f, 0.15f), (1.5f, 0.1f)], 6, SceneryColors.Bark);
        var crown = new MeshBuilder();
        crown.Blob(new Vector3(0.1f, 2.1f, 0f), new Vector3(1.05f, 0.85f, 1.05f), seed, SceneryColors.Leaf, isSoft: true);
        for (var i = 0; i < 3; i++)
        {
            var turn = i * 2.1f + random.Next(0f, 1f);
            var at = new Vector3(MathF.Sin(turn) * 0.68f, random.Next(1.45f, 1.8f), MathF.Cos(turn) * 0.68f);
            var size = random.Next(0.58f, 0.78f);
            crown.Blob(
                at, new Vector3(size, size * 0.82f, size), seed + i + 1, random.Pick(SceneryColors.Leaf, SceneryColors.DryLeaf), isSoft: true, rows: 4,
                columns: 7);
        }

        return Finish(tree, crown);
    }

    private static MeshBuilder Pine(int seed)
    {
        var tree = new MeshBuilder();
        tree.Turned(Vector3.Zero, Vector3.Up, [(0f, 0.2f), (1f, 0.12f)], 6, SceneryColors.Bark);
        var crown = new MeshBuilder();
        for (var i = 0; i < 3; i++)
        {
            var (low, wide) = (0.7f + i * 0.72f, 1.05f - i * 0.26f);
            using (crown.At(Vector3.Zero, Quaternion.Euler(0f, seed * 40f + i * 25f, 0f)))
                crown.Turned(
                    new Vector3(0f, low, 0f), Vector3.Up, [(0f, wide * 0.5f), (0.08f, wide), (1.05f, 0.06f)], 7,
                    Solids.Shade(SceneryColors.Needle, 0.9f + i * 0.12f));
        }

        return Finish(tree, crown);
    }

    private static MeshBuilder Finish(MeshBuilder trunk, MeshBuilder crown)
    {
        trunk.Add(crown);
        new ShadeBaker(trunk).Darken(trunk, 0.6f, 1.2f);
        return trunk;
    }
}
