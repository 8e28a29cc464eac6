using Vek.Core.Geometry;
using Vek.Simulation.Behaviours;

namespace Grimtread.Client.Bots.Nodes.Movement;

/// <summary>Drives to a fixed point and succeeds there.</summary>
/// <param name="direct">Drive in a straight line instead of along a path.</param>
public sealed class MoveToPoint(IBotEnvironment botEnvironment, Vector2 movePosition, bool direct) : MoveNode(botEnvironment)
{
    public override Result Process() => Mover.Move(movePosition, direct) ? Result.Success : Result.Running;
}
