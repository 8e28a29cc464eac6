using System.Runtime.CompilerServices;
using Grimtread.Client.Art.Props;
using Grimtread.Model.Maps;
using Vek.Core.Geometry;
using Vek.Engine.Meshes;
using Vek.Simulation.Obstacles;

namespace Grimtread.Client.Art.Terrain;

/// <summary>An obstacle of the map's configuration with the look that the scenery gives it.</summary>
internal sealed record MapObstacle(ObstacleConfig Config, ObstacleLook Look)
{
    public bool IsRound => Config.ShapeType == ShapeType.Circle;

    public Vector2 Size => IsRound ? Vector2.One * (Config.CircleRadius * 2f) : Config.RectSize;

    public Vector3 Position => new(Config.CenterPosition.x, 0f, Config.CenterPosition.y);

    public Quaternion Rotation => Quaternion.Euler(0f, float.RadiansToDegrees(MathF.Atan2(Up.x, Up.y)), 0f);

    private Vector2 Up => Config.RectUpDirection;

    /// <summary>The distance from the obstacle's outline; negative inside.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public float DistanceTo(Vector2 point)
    {
        var offset = point - Config.CenterPosition;
        if (IsRound)
            return offset.Length - Config.CircleRadius;

        var x = MathF.Abs(offset.x * Up.y - offset.y * Up.x) - Size.x * 0.5f;
        var y = MathF.Abs(offset.x * Up.x + offset.y * Up.y) - Size.y * 0.5f;
        return new Vector2(MathF.Max(x, 0f), MathF.Max(y, 0f)).Length + MathF.Min(MathF.Max(x, y), 0f);
    }
}

/// <summary>A tree's model (an index into <see cref="MapLayout.TreeModels"/>) and pose.</summary>
internal readonly record struct TreePlacement(int Kind, Vector3 Position, float Yaw, float Scale);

/// <summary>A map's configuration, scenery and theme, with the distance queries that placing decoration needs.</summary>
/// <remarks>The queries are optimised from their first call: a map's load waits for them and ends before the JIT tiers up.</remarks>
internal sealed class MapLayout
{
    public const float LaneHalfWidth = 2.5f;

    private const float TreeSpacing = 1.75f;

    private readonly Vector2[][] _lanes;

    public MapLayout(MapConfig config)
    {
        Config = config;
        Scenery = MapScenery.Load(config.ConfigId);
        Theme = MapTheme.Load(MapConfig.GetMapScene(config.ConfigId));
        var looks = Scenery.Looks.SelectMany(look => look.Value.Select(id => (id, look.Key))).ToDictionary();
        Obstacles = [.. (config.StaticObstacles ?? []).Select(WithLook)];
        MovableObstacles = [.. config.DynamicObstacles.Select(WithLook)];
        _lanes = [.. Scenery.Lanes.Select(lane => Smooth(Smooth(lane)))];
        TreeModels = [.. Theme.Trees.Select((kind, index) => Trees.Build(kind.Shape, kind.Color, seed: index * 4 + 1))];
        Forests = [.. Scenery.Forests.Select(PlantForest)];

        MapObstacle WithLook(ObstacleConfig obstacle) => new(obstacle, looks.GetValueOrDefault(obstacle.ObstacleId));
    }

    public MapConfig Config { get; }

    public MapScenery Scenery { get; }

    public MapTheme Theme { get; }

    public Rect Bounds => Config.WorldBoundary;

    public IReadOnlyList<MapObstacle> Obstacles { get; }

    public IReadOnlyList<MapObstacle> MovableObstacles { get; }

    /// <summary>The trees of each outline in <see cref="MapScenery.Forests"/>.</summary>
    public IReadOnlyList<TreePlacement[]> Forests { get; }

    /// <summary>A model for each of the theme's kinds of tree.</summary>
    public IReadOnlyList<MeshBuilder> TreeModels { get; }

