using Vek.Simulation.Behaviours;

namespace Grimtread.Client.Unplaced.Bots;

/// <summary>Keeps the bot where it is for as long as its branch runs.</summary>
public sealed class TakeCover : EndPoint
{
    public override Result Process() => Result.Running;
}
