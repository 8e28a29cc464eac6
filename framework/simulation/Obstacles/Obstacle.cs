using Vek.Core.Geometry;

namespace Vek.Simulation.Obstacles;

/// <summary>Stops movement, and shots unless its configuration lets them pass.</summary>
public class Obstacle(ObstacleConfig config)
{
    public ObstacleConfig Config { get; } = config;

    public IShape Shape { get; } = config.CreateShape();
}

/// <summary>An obstacle that the client of whoever pushes it moves.</summary>
public sealed class DynamicObstacle(DynamicObstacleConfig config) : Obstacle(config)
{
    /// <summary>Whose client moves it now; 0 when nobody does.</summary>
    public byte ControlledOwnerId { get; set; }

    public Vector2 Position => Shape.Position;

    public Vector2 Direction => Shape.Direction;
}
