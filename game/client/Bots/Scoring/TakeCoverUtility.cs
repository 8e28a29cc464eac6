/*
 * Weighs cover at 150 with the nearest visible enemy in view, 80 near, 10 beyond.
 */
namespace Grimtread.Client.Bots.Scoring;

public sealed class TakeCoverUtility(IBotEnvironment botEnvironment) : BotUtility(botEnvironment)
{
    public override float UtilityValue => ByNearestEnemy(noEnemy: 0, outOfView: 10, inView: 150, near: 80);
}
