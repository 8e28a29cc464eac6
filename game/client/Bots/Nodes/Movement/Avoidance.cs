using Vek.Simulation.Behaviours;

namespace Grimtread.Client.Bots.Nodes.Movement;

/// <summary>The behaviour of a target dummy, which stays where it is.</summary>
public sealed class Avoidance : EndPoint
{
    public override Result Process() => Result.Running;
}
