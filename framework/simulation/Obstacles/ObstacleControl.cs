using Vek.Simulation.World;

namespace Vek.Simulation.Obstacles;

/// <summary>Gives an obstacle its collision fixture. The fixture has a copy of the shape, so move both together.</summary>
public class ObstacleControl(GameWorld world, Obstacle obstacle)
{
    public Obstacle Obstacle { get; } = obstacle;

    public Fixture Fixture { get; } = new(obstacle, obstacle.Shape.Copy(), Fixture.Type.Obstacle)
    {
        IsFixed = obstacle is not DynamicObstacle,
    };

    public void OnObstacleCreated() => world.FixtureSystem.AddFixture(Fixture);
}

public sealed class DynamicObstacleControl(GameWorld world, DynamicObstacle obstacle) : ObstacleControl(world, obstacle)
{
    public DynamicObstacle DynamicObstacle { get; } = obstacle;
}
