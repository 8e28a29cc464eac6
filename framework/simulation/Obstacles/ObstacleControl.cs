using Vek.Simulation.World;

namespace Vek.Simulation.Obstacles;

/// <summary>Lets an obstacle be hit. The fixture has a shape of its own: whoever moves the obstacle moves both.</summary>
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
