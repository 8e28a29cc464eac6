using Vek.Simulation.Behaviours;

namespace Grimtread.Client.Bots.Nodes;

/// <summary>Runs its first child for the vehicles that are too fast for a new player, and its second for the others.</summary>
public sealed class NeedIOTutorialSlowDown : Condition
{
    public NeedIOTutorialSlowDown(IBotEnvironment botEnvironment) => ConditionHandler = botEnvironment.DrivesFastVehicle;
}
