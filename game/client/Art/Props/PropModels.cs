using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Meshes;

namespace Grimtread.Client.Art.Props;

/// <summary>Builds the props of a battlefield from a size and a seed. Each is centred on the origin and stands on the ground.</summary>
public static class PropModels
{
    /// <summary>A ribbed steel container, doors to the right.</summary>
    public static void Container(MeshBuilder mesh, Vector2 size, float height, Color color)
    {
        var (x, z) = (size.x * 0.5f, size.y * 0.5f);
        mesh.Box(new Vector3(-x + 0.05f, 0.06f, -z + 0.05f), new Vector3(x - 0.05f, height, z - 0.05f), color, 0.05f, 0.04f);
        var isLong = size.x >= size.y;
        var (length, half) = isLong ? (size.x, z) : (size.y, x);
        using var _ = mesh.At(Vector3.Zero, Quaternion.Euler(0f, isLong ? 0f : 90f, 0f));
        var ribs = (int)(length / 0.5f);
        for (var i = 1; i < ribs; i++)
        {
            var at = length * (i / (float)ribs - 0.5f);
            foreach (var side in (ReadOnlySpan<float>)[-1f, 1f])
                mesh.Box(
                    new Vector3(at - 0.08f, 0.16f, side * half - 0.06f), new Vector3(at + 0.08f, height - 0.14f, side * half + 0.03f),
                    Solids.Shade(color, 0.86f), 0.02f);

            mesh.Ridge(
                new Vector3(at, height, -half + 0.2f), new Vector3(at, height, half - 0.2f), 0.3f, 0.08f, Solids.Shade(color, 0.95f));
        }

        foreach (var end in (ReadOnlySpan<float>)[-1f, 1f])
        {
            foreach (var side in (ReadOnlySpan<float>)[-1f, 1f])
            {
                var (at, depth) = (end * (length * 0.5f - 0.05f), side * (half - 0.05f));
                mesh.Box(
                    new Vector3(at - 0.09f, 0f, depth - 0.09f), new Vector3(at + 0.09f, height + 0.03f, depth + 0.09f),
                    Solids.Shade(color, 0.7f), 0.03f);
            }
        }

        mesh.Box(
            new Vector3(length * 0.5f, 0.3f, -0.05f), new Vector3(length * 0.5f + 0.05f, height - 0.2f, 0.05f), SceneryColors.Iron, 0.02f);
    }

    /// <summary>A wall of sandbags, laid like bricks.</summary>
    public static void Sandbags(MeshBuilder mesh, Vector2 size, int seed)
    {
        var random = new SeededRandom(seed);
        var isLong = size.x >= size.y;
        using var _ = mesh.At(Vector3.Zero, Quaternion.Euler(0f, isLong ? 0f : 90f, 0f));
        var (length, depth) = isLong ? (size.x, size.y) : (size.y, size.x);
        const float bag = 0.74f, thick = 0.3f;
        for (var layer = 0; layer < 3; layer++)
        {
            var count = (int)(length / bag) - layer % 2;
            var deep = depth * (0.44f - layer * 0.07f);
            for (var i = 0; i < count; i++)
            {
                var at = new Vector3((i - (count - 1) * 0.5f) * bag, layer * thick * 0.9f, 0f);
                using (mesh.At(at, Quaternion.Euler(0f, random.Next(-5f, 5f), 0f)))
                    mesh.Loft(
                        Outline.Rectangle(bag * -0.49f, -deep, bag * 0.49f, deep, 0.13f), 0f, thick,
                        Solids.Shade(SceneryColors.Sack, random.Next(0.88f, 1.05f)), 0.11f);
            }
        }
    }

