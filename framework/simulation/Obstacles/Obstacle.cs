using Vek.Core.Geometry;

namespace Vek.Simulation.Obstacles;

/// <summary>A solid object that blocks movement and, unless configured otherwise, shots.</summary>
public class Obstacle(ObstacleConfig config)
{
    public ObstacleConfig Config { get; } = config;

    public IShape Shape { get; } = config.CreateShape();
}

/// <summary>A pushable obstacle, simulated by the client of the player who is pushing it.</summary>
public sealed class DynamicObstacle(DynamicObstacleConfig config) : Obstacle(config)
{
    /// <summary>The ID of the owner whose client is moving the obstacle, or 0.</summary>
    public byte ControlledOwnerId { get; set; }

    public Vector2 Position => Shape.Position;

    public Vector2 Direction => Shape.Direction;
}
