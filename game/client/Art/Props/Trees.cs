using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Meshes;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Art.Props;

/// <summary>Tree models, about three units tall.</summary>
public static class Trees
{
    /// <summary>Builds a forest tree: dense enough to hide a vehicle, and darker toward the ground.</summary>
    public static MeshBuilder Build(TreeShape shape, Color leaves, int seed)
    {
        var (tree, random) = (new MeshBuilder(), new SeededRandom(seed));
        AddSimple(tree, shape, leaves, seed);
        var (count, height, shade) = shape switch
        {
            TreeShape.Broad => (3, 1.6f, 1f),
            TreeShape.Palm => (2, 0.45f, 1.45f),
            _ => (0, 0f, 0f),
        };
        for (var i = 0; i < count; i++)
        {
            var center = Vector2.Up.Rotated(i * 360f / count + random.Next(0f, 50f)).ToVector3() * 0.68f + Vector3.Up * height;
            var radii = new Vector3(1f, 0.82f, 1f) * random.Next(0.58f, 0.78f);
            var color = Solids.Shade(leaves, shade * random.Next(0.95f, 1.12f));
            tree.Blob(center, radii, seed + i + 1, color, isSoft: true, rows: 4, columns: 6);
        }

        tree.Change(corner => new Vertex(
            corner.Position, corner.Normal, Solids.Shade(corner.Color, MathF.Min(1f, 0.55f + corner.Position.y * 0.2f))));
        return tree;
    }

    /// <summary>Adds a tree with few triangles, for the background.</summary>
    public static void AddSimple(MeshBuilder mesh, TreeShape shape, Color leaves, int seed)
    {
        if (shape == TreeShape.Palm)
        {
            AddPalm(mesh, leaves, new SeededRandom(seed));
            return;
        }

        mesh.Turned(Vector3.Zero, Vector3.Up, [(0f, 0.24f), (1.8f, 0f)], 4, SceneryColors.Bark);
        if (shape == TreeShape.Broad)
        {
            mesh.Blob(new Vector3(0.1f, 2f, 0f), new Vector3(1.1f, 0.9f, 1.1f), seed, leaves, isSoft: true, rows: 4, columns: 7);
            return;
        }

        for (var tier = 0; tier < 3; tier++)
        {
            var tip = shape == TreeShape.SnowyPine ? SceneryColors.Snow : Solids.Shade(leaves, 1.2f);
            AddCone(mesh, 0.65f + tier * 0.68f, 1.1f - tier * 0.27f, tier * 25f, Solids.Shade(leaves, 0.85f + tier * 0.1f), tip);
        }
    }

    private static void AddCone(MeshBuilder mesh, float bottom, float radius, float yaw, Color hem, Color tip)
    {
        const int sides = 7;
        var apex = Vector3.Up * (bottom + 1.05f);
        for (var i = 0; i < sides; i++)
        {
            var (a, b) = (OnHem(i + 1), OnHem(i));
            var normal = Vector3.Cross(b - a, apex - a).Normalized;
            mesh.Triangle(new Vertex(a, normal, hem), new Vertex(b, normal, hem), new Vertex(apex, normal, tip));
        }

        Vector3 OnHem(int corner) => Vector2.Up.Rotated(yaw + corner * 360f / sides).ToVector3() * radius + Vector3.Up * bottom;
    }

    private static void AddPalm(MeshBuilder mesh, Color leaves, SeededRandom random)
    {
        const int fronds = 7;
        var crown = new Vector3(0.35f, random.Next(2f, 2.7f), 0f);
        mesh.Turned(Vector3.Zero, crown, [(0f, 0.2f), (crown.Length, 0.11f)], 5, SceneryColors.Plank);
        for (var i = 0; i < fronds; i++)
        {
            using var _ = mesh.At(crown, Quaternion.Euler(random.Next(-14f, 10f), (i + random.Next(0f, 0.4f)) * 360f / fronds, 0f));
            var (spine, tip) = (new Vector3(0f, 0.34f, 0.7f), new Vector3(0f, -0.25f, 1.6f));
            var (left, right) = (new Vector3(-0.3f, 0.14f, 0.8f), new Vector3(0.3f, 0.14f, 0.8f));
            var color = Solids.Shade(leaves, random.Next(0.95f, 1.2f));
            mesh.Triangle(Vector3.Zero, left, spine, color);
            mesh.Triangle(Vector3.Zero, spine, right, color);
            mesh.Triangle(left, tip, spine, color);
            mesh.Triangle(spine, tip, right, color);
        }
    }
}
