/*
 * Weighs camping at 10 without a visible enemy, 20 beyond view range and 0 closer.
 */
namespace Grimtread.Client.Bots.Scoring;

public sealed class CamperUtility(IBotEnvironment botEnvironment) : BotUtility(botEnvironment)
{
    public override float UtilityValue => ByNearestEnemy(noEnemy: 10, outOfView: 20, inView: 0, near: 0);
}
