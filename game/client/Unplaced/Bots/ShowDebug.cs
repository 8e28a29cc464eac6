using Vek.Simulation.Behaviours;

namespace Grimtread.Client.Unplaced.Bots;

/// <summary>A debug node that labels its branch and never ends.</summary>
public sealed class ShowDebug : EndPoint
{
    public string Name { get; init; } = "***";

    public override Result Process() => Result.Running;
}
