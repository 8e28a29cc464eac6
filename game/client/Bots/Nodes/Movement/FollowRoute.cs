using Vek.Core.Geometry;
using Vek.Simulation.Behaviours;

namespace Grimtread.Client.Bots.Nodes.Movement;

/// <summary>Drives from point to point, and succeeds at the last. After an interruption it goes on to the same point.</summary>
public sealed class FollowRoute(IBotEnvironment botEnvironment, IReadOnlyList<Vector2> points) : MoveNode(botEnvironment)
{
    private int _pointIndex;

    public override Result Process()
    {
        if (points.Count == 0)
            return Result.Fail;

        if (!Mover.Move(points[_pointIndex], direct: false))
            return Result.Running;

        _pointIndex = (_pointIndex + 1) % points.Count;
        return _pointIndex == 0 ? Result.Success : Result.Running;
    }
}
