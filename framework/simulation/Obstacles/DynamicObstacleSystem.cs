/*
 * Builds each pushable obstacle together with its collision fixture, keeps the controls in a list,
 * and applies changes of position, direction and controlling owner by obstacle ID. Init must run
 * before the first obstacle is created, because each control registers its fixture with the stored
 * world. The Change methods share one lookup, which logs an unknown ID, and then leave everything
 * as it was.
 */
using Vek.Core.Geometry;
using Vek.Core.Logging;
using Vek.Simulation.World;
using static Vek.Network.Dispatch.CustomHandlerDispatcher;

namespace Vek.Simulation.Obstacles;

/// <summary>Owns the pushable obstacles. Clients simulate them, and this system stores the reported state.</summary>
public sealed class DynamicObstacleSystem : IGameWorldSystem
{
    private readonly List<DynamicObstacleControl> _controls = [];
    private GameWorld _world = null!;

    public event Action<DynamicObstacle>? OnDynamicObstacleCreated;

    public void Init(GameWorld gameWorld) => _world = gameWorld;

    /// <summary>
    /// A handler is subscribed to the event, so it runs for obstacles created afterwards and not
    /// for earlier ones.
    /// </summary>
    public IReadOnlyCollection<HandlerInfo> GetCustomHandlers() =>
    [
        HandlerInfo.Create<DynamicObstacleCreatedHandlerAttribute, Action<DynamicObstacle>>(
            handler => OnDynamicObstacleCreated += handler),
    ];

    public void CreateDynamicObstacle(DynamicObstacleConfig cfg)
    {
        var control = new DynamicObstacleControl(_world, new DynamicObstacle(cfg));
        control.OnObstacleCreated();
        // Listed before the event is raised, so a handler can already find and change the new
        // obstacle by its ID.
        _controls.Add(control);
        OnDynamicObstacleCreated?.Invoke(control.DynamicObstacle);
    }

    /// <summary>
    /// Scans in creation order, so if two obstacles share an ID, the first is returned. Unlike
    /// FindToChange, it logs nothing on a miss.
    /// </summary>
    public DynamicObstacleControl? GetObstacleControl(short obstacleId)
    {
        foreach (var control in _controls)
        {
            if (control.Obstacle.Config.ObstacleId == obstacleId)
                return control;
        }

        return null;
    }

    public void ChangeObstacleControlledOwnerId(short obstacleId, byte ownerId)
    {
        if (FindToChange(obstacleId) is { } control)
            control.DynamicObstacle.ControlledOwnerId = ownerId;
    }

    public void ChangeObstacleDirection(short obstacleId, Vector2 direction)
    {
        if (FindToChange(obstacleId) is not { } control)
            return;

        // The fixture has its own copy of the shape, while DynamicObstacle.Direction reads the
        // obstacle's, so setting one alone would make them disagree.
        control.Fixture.Shape.Direction = direction;
        control.Obstacle.Shape.Direction = direction;
    }

    public void ChangeObstaclePosition(short obstacleId, Vector2 position)
    {
        if (FindToChange(obstacleId) is not { } control)
            return;

        control.Fixture.Shape.Position = position;
        control.Obstacle.Shape.Position = position;
    }

    private DynamicObstacleControl? FindToChange(short obstacleId)
    {
        var control = GetObstacleControl(obstacleId);
        if (control == null)
            Log.Error("dynamic obstacle system :: cannot find obstacle with id = " + obstacleId);

        return control;
    }
}
