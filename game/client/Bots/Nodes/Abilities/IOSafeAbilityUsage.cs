using Vek.Simulation.Behaviours;

namespace Grimtread.Client.Bots.Nodes.Abilities;

/// <summary>The ability node of the wave tutorial, whose bots never leap.</summary>
public sealed class IOSafeAbilityUsage(IBotEnvironment botEnvironment) : SafeAbilityUsage(botEnvironment)
{
    public override Result Process() => HasLeap ? Result.Fail : base.Process();
}
