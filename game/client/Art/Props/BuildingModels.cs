using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Meshes;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Art.Props;

/// <summary>Houses, tents, towers, piers and boats. Each is built on the ground around the origin.</summary>
public static class BuildingModels
{
    /// <summary>Adds a cottage with a tiled roof, low enough to hide no more of the ground behind it than a wall does.</summary>
    public static void House(MeshBuilder mesh, Vector2 size, Color plaster, Color roof, int seed)
    {
        const float eaves = 1.75f, rise = 1.05f;
        var random = new SeededRandom(seed);
        using var _ = mesh.At(Vector3.Zero, Quaternion.Euler(0f, size.x >= size.y ? 0f : 90f, 0f));
        var (x, z) = (MathF.Max(size.x, size.y) * 0.5f, MathF.Min(size.x, size.y) * 0.5f);
        mesh.Box(new Vector3(-x, 0f, -z), new Vector3(x, 0.3f, z), SceneryColors.Rock);
        (x, z) = (x - 0.1f, z - 0.1f);
        mesh.Box(new Vector3(-x, 0.3f, -z), new Vector3(x, eaves, z), Solids.Shade(plaster, 1.2f), 0.01f);
        foreach (var yaw in (ReadOnlySpan<float>)[0f, 180f])
        {
            using var half = mesh.At(Vector3.Zero, Quaternion.Euler(0f, yaw, 0f));
            mesh.Triangle(new Vector3(x, eaves, -z), new Vector3(x, eaves + rise, 0f), new Vector3(x, eaves, z), plaster);
            AddRoofSlope(mesh, x + 0.15f, new Vector3(0f, eaves, -z - 0.12f), Vector3.Up * (eaves + rise + 0.05f), roof, random);
            AddOpening(0f, 0.3f, 0.05f, SceneryColors.Wood);
            AddOpening(x * -0.6f, 0.32f, 0.7f, SceneryColors.Window);
            AddOpening(x * 0.6f, 0.32f, 0.7f, SceneryColors.Window);
        }

        var ridge = Vector3.Up * (eaves + rise);
        mesh.Ridge(ridge + Vector3.Right * (-x - 0.2f), ridge + Vector3.Right * (x + 0.2f), 0.4f, 0.2f, Solids.Shade(roof, 0.85f));
        var chimney = new Vector2(x * random.Pick(-0.5f, 0.5f), z * 0.35f);
        mesh.Loft(Outline.Rectangle(Vector2.One * 0.6f).Moved(chimney), eaves, ridge.y + 0.3f, SceneryColors.Brick);
        mesh.Sheet(Outline.Rectangle(Vector2.One * 0.32f).Moved(chimney), ridge.y + 0.32f, SceneryColors.Rubber);

        void AddOpening(float center, float halfWidth, float sill, Color color)
        {
            var (left, right, depth) = (center - halfWidth, center + halfWidth, -z - 0.11f);
            mesh.Quad(new Vector3(left, sill, depth), new(left, 1.35f, depth), new(right, 1.35f, depth), new(right, sill, depth), color);
        }
    }

    /// <summary>Adds a square pyramid whose base is at a height.</summary>
    public static void PointedRoof(MeshBuilder mesh, float width, float bottom, Color color)
    {
        var outline = Outline.Rectangle(Vector2.One * width);
        var lift = Vector3.Up * bottom;
        for (var i = 0; i < outline.Count; i++)
            mesh.Triangle(outline[i].ToVector3() + lift, outline[i + 1].ToVector3() + lift, lift + Vector3.Up * (width * 0.4f), color);
    }

    public static void Tent(MeshBuilder mesh)
    {
        var (floor, eaves, ridge) = (Outline.Rectangle(new Vector2(3.8f, 2.7f)), 0.7f, 1.75f);
        mesh.Loft(floor, floor.Inset(0.12f), 0f, eaves, SceneryColors.Canvas, 0.01f);
        foreach (var yaw in (ReadOnlySpan<float>)[0f, 180f])
        {
            using var _ = mesh.At(Vector3.Zero, Quaternion.Euler(0f, yaw, 0f));
            var (corner, peak) = (new Vector3(1.85f, eaves, -1.3f), new Vector3(1.2f, ridge, 0f));
            var mirror = new Vector3(-1f, 1f, 1f);
            mesh.Quad(corner * mirror, peak * mirror, peak, corner, SceneryColors.Canvas);
            mesh.Triangle(corner, peak, new Vector3(corner.x, eaves, -corner.z), Solids.Shade(SceneryColors.Canvas, 0.92f));
            foreach (var x in (ReadOnlySpan<float>)[-0.6f, 0.6f])
                mesh.Ridge(new Vector3(x, eaves, corner.z), new Vector3(x, ridge, 0f), 0.14f, 0.05f, SceneryColors.Sack);
        }
    }

