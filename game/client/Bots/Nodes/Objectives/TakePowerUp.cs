using Grimtread.Client.Bots.Nodes.Movement;
using Vek.Simulation.Behaviours;

namespace Grimtread.Client.Bots.Nodes.Objectives;

/// <summary>Drives from one collectable to the next until none is left.</summary>
public sealed class TakePowerUp(IBotEnvironment botEnvironment) : MoveNode(botEnvironment)
{
    public override Result Process()
    {
        if (Objects.GetNearestResource() is not { } item)
            return Result.Fail;

        Mover.Move(item.Position, direct: false);
        return Result.Running;
    }
}
