using Vek.Simulation.Behaviours;

namespace Grimtread.Client.Bots.Nodes;

/// <summary>Runs its first child while the bot's character is hidden, and its second otherwise.</summary>
public sealed class IsInvisible : Condition
{
    public IsInvisible(IBotEnvironment botEnvironment) => ConditionHandler = () => botEnvironment.ActiveCharacter is { IsVisible: false };
}
