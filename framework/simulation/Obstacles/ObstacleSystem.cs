/*
 * Turns each obstacle config into an obstacle with a fixed collision fixture, and lists the
 * obstacles in creation order.
 */
using Vek.Simulation.World;
using static Vek.Network.Dispatch.CustomHandlerDispatcher;

namespace Vek.Simulation.Obstacles;

/// <summary>Owns the map's static obstacles.</summary>
public sealed class ObstacleSystem : IGameWorldSystem
{
    private readonly List<Obstacle> _obstacles = [];
    private GameWorld _world = null!;

    public IReadOnlyList<Obstacle> Obstacles => _obstacles;

    public void Init(GameWorld gameWorld) => _world = gameWorld;

    public IReadOnlyCollection<HandlerInfo>? GetCustomHandlers() => null;

    public void CreateObstacle(ObstacleConfig cfg)
    {
        // The control is needed only to add the fixture to the world, so Init must have run before
        // this.
        var control = new ObstacleControl(_world, new Obstacle(cfg));
        control.OnObstacleCreated();
        _obstacles.Add(control.Obstacle);
    }
}