    /// <summary>The map's bounds, grown by a margin on each side.</summary>
    public Rect BoundsWith(float margin) =>
        new(Bounds.x - margin, Bounds.y - margin, Bounds.width + 2 * margin, Bounds.height + 2 * margin);

    /// <summary>The margin by which the map's bounds must grow to reach a point; negative inside them.</summary>
    public float DistanceOutside(Vector2 point) =>
        MathF.Max(MathF.Max(Bounds.minX - point.x, point.x - Bounds.maxX), MathF.Max(Bounds.minY - point.y, point.y - Bounds.maxY));

    /// <summary>The distance from the centre line of the nearest road.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public float DistanceToLane(Vector2 point)
    {
        var nearest = float.MaxValue;
        foreach (var lane in _lanes)
        {
            for (var i = 1; i < lane.Length; i++)
                nearest = MathF.Min(nearest, DistanceToSegment(point, lane[i - 1], lane[i]));
        }

        return nearest;
    }

    /// <summary>The distance from the outline of the nearest forest; negative inside.</summary>
    public float DistanceToForest(Vector2 point)
    {
        var nearest = Bounds.width;
        foreach (var outline in Scenery.Forests)
            nearest = MathF.Min(nearest, DistanceToOutline(point, outline));

        return nearest;
    }

    /// <summary>The distance from the nearest obstacle; negative inside one.</summary>
    public float DistanceToObstacle(Vector2 point) => Obstacles.Concat(MovableObstacles).Min(obstacle => obstacle.DistanceTo(point));

    public Vector2 RandomPoint(SeededRandom random, float margin = 0f)
    {
        var area = BoundsWith(margin);
        return new Vector2(random.Next(area.minX, area.maxX), random.Next(area.minY, area.maxY));
    }

    private TreePlacement TreeAt(Vector2 point, SeededRandom random) =>
        new(random.Next(Theme.Trees.Count), new Vector3(point.x, 0f, point.y), random.Next(0f, 360f), random.Next(0.95f, 1.3f));

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static float DistanceToOutline(Vector2 point, Vector2[] outline)
    {
        var nearest = float.MaxValue;
        for (var i = 0; i < outline.Length; i++)
            nearest = MathF.Min(nearest, DistanceToSegment(point, outline[i], outline[(i + 1) % outline.Length]));

        return Geometry2d.IsPointInsidePolygon(point, outline) ? -nearest : nearest;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static float DistanceToSegment(Vector2 point, Vector2 from, Vector2 to)
    {
        var (along, offset) = (to - from, point - from);
        var share = MathOperations.Clamp01((offset.x * along.x + offset.y * along.y) / (along.x * along.x + along.y * along.y));
        return (offset - along * share).Length;
    }

    /// <summary>Rounds a polyline by cutting each of its corners.</summary>
    private static Vector2[] Smooth(Vector2[] line) =>
    [
        line[0],
        .. line.Zip(line.Skip(1), (from, to) => new[] { from * 0.75f + to * 0.25f, from * 0.25f + to * 0.75f }).SelectMany(pair => pair),
        line[^1],
    ];

    private TreePlacement[] PlantForest(Vector2[] outline, int index)
    {
        var random = new SeededRandom(index + 5);
        var box = Rect.Around(outline);
        var trees = new List<TreePlacement>();
        var shift = 0f;
        for (var y = box.minY; y <= box.maxY; y += TreeSpacing * 0.87f)
        {
            shift = TreeSpacing * 0.5f - shift;
            for (var x = box.minX + shift; x <= box.maxX; x += TreeSpacing)
            {
                var point = new Vector2(x + random.Next(-0.35f, 0.35f), y + random.Next(-0.35f, 0.35f));
                if (DistanceToOutline(point, outline) < -0.3f && DistanceToObstacle(point) > 0f)
                    trees.Add(TreeAt(point, random));
            }
        }

        return [.. trees];
    }
}
