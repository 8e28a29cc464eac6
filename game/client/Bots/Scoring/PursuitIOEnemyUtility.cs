namespace Grimtread.Client.Bots.Scoring;

/// <summary>Scores hunting a human player in the wave mode.</summary>
public sealed class PursuitIOEnemyUtility(IBotEnvironment botEnvironment) : BotUtility(botEnvironment)
{
    public override float UtilityValue => BotEnvironment.IsSafe() ? ByStatus(RealPlayerStatus, Config.Utility.PursuitAndPatrolEnemy) : 0;
}
