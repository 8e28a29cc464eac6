using Grimtread.Client.Art.Props;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;
using Vek.Engine.Meshes;

namespace Grimtread.Client.Art.Terrain;

/// <summary>The static look of a map, with light and shadows baked in: a few meshes, each with the ground texture it shows, or null.</summary>
internal sealed record BakedMap(IReadOnlyList<(Mesh Mesh, Texture? Ground)> Parts);

/// <summary>Merges everything that stands still on a map into a few meshes and bakes its lighting. Runs on a worker thread.</summary>
internal sealed class MapBaker(MapLayout map)
{
    private const float ChunkSize = 16f;

    // The playing field is painted finely, the surroundings that the camera sees from its edge coarsely.
    private const float FieldMargin = 1f;
    private const float FieldUnitsPerPixel = 0.075f;
    private const float SurroundingsMargin = 44f;
    private const float SurroundingsUnitsPerPixel = 0.25f;
    private const float DecoratedMargin = 24f;

    private readonly Dictionary<(int, int), MeshBuilder> _chunks = [];
    private readonly GroundPainter _painter = new(map);
    private readonly SeededRandom _random = new(23);
    private readonly MapTheme _theme = map.Theme;

    public BakedMap Bake()
    {
        foreach (var obstacle in map.Obstacles)
            Place(obstacle.Config.CenterPosition, obstacle.Rotation, mesh => ObstacleModels.Add(mesh, obstacle, _theme));

        foreach (var bump in map.Scenery.Hummocks)
            Place(bump.Center, Quaternion.Euler(0f, -bump.Angle, 0f), mesh => AddHummock(mesh, bump));

        RaiseSurroundings();
        var light = _theme.CreateLight();
        var shade = new ShadeBaker(_chunks.Values.Append(TreeShadows()));
        ScatterDetails(); // too small to cast shadows

        var field = new GroundTexture(map.BoundsWith(FieldMargin), shade, light);
        var surroundings = new GroundTexture(map.BoundsWith(SurroundingsMargin), shade, light);
        foreach (var chunk in _chunks.Values)
            shade.Light(chunk, light);

        return new BakedMap(
        [
            (field.BuildMesh("ground"), field.Paint("ground", FieldUnitsPerPixel, _painter.ColorAt)),
            (BuildFrame(surroundings), surroundings.Paint("surroundings", SurroundingsUnitsPerPixel, _painter.ColorAt)),
            .. _chunks.Values.Select(chunk => (chunk.Build("scenery"), (Texture?)null)),
        ]);
    }

    private void Place(Vector2 point, Quaternion rotation, Action<MeshBuilder> add)
    {
        var key = ((int)MathF.Floor(point.x / ChunkSize), (int)MathF.Floor(point.y / ChunkSize));
        if (!_chunks.TryGetValue(key, out var chunk))
            _chunks[key] = chunk = new MeshBuilder();

        using (chunk.At(new Vector3(point.x, 0f, point.y), rotation))
            add(chunk);
    }

    private void Scatter(Vector2 point, Action<MeshBuilder> add) => Place(point, Quaternion.Euler(0f, _random.Next(0f, 360f), 0f), add);

    /// <summary>Adds a bump: logs that lie half buried across the road.</summary>
    private void AddHummock(MeshBuilder mesh, MapScenery.Bump bump)
    {
        const int logs = 4;
        var radius = bump.Size.y / (2 * logs);
        for (var i = 0; i < logs; i++)
        {
            var across = (i + 0.5f) / logs - 0.5f;
            var center = new Vector3(_random.Next(-0.2f, 0.2f), bump.Height * (0.55f - MathF.Abs(across)) - 0.05f, across * bump.Size.y);
            var half = Vector3.Right * (bump.Size.x * 0.5f);
            mesh.Tube(center - half, center + half, radius * 1.1f, 6, Color.Lerp(_theme.Road, SceneryColors.Wood, _random.Next(0.35f, 0.6f)));
        }
    }

