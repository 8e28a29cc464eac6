using Grimtread.Client.Art.Terrain;
using Grimtread.Model.Maps;
using Vek.Core.Geometry;
using Vek.Simulation.Obstacles;

namespace Grimtread.Tools.Maps;

/// <summary>Answers obstacle clearance and mud queries for points on a map.</summary>
public sealed class MapGround(MapConfig map, MapScenery scenery)
{
    private const float BoxRadius = 1;

    private readonly IReadOnlyList<ObstacleConfig> _obstacles = [.. map.StaticObstacles ?? [], .. BlockingBoxes(map)];

    /// <summary>Returns the distance to the nearest obstacle in world units; negative inside an obstacle.</summary>
    public float Clearance(Vector2 point) => _obstacles.Count == 0 ? float.MaxValue : _obstacles.Min(obstacle => Distance(obstacle, point));

    public bool IsMuddy(Vector2 point) => scenery.Mud.Exists(puddle => Vector2.Distance(puddle.Center, point) < puddle.Radius);

    /// <summary>
    /// Returns the boxes as obstacles. The bots of the wave mode neither shoot boxes nor collect their contents, so they must drive around
    /// them.
    /// </summary>
    private static IEnumerable<ObstacleConfig> BlockingBoxes(MapConfig map) => map.Chests
        .Where(chest => map.ConfigId == MapConfig.Identifier.BattleIO01 && chest.ChestType == ChestType.Chest)
        .Select(chest => new Vector2(chest.X, chest.Y))
        .Select(center => new ObstacleConfig { ShapeType = ShapeType.Circle, CircleRadius = BoxRadius, CenterPosition = center });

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
