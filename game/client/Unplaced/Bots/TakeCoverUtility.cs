/*
 * Peaks at 150 with the nearest enemy in view, above 80 for a near one.
 */
using Grimtread.Client.Bots;
using Grimtread.Client.Bots.Scoring;

namespace Grimtread.Client.Unplaced.Bots;

public sealed class TakeCoverUtility(IBotEnvironment botEnvironment) : BotUtility(botEnvironment)
{
    public override float UtilityValue => ByNearestEnemy(noEnemy: 0, outOfView: 10, inView: 150, near: 80);
}
