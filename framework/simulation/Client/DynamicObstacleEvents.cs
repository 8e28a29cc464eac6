using Vek.Core.Events;
using Vek.Core.Geometry;
using Vek.Simulation.Obstacles;

namespace Vek.Simulation.Client;

/// <summary>An obstacle that can be pushed has come into the scene.</summary>
public sealed class DynamicObstacleEvent(IDynamicObstacleBehaviour obstacle) : Event
{
    public IDynamicObstacleBehaviour Obstacle => obstacle;
}

/// <summary>An obstacle has been pushed far enough for ways around it to change.</summary>
public sealed class DynamicObstacleMoveEvent : Event
{
    public required IDynamicObstacleBehaviour Obstacle { get; init; }

    /// <summary>Where it was at the last such event.</summary>
    public required IShape PreviousPosition { get; init; }

    public required IShape CurrentPosition { get; init; }
}
