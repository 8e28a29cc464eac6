using Vek.Simulation.Behaviours;

namespace Grimtread.Client.Bots.Nodes;

/// <summary>Names a branch for the debugger and keeps running.</summary>
public sealed class ShowDebug : EndPoint
{
    public string Name { get; init; } = "***";

    public override Result Process() => Result.Running;
}
