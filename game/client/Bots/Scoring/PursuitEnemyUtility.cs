/*
 * Weighs pursuit by distance band; without a visible enemy the out-of-view weight applies.
 */
namespace Grimtread.Client.Bots.Scoring;

public sealed class PursuitEnemyUtility(IBotEnvironment botEnvironment) : BotUtility(botEnvironment)
{
    public override float UtilityValue => ByStatus(Status, Config.Utility.PursuitEnemy);
}
