using Grimtread.Client.Bots.Perception;

namespace Grimtread.Client.Bots.Scoring;

/// <summary>Scores backing away from a human player who is too close.</summary>
public sealed class EnemyDetourUtility(IBotEnvironment botEnvironment) : BotUtility(botEnvironment)
{
    public override float UtilityValue => RealPlayerStatus != EnemyStatus.NoEnemy && Enemies.IsNearRealPlayerSaveZone() ? 1000 : 0;
}
