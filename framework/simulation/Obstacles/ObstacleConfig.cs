using Newtonsoft.Json;
using Vek.Core.Geometry;
using Vek.Core.Json;

namespace Vek.Simulation.Obstacles;

/// <summary>A solid part of a map, as the map lists it.</summary>
[Serializable]
[JsonType("obstacle_config")]
public class ObstacleConfig
{
    /// <summary>Within the map, from 1 on: 0 stands for no obstacle.</summary>
    [JsonProperty("id")]
    public short ObstacleId { get; set; }

    /// <summary>A circle or a rectangle.</summary>
    [JsonProperty("type")]
    public ShapeType ShapeType { get; set; }

    [JsonProperty("radius")]
    public float CircleRadius { get; set; } = 1;

    [JsonProperty("center")]
    public Vector2 CenterPosition { get; set; }

    /// <summary>Width and length.</summary>
    [JsonProperty("size")]
    public Vector2 RectSize { get; set; } = Vector2.One;

    /// <summary>Where the length of the rectangle runs. A circle that players push is turned, too, and begins with this.</summary>
    [JsonProperty("up")]
    public Vector2 RectUpDirection { get; set; } = Vector2.Up;

    /// <summary>Stops vehicles but no shots.</summary>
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

/// <summary>An obstacle that players can push.</summary>
[Serializable]
[JsonType("dynamic_obstacle_config")]
public class DynamicObstacleConfig : ObstacleConfig;