    /// <summary>Adds rocks and trees beyond the map's border, taller farther out, so that the camera never shows an empty plain.</summary>
    private void RaiseSurroundings()
    {
        const float spacing = 5.4f;
        var area = map.BoundsWith(DecoratedMargin);
        for (var y = area.minY; y <= area.maxY; y += spacing)
        {
            for (var x = area.minX; x <= area.maxX; x += spacing)
            {
                var point = new Vector2(x + _random.Next(-1.6f, 1.6f), y + _random.Next(-1.6f, 1.6f));
                var distance = map.DistanceOutside(point);
                if (distance < 1.2f || _random.Next() < distance / (DecoratedMargin * 1.4f))
                    continue;

                if (distance > 4f && _random.Next() < _painter.Greenness(point) * 0.7f + 0.08f)
                {
                    Scatter(point, AddCopse);
                    continue;
                }

                var (radius, height) = (MathF.Min(distance + 1f, _random.Next(2.4f, 4f)), MathF.Min(1.4f + distance * 0.4f, _random.Next(2f, 5f)));
                Scatter(point, mesh => PropModels.Cliff(mesh, radius, height, _theme.Cliff, _random.Next(10_000)));
            }
        }
    }

    private void AddCopse(MeshBuilder mesh)
    {
        var leaf = Solids.Shade(SceneryColors.Leaf * _theme.Leaves, _theme.LeafGain * 0.78f);
        for (var i = 0; i < 3; i++)
        {
            var radius = _random.Next(1.1f, 1.8f);
            var center = new Vector3(MathF.Sin(i * 2.1f) * 1.5f, radius * 0.7f, MathF.Cos(i * 2.1f) * 1.5f);
            mesh.Blob(
                center, new Vector3(radius, radius * 0.95f, radius), _random.Next(1000), Solids.Shade(leaf, _random.Next(0.85f, 1.1f)),
                isSoft: true, rows: 4, columns: 7);
        }
    }

    /// <summary>Grass and flowers where the ground is green, pebbles elsewhere, and scrub at the foot of obstacles.</summary>
    private void ScatterDetails()
    {
        var count = (int)(map.Bounds.width * map.Bounds.height / 5f);
        for (var i = 0; i < count; i++)
        {
            var (point, seed) = (map.RandomPoint(_random), i);
            var clearance = map.DistanceToObstacle(point);
            if (!_painter.IsWild(point) || clearance < 0.1f)
                continue;

            if (clearance < 0.45f && i % 2 == 0)
                Scatter(point, mesh => PropModels.Bush(mesh, _random.Next(0.5f, 0.75f), seed));
            else if (_painter.Greenness(point) < 0.3f)
                Scatter(point, AddPebble);
            else if (_theme.Flowers.A > 0f && i % 3 == 0)
                Scatter(point, AddFlowers);
            else
                Scatter(point, mesh => PropModels.Tuft(mesh, _random.Next(0.35f, 0.6f), seed));
        }
    }

    private void AddPebble(MeshBuilder mesh)
    {
        var largest = map.Scenery.Ground == GroundType.Rubble ? 2.2f : 1.4f;
        var size = new Vector3(0.16f, 0.1f, 0.13f) * _random.Next(0.6f, largest);
        mesh.Blob(new Vector3(0f, 0.03f, 0f), size, _random.Next(1000), Solids.Shade(_theme.Rock, 1.1f), rows: 2, columns: 5);
    }

    private void AddFlowers(MeshBuilder mesh)
    {
        for (var i = 0; i < 4; i++)
            mesh.Sheet(Outline.Circle(0.08f, 4, new Vector2(_random.Next(-0.5f, 0.5f), _random.Next(-0.5f, 0.5f))), 0.15f, _theme.Flowers);
    }

    /// <summary>Builds proxy geometry for the forests' trees, which are drawn as instances but need baked shadows.</summary>
    private MeshBuilder TreeShadows()
    {
        var shadows = new MeshBuilder();
        foreach (var tree in map.Forests.SelectMany(forest => forest))
        {
            var crown = new Vector3(1.1f, 0.8f, 1.1f) * tree.Scale;
            shadows.Blob(tree.Position + Vector3.Up * (1.8f * tree.Scale), crown, 3, Color.White, rows: 4, columns: 7);
        }

        return shadows;
    }

    /// <summary>Builds the ground around the playing field as four quads, to avoid overdraw.</summary>
    private Mesh BuildFrame(GroundTexture ground)
    {
        var (inner, outer) = (Corners(map.BoundsWith(FieldMargin)), Corners(map.BoundsWith(SurroundingsMargin)));
        var frame = new MeshBuilder();
        for (var i = 0; i < inner.Count; i++)
            frame.Quad(ground.CornerAt(outer[i]), ground.CornerAt(outer[i + 1]), ground.CornerAt(inner[i + 1]), ground.CornerAt(inner[i]));

        return frame.Build("surroundings");

        static Outline Corners(Rect area) => Outline.Rectangle(area.minX, area.minY, area.maxX, area.maxY);
    }
}