    /// <summary>A heap of stones that reach beyond the radius, for scenery that vehicles never touch.</summary>
    public static void Rocks(MeshBuilder mesh, float radius, Color color, int seed)
    {
        var random = new SeededRandom(seed);
        mesh.Blob(
            new Vector3(0f, radius * 0.3f, 0f), new Vector3(radius, radius * random.Next(0.7f, 0.95f), radius * random.Next(0.8f, 1f)),
            seed, color);
        for (var i = 0; i < 3; i++)
        {
            var (turn, size) = (random.Next(0f, MathF.Tau), radius * random.Next(0.22f, 0.46f));
            var at = new Vector3(MathF.Sin(turn), 0f, MathF.Cos(turn)) * (radius * random.Next(0.85f, 1.1f));
            mesh.Blob(
                at + new Vector3(0f, size * 0.3f, 0f), new Vector3(size, size * 0.8f, size), seed + i + 1,
                Solids.Shade(color, random.Next(0.9f, 1.1f)), rows: 4, columns: 6);
        }
    }

    public static void Crates(MeshBuilder mesh, int seed)
    {
        var random = new SeededRandom(seed);
        Crate(new Vector3(-0.45f, 0f, -0.2f), 1f, random.Next(-12f, 12f));
        Crate(new Vector3(0.55f, 0f, 0.25f), 0.85f, random.Next(10f, 40f));
        Crate(new Vector3(-0.2f, 0.92f, -0.1f), 0.75f, random.Next(20f, 60f));

        void Crate(Vector3 at, float size, float turn)
        {
            using var _ = mesh.At(at, Quaternion.Euler(0f, turn, 0f));
            var half = size * 0.5f;
            mesh.Box(new Vector3(-half, 0f, -half), new Vector3(half, size * 0.92f, half), SceneryColors.Plank, 0.05f);
            foreach (var low in (ReadOnlySpan<float>)[0.04f, 0.72f])
                mesh.Box(
                    new Vector3(-half - 0.025f, size * low, -half - 0.025f),
                    new Vector3(half + 0.025f, size * (low + 0.16f), half + 0.025f), SceneryColors.Wood, 0.02f);
        }
    }

    public static void Barrels(MeshBuilder mesh, int seed)
    {
        var random = new SeededRandom(seed);
        foreach (var at in (ReadOnlySpan<Vector3>)[new(-0.36f, 0f, -0.2f), new(0.36f, 0f, -0.28f), new(0.05f, 0f, 0.42f)])
        {
            var color = random.Pick(SceneryColors.Red, SceneryColors.Teal, SceneryColors.Ochre, SceneryColors.Red);
            mesh.Turned(
                at, Vector3.Up,
                [
                    (0f, 0.3f), (0.3f, 0.32f), (0.33f, 0.35f), (0.37f, 0.35f), (0.4f, 0.32f), (0.66f, 0.32f), (0.69f, 0.35f),
                    (0.73f, 0.35f), (0.76f, 0.32f), (0.92f, 0.32f), (0.96f, 0.28f)],
                9, color);
        }
    }

    public static void Tyres(MeshBuilder mesh, int seed)
    {
        var random = new SeededRandom(seed);
        foreach (var (x, z, count) in (ReadOnlySpan<(float, float, int)>)[(-0.42f, 0f, 3), (0.46f, 0.16f, 2)])
        {
            for (var i = 0; i < count; i++)
            {
                var at = new Vector3(x + random.Next(-0.05f, 0.05f), i * 0.24f, z + random.Next(-0.05f, 0.05f));
                mesh.Turned(
                    at, Vector3.Up, [(0f, 0.38f), (0.05f, 0.45f), (0.19f, 0.45f), (0.24f, 0.38f), (0.24f, 0.22f), (0.1f, 0.2f)], 10,
                    i == 1 ? SceneryColors.Red : SceneryColors.Rubber);
            }
        }
    }

    /// <summary>An anti-tank obstacle of three crossed beams.</summary>
    public static void Hedgehog(MeshBuilder mesh, int seed)
    {
        using var _ = mesh.At(new Vector3(0f, 0.56f, 0f), Quaternion.Euler(0f, seed * 37f % 360f, 0f));
        for (var beam = 0; beam < 3; beam++)
        {
            using (mesh.At(Vector3.Zero, Quaternion.Euler(45f, beam * 120f, 0f)))
                mesh.Box(new Vector3(-0.1f, -0.1f, -0.85f), new Vector3(0.1f, 0.1f, 0.85f), SceneryColors.Rust, 0.03f);
        }
    }

