using Grimtread.Client.Art.Terrain;
using Grimtread.Model.Maps;
using Vek.Core.Geometry;
using Vek.Simulation.Obstacles;

namespace Grimtread.Tools.Maps;

/// <summary>Where there is room on a map, and where the ground is soft.</summary>
public sealed class MapGround(MapConfig map, MapScenery scenery)
{
    private readonly IReadOnlyList<ObstacleConfig> _obstacles = map.StaticObstacles ?? [];

    /// <summary>How far the nearest obstacle is; below zero inside of one.</summary>
    public float Clearance(Vector2 point) => _obstacles.Count == 0 ? float.MaxValue : _obstacles.Min(obstacle => Distance(obstacle, point));

    public bool IsMuddy(Vector2 point) => scenery.Mud.Exists(puddle => Vector2.Distance(puddle.Center, point) < puddle.Radius);

    private static float Distance(ObstacleConfig obstacle, Vector2 point)
    {
        var offset = point - obstacle.CenterPosition;
        if (obstacle.ShapeType == ShapeType.Circle)
            return offset.Length - obstacle.CircleRadius;

        var along = obstacle.RectUpDirection.Normalized;
        var beside = new Vector2(
            MathF.Abs(Vector2.Dot(offset, along.PerpendicularClockwise())) - obstacle.RectSize.x / 2,
            MathF.Abs(Vector2.Dot(offset, along)) - obstacle.RectSize.y / 2);
        return new Vector2(Math.Max(beside.x, 0), Math.Max(beside.y, 0)).Length + Math.Min(Math.Max(beside.x, beside.y), 0);
    }
}
