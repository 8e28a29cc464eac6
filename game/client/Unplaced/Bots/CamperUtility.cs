/*
 * Scores 20 with the nearest enemy out of view, 10 without enemies, otherwise 0.
 */
using Grimtread.Client.Bots;
using Grimtread.Client.Bots.Scoring;

namespace Grimtread.Client.Unplaced.Bots;

public sealed class CamperUtility(IBotEnvironment botEnvironment) : BotUtility(botEnvironment)
{
    public override float UtilityValue => ByNearestEnemy(noEnemy: 10, outOfView: 20, inView: 0, near: 0);
}
