/*
 * Scores 60 when the nearest enemy is near, and 0 in the other cases.
 */
using Grimtread.Client.Bots;
using Grimtread.Client.Bots.Scoring;

namespace Grimtread.Client.Unplaced.Bots;

public sealed class AttackUtility(IBotEnvironment botEnvironment) : BotUtility(botEnvironment)
{
    public override float UtilityValue => ByNearestEnemy(noEnemy: 0, outOfView: 0, inView: 0, near: 60);
}
