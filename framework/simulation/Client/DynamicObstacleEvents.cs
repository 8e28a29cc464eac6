using Vek.Core.Events;
using Vek.Core.Geometry;
using Vek.Simulation.Obstacles;

namespace Vek.Simulation.Client;

/// <summary>Raised when a pushable obstacle is added to the scene.</summary>
public sealed class DynamicObstacleEvent(IDynamicObstacleBehaviour obstacle) : Event
{
    public IDynamicObstacleBehaviour Obstacle => obstacle;
}

/// <summary>Raised when an obstacle has moved far enough to affect pathfinding.</summary>
public sealed class DynamicObstacleMoveEvent : Event
{
    public required IDynamicObstacleBehaviour Obstacle { get; init; }

    /// <summary>The obstacle's shape at the time of the previous event.</summary>
    public required IShape PreviousPosition { get; init; }

    public required IShape CurrentPosition { get; init; }
}
