using Vek.Simulation.Behaviours;

namespace Grimtread.Client.Bots.Nodes.Abilities;

/// <summary>The ability node of the wave mode, whose bots never leap.</summary>
public sealed class IOAbilityUsage(IBotEnvironment botEnvironment) : AbilityUsage(botEnvironment)
{
    public override Result Process()
    {
        if (!HasLeap)
            return base.Process();

        BotEnvironment.DelayBeforeAbilityTimer.Reset();
        return Result.Fail;
    }
}
