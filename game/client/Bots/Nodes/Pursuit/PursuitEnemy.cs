/*
 * Moves toward the objective from the chase base while it is beyond the stop distance, and
 * otherwise halts.
 */
using Vek.Simulation.Behaviours;

namespace Grimtread.Client.Bots.Nodes.Pursuit;

/// <summary>Closes in on an enemy to 5 units. Fails without one.</summary>
public sealed class PursuitEnemy(IBotEnvironment botEnvironment) : ChaseNode(botEnvironment)
{
    /// <summary>
    /// A squared distance, to match SqrDistanceTo without taking a root.
    /// </summary>
    private const float StopDistanceSqr = 25;

    public override Result Process()
    {
        var objective = GetObjective();
        if (objective != null && BotEnvironment.SqrDistanceTo(objective.Position) > StopDistanceSqr)
            Mover.Move(objective.Position, direct: false);
        else
            Mover.Stop();

        // Standing close enough still counts as running, so the node never succeeds.
        return objective == null ? Result.Fail : Result.Running;
    }
}
