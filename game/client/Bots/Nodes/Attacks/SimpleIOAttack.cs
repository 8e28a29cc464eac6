/*
 * Runs the base trigger logic first, then releases the trigger once the environment's burst timer
 * reads 500 ms or more, so the time limit overrides what the base decided.
 */
using Vek.Core.Geometry;

namespace Grimtread.Client.Bots.Nodes.Attacks;

/// <summary>Attacks in bursts of half a second.</summary>
public class SimpleIOAttack(IBotEnvironment botEnvironment, bool disableAimDeviation)
    : SimpleAttack(botEnvironment, disableAimDeviation)
{
    private const long TimeToShootInMs = 500;

    protected override void UpdateTrigger(Vector2 attackPosition)
    {
        base.UpdateTrigger(attackPosition);
        if (BotEnvironment.SinceBurstStart.ElapsedMilliseconds >= TimeToShootInMs)
            ReleaseTrigger();
    }
}
