using Vek.Simulation.Behaviours;

namespace Grimtread.Client.Bots.Nodes.Movement;

/// <summary>The whole behaviour of a dummy: it stays where it is.</summary>
public sealed class Avoidance : EndPoint
{
    public override Result Process() => Result.Running;
}
