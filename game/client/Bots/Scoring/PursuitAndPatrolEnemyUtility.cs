namespace Grimtread.Client.Bots.Scoring;

/// <summary>Scores circling the nearest enemy, unless that is a human: bots don't crowd human players.</summary>
public sealed class PursuitAndPatrolEnemyUtility(IBotEnvironment botEnvironment) : BotUtility(botEnvironment)
{
    public override float UtilityValue => Enemies.GetNearestEnemy(onlyVisible: true) is { IsBot: false } || !BotEnvironment.IsSafe()
        ? 0
        : ByStatus(Status, Config.Utility.PursuitAndPatrolEnemy);
}
