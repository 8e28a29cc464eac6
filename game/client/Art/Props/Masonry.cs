using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Meshes;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Art.Props;

/// <summary>Walls, towers and ruins of coursed blocks. Each is built on the ground around the origin.</summary>
public static class Masonry
{
    public static readonly Bond Brick = new(Length: 0.8f, Height: 0.33f, Depth: 0.6f, Damage: 0.2f);
    public static readonly Bond Stone = new(Length: 1.15f, Height: 0.45f, Depth: 0.75f, Damage: 0.18f);
    public static readonly Bond Rampart = new(Length: 1.4f, Height: 0.53f, Depth: 1.3f, Damage: 0.08f);

    private const float Joint = 0.025f;

    /// <summary>Adds a wall. Only the top course is made of solid blocks; the others are quads on a core of mortar.</summary>
    public static void Wall(MeshBuilder mesh, Vector2 size, float height, Color color, Bond bond, int seed)
    {
        var random = new SeededRandom(seed);
        using var _ = mesh.At(Vector3.Zero, Quaternion.Euler(0f, size.x >= size.y ? 0f : 90f, 0f));
        var (length, depth) = (MathF.Max(size.x, size.y), MathF.Min(size.x, size.y));
        var top = height - bond.Height;
        AddCourses(mesh, Outline.Rectangle(new Vector2(length, depth)), top, color, bond, random);
        var rows = Math.Max(1, (int)MathF.Round(depth / bond.Depth));
        for (var row = 0; row < rows; row++)
        {
            var (near, far) = (depth * ((float)row / rows - 0.5f), depth * ((row + 1f) / rows - 0.5f));
            foreach (var (from, to) in Blocks(length, bond, row))
            {
                var block = Outline.Rectangle(from - length * 0.5f + Joint, near + Joint, to - length * 0.5f - Joint, far - Joint);
                if (random.Next() < bond.Damage)
                    mesh.Sheet(block, top + 0.04f, Weathered(color, random));
                else
                    mesh.Loft(block, top, top + bond.Height * random.Next(0.8f, 1.2f), Weathered(color, random), 0.05f);
            }
        }

        for (var i = 0; i < 3; i++)
        {
            var z = random.Pick(-1f, 1f) * (depth * 0.5f + random.Next(0.1f, 0.4f));
            var position = new Vector3(random.Next(-0.5f, 0.5f) * length, 0f, z);
            using (mesh.At(position, Quaternion.Euler(0f, random.Next(0f, 90f), 0f)))
                mesh.Loft(Outline.Rectangle(new Vector2(random.Next(0.25f, 0.5f), 0.25f)), 0f, 0.18f, Weathered(color, random), 0.04f);
        }
    }

    /// <summary>Adds a square tower with a pointed roof.</summary>
    public static void Tower(MeshBuilder mesh, float width, float height, Color color, Color roof)
    {
        var outline = Outline.Rectangle(Vector2.One * width);
        AddCourses(mesh, outline, height, color, Rampart, new SeededRandom(1));
        mesh.Loft(outline.Inset(-0.08f), height, height + 0.22f, Solids.Shade(color, 1.05f));
        BuildingModels.PointedRoof(mesh, width - 0.3f, height + 0.22f, roof);
    }

    /// <summary>Adds the walls of a house whose roof has fallen in.</summary>
    public static void Ruin(MeshBuilder mesh, Vector2 size, Color color, Color roof, int seed)
    {
        const float thickness = 0.6f;
        var random = new SeededRandom(seed);
        var bond = Stone with { Damage = 0.4f };
        foreach (var side in (ReadOnlySpan<float>)[-0.5f, 0.5f])
        {
            using (mesh.At(Vector3.Forward * (side * (size.y - thickness))))
                Wall(mesh, new Vector2(size.x, thickness), random.Next(1.5f, 2.2f), color, bond, random.Next(1000));

            using (mesh.At(Vector3.Right * (side * (size.x - thickness))))
                Wall(mesh, new Vector2(thickness, size.y - 2f * thickness), random.Next(1.5f, 2.2f), color, bond, random.Next(1000));
        }

        for (var i = 0; i < 6; i++)
        {
            var heap = new Vector3(random.Next(-0.25f, 0.25f) * size.x, 0.4f, random.Next(-0.2f, 0.2f) * size.y);
            var radii = new Vector3(0.8f, 0.6f, 0.7f) * random.Next(0.6f, 1.2f);
            mesh.Blob(heap, radii, seed + i, random.Pick(roof, color), rows: 3, columns: 5);
        }

        for (var i = -1; i <= 1; i++)
        {
            var rotation = Quaternion.Euler(random.Next(-16f, 16f), random.Next(-18f, 18f), 0f);
            using (mesh.At(new Vector3(size.x * 0.22f * i, 1.25f, 0f), rotation))
                mesh.Box(new Vector3(-0.11f, 0f, size.y * -0.42f), new Vector3(0.11f, 0.2f, size.y * 0.42f), SceneryColors.Wood, 0.03f);
        }
    }

    private static void AddCourses(MeshBuilder mesh, Outline outline, float height, Color color, Bond bond, SeededRandom random)
    {
        mesh.Loft(outline.Inset(Joint), 0f, height, Solids.Shade(color, 0.7f), 0.01f);
        var courses = Math.Max(1, (int)MathF.Round(height / bond.Height));
        for (var side = 0; side < outline.Count; side++)
        {
            var along = outline[side + 1] - outline[side];
            var (start, direction) = (outline[side].ToVector3(), along.Normalized.ToVector3());
            for (var course = 0; course < courses; course++)
            {
                var (bottom, top) = (Vector3.Up * (height * course / courses), Vector3.Up * (height * (course + 1) / courses - 2f * Joint));
                foreach (var (from, to) in Blocks(along.Length, bond, course))
                {
                    var (a, b) = (start + direction * (from + Joint), start + direction * (to - Joint));
                    mesh.Quad(a + bottom, b + bottom, b + top, a + top, Solids.Shade(Weathered(color, random), 1.15f));
                }
            }
        }
    }

    /// <summary>Divides a course into blocks; odd courses are offset by half a block.</summary>
    private static IEnumerable<(float From, float To)> Blocks(float length, Bond bond, int course)
    {
        var count = Math.Max(1, (int)MathF.Round(length / bond.Length));
        var (width, shift) = (length / count, course % 2 * 0.5f);
        for (var i = -shift; i < count; i++)
            yield return (MathF.Max(0f, i * width), MathF.Min(length, (i + 1f) * width));
    }

    private static Color Weathered(Color color, SeededRandom random) =>
        Solids.Shade(Color.Lerp(color, SceneryColors.Concrete, random.Next(0f, 0.18f)), random.Next(0.86f, 1.06f));

    /// <summary>The size of a wall's blocks, and the share of its top course that is missing.</summary>
    public readonly record struct Bond(float Length, float Height, float Depth, float Damage);
}
