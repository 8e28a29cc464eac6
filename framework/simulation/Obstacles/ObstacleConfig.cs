using Newtonsoft.Json;
using Vek.Core.Geometry;
using Vek.Core.Json;

namespace Vek.Simulation.Obstacles;

/// <summary>Config of a map obstacle.</summary>
[Serializable]
[JsonType("obstacle_config")]
public class ObstacleConfig
{
    /// <summary>The obstacle's ID within the map, starting at 1. 0 means no obstacle.</summary>
    [JsonProperty("id")]
    public short ObstacleId { get; set; }

    /// <summary>The obstacle's shape, which must be a circle or a rectangle.</summary>
    [JsonProperty("type")]
    public ShapeType ShapeType { get; set; }

    [JsonProperty("radius")]
    public float CircleRadius { get; set; } = 1;

    [JsonProperty("center")]
    public Vector2 CenterPosition { get; set; }

    /// <summary>The rectangle's width (x) and length (y).</summary>
    [JsonProperty("size")]
    public Vector2 RectSize { get; set; } = Vector2.One;

    /// <summary>The direction of the rectangle's length axis, or the initial facing of a pushable circle.</summary>
    [JsonProperty("up")]
    public Vector2 RectUpDirection { get; set; } = Vector2.Up;

    /// <summary>When true, the obstacle blocks vehicles but not shots.</summary>
    [JsonProperty("shooting")]
    public bool IgnoreShooting { get; set; }

    public IShape CreateShape() => ShapeType switch
    {
        ShapeType.Circle => new Circle(CenterPosition, CircleRadius) { Direction = RectUpDirection },
        ShapeType.Rectangle => new Rectangle(CenterPosition, RectSize, RectUpDirection),
        _ => throw UnsupportedShape(),
    };

    internal Exception UnsupportedShape() => ShapeType is ShapeType.Line or ShapeType.Polygon
        ? new NotImplementedException($"{ShapeType} as the shape of obstacle {ObstacleId}")
        : new ArgumentOutOfRangeException(nameof(ShapeType), ShapeType, $"obstacle {ObstacleId} must be a circle or a rectangle");
}

/// <summary>Config of an obstacle that players can push.</summary>
[Serializable]
[JsonType("dynamic_obstacle_config")]
public class DynamicObstacleConfig : ObstacleConfig;
