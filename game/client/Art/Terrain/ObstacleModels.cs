using Grimtread.Client.Art.Props;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Meshes;

namespace Grimtread.Client.Art.Terrain;

/// <summary>Builds an obstacle's model to the size of its collision shape.</summary>
internal static class ObstacleModels
{
    /// <summary>Blend of the props' paint toward iron grey, 0 to 1, so that scenery never competes with the team colours.</summary>
    private const float Weathering = 0.35f;

    private const float IntactHouseShare = 0.55f;

    /// <summary>Adds the model around the builder's current origin.</summary>
    public static void Add(MeshBuilder mesh, MapObstacle obstacle, MapTheme theme)
    {
        var (size, seed) = (obstacle.Size, (int)obstacle.Config.ObstacleId);
        var random = new SeededRandom(seed * 7 + 3);
        switch (obstacle.Look)
        {
            case ObstacleLook.Cliff:
                break; // MapBorder builds all four sides as one
            case ObstacleLook.Wall:
                Masonry.Wall(mesh, size, 1.8f, theme.Wall, Masonry.Stone, seed);
                break;
            case ObstacleLook.Bricks:
                Masonry.Wall(mesh, size, 1.7f, SceneryColors.Brick, Masonry.Brick, seed);
                break;
            case ObstacleLook.Container:
                var paint = random.Pick(SceneryColors.Teal, SceneryColors.Rust, SceneryColors.Ochre);
                PropModels.Container(mesh, size, 2.1f, Color.Lerp(paint, SceneryColors.Iron, Weathering));
                break;
            case ObstacleLook.Ruin when random.Next() < IntactHouseShare:
                BuildingModels.House(mesh, size, SceneryColors.Plaster, theme.Roof, seed);
                break;
            case ObstacleLook.Ruin:
                Masonry.Ruin(mesh, size, theme.Wall, theme.Roof, seed);
                break;
            case ObstacleLook.Sandbags:
                PropModels.Sandbags(mesh, size, seed);
                break;
            case ObstacleLook.Water:
                Shore(mesh, size, theme, random);
                break;
            case ObstacleLook.Crates:
                Scaled(size.x / 1.9f, PropModels.Crates);
                break;
            case ObstacleLook.Barrels:
                Scaled(size.x / 1.4f, PropModels.Barrels);
                break;
            case ObstacleLook.Tyres:
                Scaled(size.x / 1.7f, PropModels.Tyres);
                break;
            case ObstacleLook.Hedgehog:
                Scaled(size.x / 1.4f, PropModels.Hedgehog);
                break;
            default:
                Rocks(mesh, size.x * 0.5f, theme.Rock, seed);
                break;
        }

        void Scaled(float scale, Action<MeshBuilder, int> add)
        {
            using (mesh.At(Vector3.Zero, Quaternion.Euler(0f, random.Next(0f, 360f), 0f), Vector3.One * scale))
                add(mesh, seed);
        }
    }

    /// <summary>A boulder with smaller stones at its foot. Their outline stays within 0.3 units of the collision circle.</summary>
    private static void Rocks(MeshBuilder mesh, float radius, Color color, int seed)
    {
        var random = new SeededRandom(seed);
        mesh.Blob(
            new Vector3(0f, 0.3f, 0f) * radius, new Vector3(1f, random.Next(0.7f, 0.95f), random.Next(0.8f, 1f)) * radius, seed, color);

        // A low ledge fills the circle where the boulder is narrower.
        mesh.Blob(
            new Vector3(0f, 0.08f, 0f) * radius, new Vector3(1.04f, 0.26f, 1.04f) * radius, seed + 5, Solids.Shade(color, 0.96f),
            columns: 11, unevenness: 0.07f);
        for (var i = 1; i <= 4; i++)
        {
            var (turn, size) = (random.Next(0f, MathF.Tau), radius * random.Next(0.24f, 0.4f));
            var reach = size * 1.16f; // of the vertex that stands out most
            var at = new Vector3(MathF.Sin(turn), 0f, MathF.Cos(turn)) * (radius + 0.2f - reach);
            mesh.Blob(
                at + new Vector3(0f, size * 0.5f, 0f), new Vector3(size, size * 0.9f, size), seed + i,
                Solids.Shade(color, random.Next(0.9f, 1.1f)), rows: 4, columns: 6);
        }
    }

    /// <summary>Stones around a pond or canal: vehicles stop at them, shots fly over.</summary>
    private static void Shore(MeshBuilder mesh, Vector2 size, MapTheme theme, SeededRandom random)
    {
        var water = size.x == size.y ? Outline.Circle(size.x * 0.5f, 12) : Outline.Rectangle(size);
        var outline = water.Inset(0.1f); // so that no stone reaches far beyond what is solid
        for (var side = 0; side < outline.Count; side++)
        {
            var (from, along) = (outline[side], outline[side + 1] - outline[side]);
            for (var distance = 0f; distance < along.Length; distance += random.Next(0.6f, 1.5f))
            {
                var (point, radius) = (from + along.Normalized * distance, random.Next(0.2f, 0.42f));
                mesh.Blob(
                    new Vector3(point.x, radius * 0.2f, point.y), new Vector3(radius, radius * 0.7f, radius), random.Next(1000), theme.Rock,
                    rows: 3, columns: 5);
            }
        }
    }
}
