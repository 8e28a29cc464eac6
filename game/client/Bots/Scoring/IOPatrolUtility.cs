/*
 * Weighs patrolling by the nearest visible human: 240 in view, 100 near, 180 otherwise.
 */
namespace Grimtread.Client.Bots.Scoring;

public sealed class IOPatrolUtility(IBotEnvironment botEnvironment) : BotUtility(botEnvironment)
{
    public override float UtilityValue => ByStatus(RealPlayerStatus, outOfView: 180, inView: 240, near: 100);
}