    public static void Watchtower(MeshBuilder mesh, Color roof)
    {
        var (feet, cabin) = (Outline.Rectangle(Vector2.One * 2f), Outline.Rectangle(Vector2.One * 1.9f));
        for (var i = 0; i < feet.Count; i++)
        {
            var top = feet[i].ToVector3() * 0.7f + Vector3.Up * 3.6f;
            mesh.Tube(feet[i].ToVector3(), top, 0.1f, 4, SceneryColors.Wood);
            mesh.Tube(feet[i].ToVector3(), feet[i + 1].ToVector3() * 0.8f + Vector3.Up * 2f, 0.06f, 3, SceneryColors.Wood);
        }

        mesh.Loft(cabin, 2f, 2.7f, SceneryColors.Plank);
        PointedRoof(mesh, 2.1f, 3.5f, roof);
    }

    /// <summary>Adds a plank pier from the origin along z.</summary>
    public static void Pier(MeshBuilder mesh, float length, int seed)
    {
        const float plank = 0.55f;
        var random = new SeededRandom(seed);
        for (var z = 0.35f; z < length; z += plank)
        {
            var board = Outline.Rectangle(random.Next(-1.1f, -1f), z, random.Next(1f, 1.1f), z + plank - 0.07f);
            mesh.Sheet(board, 0.35f, Solids.Shade(SceneryColors.Sack, random.Next(0.62f, 0.8f)));
        }

        for (var z = length; z > 1f; z -= 2.8f)
        {
            foreach (var x in (ReadOnlySpan<float>)[-1.1f, 1.1f])
                mesh.Turned(new Vector3(x, 0f, z), Vector3.Up, [(0f, 0.16f), (0.75f, 0.16f)], 5, SceneryColors.Bark);
        }
    }

    /// <summary>Adds a fishing boat, five units long.</summary>
    public static void Boat(MeshBuilder mesh, Color paint)
    {
        var deck = new Outline(
            new(0f, 2.7f), new(0.75f, 1.5f), new(0.95f, 0f), new(0.75f, -2.1f), new(-0.75f, -2.1f), new(-0.95f, 0f), new(-0.75f, 1.5f));
        mesh.Loft(deck.Scaled(0.8f, 0.88f), deck, 0f, 0.6f, paint, 0.05f);
        mesh.Sheet(deck.Inset(0.2f), 0.62f, Solids.Shade(SceneryColors.Sack, 0.8f));
        mesh.Box(new Vector3(-0.45f, 0.6f, -1.3f), new Vector3(0.45f, 1.3f, -0.1f), SceneryColors.Window);
        mesh.Box(new Vector3(-0.55f, 1.3f, -1.4f), new Vector3(0.55f, 1.45f, 0.05f), SceneryColors.Plaster);
        mesh.Tube(new Vector3(0f, 0.6f, 1f), new Vector3(0f, 2.4f, 1f), 0.06f, 4, SceneryColors.Wood);
    }

    /// <summary>Adds rows of tiles from the eaves up to the ridge, on the side that faces -z.</summary>
    private static void AddRoofSlope(MeshBuilder mesh, float halfLength, Vector3 eaves, Vector3 ridge, Color color, SeededRandom random)
    {
        const int rows = 4;
        var columns = (int)(halfLength * 3f);
        var width = Vector3.Right * (halfLength * 2f / columns);
        var normal = Vector3.Cross(ridge - eaves, Vector3.Right).Normalized;
        for (var row = 0; row < rows; row++)
        {
            var (lower, upper) = (Vector3.Lerp(eaves, ridge, (float)row / rows), Vector3.Lerp(eaves, ridge, (row + 1f) / rows));
            for (var column = 0; column < columns; column++)
            {
                var left = width * column - Vector3.Right * halfLength;
                var lit = Solids.Shade(color, random.Next(0.98f, 1.14f));
                var shaded = Solids.Shade(lit, 0.78f); // the row above overlaps it
                mesh.Quad(
                    new Vertex(lower + left, normal, lit), new Vertex(upper + left, normal, shaded),
                    new Vertex(upper + left + width, normal, shaded), new Vertex(lower + left + width, normal, lit));
            }
        }
    }
}
