using Grimtread.Client.Art.Props;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;
using Vek.Engine.Meshes;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Art.Terrain;

/// <summary>
/// The static look of a map, with light and shadows baked in: a few meshes, each with the ground texture it shows, or null.
/// </summary>
internal sealed record BakedMap(IReadOnlyList<(Mesh Mesh, Texture? Ground)> Parts);

/// <summary>Merges everything that stands still on a map into a few meshes and bakes its lighting. Runs on a worker thread.</summary>
internal sealed class MapBaker
{
    // The playing field is painted finely, the outskirts that the camera sees from its edge coarsely.
    private const float FieldUnitsPerPixel = 0.075f;
    private const float OutskirtsUnitsPerPixel = 0.17f;
    private const float DraftPixelScale = 5f;

    // Light from the sunlit ground, which keeps the shaded sides of walls from turning black.
    private static readonly Color Bounce = new(0.95f, 0.82f, 0.68f);

    private readonly SceneryChunks _chunks = new();
    private readonly SeededRandom _random = new(23);
    private readonly MapLayout _map;
    private readonly MapTheme _theme;
    private readonly SceneLight _sceneryLight;
    private readonly GroundPainter _painter;
    private readonly OutskirtsPainter _landscape;
    private readonly MapBorder _border;
    private readonly MeshBuilder[] _shadowCasters;

    public MapBaker(MapLayout map)
    {
        (_map, _theme) = (map, map.Theme);
        _sceneryLight = _theme.CreateLight() with { Ground = Bounce };
        _painter = new GroundPainter(map);
        _landscape = new OutskirtsPainter(map, _painter);
        foreach (var obstacle in map.Obstacles)
            _chunks.Place(obstacle.Position, obstacle.Rotation, mesh => ObstacleModels.Add(mesh, obstacle, _theme));

        foreach (var bump in map.Scenery.Hummocks)
            _chunks.Place(bump.Center.ToVector3(), Quaternion.Euler(0f, -bump.Angle, 0f), mesh => AddHummock(mesh, bump));

        _border = new MapBorder(map, _chunks);
        new OutskirtsProps(map, _landscape, _chunks, _border.Height).Scatter();
        _shadowCasters = [.. _chunks.Meshes.Select(chunk => chunk.Clone()), TreeShadows()];
        ScatterDetails(); // too small to cast shadows
    }

    public BakedMap Bake(ParallelOptions options)
    {
        var shade = new ShadeBaker(_shadowCasters) { ParallelOptions = options };
        var scenery = _chunks.Meshes.Select(chunk => Lit(chunk, mesh => shade.Light(mesh, _sceneryLight)));
        return WithGround(scenery, shade, pixelScale: 1f);
    }

    /// <summary>Bakes the same parts in a fraction of the time, without shadows and with coarse ground textures.</summary>
    public BakedMap BakeDraft()
    {
        var scenery = _chunks.Meshes.AsParallel().AsOrdered().Select(chunk => Lit(chunk, mesh => mesh.Change(Unshadowed)));
        return WithGround(scenery, new ShadeBaker(), DraftPixelScale);

        Vertex Unshadowed(Vertex vertex) => new(vertex.Position, vertex.Normal, _sceneryLight.On(vertex.Color, vertex.Normal));
    }

    private Mesh Lit(MeshBuilder chunk, Action<MeshBuilder> light)
    {
        var mesh = chunk.Clone();
        light(mesh);
        mesh.Change(vertex => new Vertex(
            vertex.Position, vertex.Normal, Solids.Shade(vertex.Color, _landscape.BrightnessAt(vertex.Position.ToVector2()))));
        return mesh.Build("scenery");
    }

    private BakedMap WithGround(IEnumerable<Mesh> scenery, ShadeBaker shade, float pixelScale)
    {
        var light = _theme.CreateLight();
        var field = new GroundTexture(_border.Field, shade, light);
        var outskirts = new GroundTexture(_landscape.Area, shade, light) { Height = _border.Height };
        return new BakedMap(
        [
            (field.BuildMesh("ground"), field.Paint("ground", FieldUnitsPerPixel * pixelScale, _painter.ColorAt)),
            (_border.BuildOuterGround(outskirts, _landscape.Area),
                outskirts.Paint("outskirts", OutskirtsUnitsPerPixel * pixelScale, _landscape.ColorAt)),
            .. scenery.Select(mesh => (mesh, (Texture?)null)),
        ]);
    }

    private void Scatter(Vector2 point, Action<MeshBuilder> add) =>
        _chunks.Place(point.ToVector3(), Quaternion.Euler(0f, _random.Next(0f, 360f), 0f), add);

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
            mesh.Tube(
                center - half, center + half, radius * 1.1f, 6, Color.Lerp(_theme.Road, SceneryColors.Wood, _random.Next(0.35f, 0.6f)));
        }
    }

    /// <summary>Grass and flowers where the ground is green, pebbles elsewhere, and scrub at the foot of obstacles.</summary>
    private void ScatterDetails()
    {
        var count = (int)(_map.Bounds.width * _map.Bounds.height / 5f);
        for (var i = 0; i < count; i++)
        {
            var (point, seed) = (_map.RandomPoint(_random), i);
            var clearance = _map.DistanceToObstacle(point);
            if (!_painter.IsWild(point) || clearance < 0.1f)
                continue;

            var isGreen = _painter.Greenness(point) > 0.4f;
            if (clearance < 0.5f)
                Scatter(point, mesh => PropModels.Bush(mesh, _random.Next(0.5f, 0.75f), _theme.Trees[0].Color, seed));
            else if (isGreen && _theme.Flowers.A > 0f && i % 3 == 0)
                Scatter(point, AddFlowers);
            else if (isGreen || i % 9 == 0)
                Scatter(point, mesh => PropModels.Tuft(mesh, _random.Next(0.45f, 0.75f), _theme.Grass, seed));
            else if (clearance < 1.6f || i % 7 == 0)
                Scatter(point, AddPebbles);
        }
    }

    private void AddPebbles(MeshBuilder mesh)
    {
        var color = Color.Lerp(_theme.Rock, _theme.Soil, 0.5f);
        var largest = _map.Scenery.Ground == GroundType.Rubble ? 2f : 1.6f;
        for (var i = 1; i <= 3; i++)
        {
            var size = new Vector3(0.16f, 0.08f, 0.13f) * (_random.Next(1f, largest) / MathF.Sqrt(i));
            var center = new Vector3(_random.Next(-0.45f, 0.45f), 0.03f, _random.Next(-0.45f, 0.45f));
            mesh.Blob(center, size, _random.Next(1000), color, isSoft: true, rows: 2, columns: 5);
        }
    }

    private void AddFlowers(MeshBuilder mesh)
    {
        for (var i = 0; i < 4; i++)
            mesh.Sheet(Outline.Circle(0.1f, 4, new Vector2(_random.Next(-0.5f, 0.5f), _random.Next(-0.5f, 0.5f))), 0.15f, _theme.Flowers);
    }

    /// <summary>Builds proxy geometry for the forests' trees, which are drawn separately but need baked shadows.</summary>
    private MeshBuilder TreeShadows()
    {
        var shadows = new MeshBuilder();
        foreach (var tree in _map.Forests.SelectMany(forest => forest))
        {
            var crown = new Vector3(1.1f, 0.8f, 1.1f) * tree.Scale;
            shadows.Blob(tree.Position + Vector3.Up * (1.8f * tree.Scale), crown, 3, Color.White, rows: 4, columns: 7);
        }

        return shadows;
    }
}
