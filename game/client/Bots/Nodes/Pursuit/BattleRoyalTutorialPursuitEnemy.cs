namespace Grimtread.Client.Bots.Nodes.Pursuit;

/// <summary>A pursuit node that keeps its first target for as long as that is valid.</summary>
public sealed class BattleRoyalTutorialPursuitEnemy : BattleRoyalPursuitEnemy
{
    public BattleRoyalTutorialPursuitEnemy(IBotEnvironment botEnvironment) : base(botEnvironment) => Target.CheckPeriodInMs = long.MaxValue;
}