    public static void Fence(MeshBuilder mesh, float length, int seed)
    {
        var random = new SeededRandom(seed);
        var posts = (int)(length / 1f) + 1;
        for (var i = 0; i < posts; i++)
        {
            using (mesh.At(new Vector3(i - (posts - 1) * 0.5f, 0f, 0f), Quaternion.Euler(random.Next(-8f, 8f), 0f, random.Next(-8f, 8f))))
                mesh.Box(new Vector3(-0.08f, 0f, -0.08f), new Vector3(0.08f, 0.95f, 0.08f), SceneryColors.Wood, 0.03f);
        }

        foreach (var height in (ReadOnlySpan<float>)[0.34f, 0.66f])
        {
            using (mesh.At(new Vector3(0f, height, 0.08f), Quaternion.Euler(0f, 0f, random.Next(-1.5f, 1.5f))))
                mesh.Box(new Vector3(length * -0.5f, 0f, -0.03f), new Vector3(length * 0.5f, 0.14f, 0.03f), SceneryColors.Plank, 0.02f);
        }
    }

    public static void Bush(MeshBuilder mesh, float size, Color color, int seed)
    {
        var random = new SeededRandom(seed);
        for (var i = 0; i < 3; i++)
        {
            var reach = size * random.Next(0.5f, 0.8f);
            var at = new Vector3(random.Next(-0.5f, 0.5f) * size, reach * 0.45f, random.Next(-0.5f, 0.5f) * size);
            mesh.Blob(
                at, new Vector3(reach, reach * 0.8f, reach), seed + i, Solids.Shade(color, random.Next(0.85f, 1.1f)), isSoft: true,
                rows: 3, columns: 6);
        }
    }

    /// <summary>A few blades of grass.</summary>
    public static void Tuft(MeshBuilder mesh, float size, Color color, int seed)
    {
        var random = new SeededRandom(seed);
        for (var i = 0; i < 5; i++)
        {
            var (turn, tall) = (i * 1.3f + random.Next(), size * random.Next(0.7f, 1.2f));
            var outward = new Vector3(MathF.Sin(turn), 0f, MathF.Cos(turn));
            var side = new Vector3(outward.z, 0f, -outward.x) * (size * 0.16f);
            var tip = outward * (size * 0.5f) + new Vector3(0f, tall, 0f);
            var (low, high) = (Solids.Shade(color, 0.62f), Solids.Shade(color, 1.25f));
            mesh.Triangle(new Vertex(-side, Vector3.Up, low), new Vertex(tip, Vector3.Up, high), new Vertex(side, Vector3.Up, low));
            mesh.Triangle(new Vertex(side, Vector3.Up, low), new Vertex(tip, Vector3.Up, high), new Vertex(-side, Vector3.Up, low));
        }
    }

    public static void Cactus(MeshBuilder mesh, float height, Color color)
    {
        const float radius = 0.26f;
        Stem(Vector3.Zero, height, radius);
        foreach (var (side, share) in (ReadOnlySpan<(float, float)>)[(-1f, 0.35f), (1f, 0.5f)])
        {
            var elbow = new Vector3(side * 0.62f, height * share, 0f);
            mesh.Turned(Vector3.Up * elbow.y, Vector3.Right * side, [(0f, 0.17f), (0.75f, 0.17f)], 5, color);
            Stem(elbow, height * 0.38f, 0.18f);
        }

        void Stem(Vector3 foot, float length, float width) =>
            mesh.Turned(foot, Vector3.Up, [(0f, width), (length - width * 0.6f, width), (length, width * 0.45f)], 6, color);
    }

    /// <summary>A round bale of hay that lies on its side.</summary>
    public static void HayBale(MeshBuilder mesh) =>
        mesh.Tube(new Vector3(-0.55f, 0.5f, 0f), new Vector3(0.55f, 0.5f, 0f), 0.56f, 8, SceneryColors.Straw);
}
