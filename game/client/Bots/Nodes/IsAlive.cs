using Vek.Simulation.Behaviours;

namespace Grimtread.Client.Bots.Nodes;

/// <summary>Runs its first child while the bot's character lives, and its second otherwise.</summary>
public sealed class IsAlive : Condition
{
    public IsAlive(IBotEnvironment botEnvironment) => ConditionHandler = () => botEnvironment.ActiveCharacter is { Health: > 0 };
}
