using Vek.Core.Geometry;
using Vek.Core.Time;

namespace Grimtread.Client.Bots.Nodes.Attacks;

/// <summary>Attacks in bursts of half a second.</summary>
public class SimpleIOAttack(IBotEnvironment botEnvironment, bool disableAimDeviation)
    : SimpleAttack(botEnvironment, disableAimDeviation)
{
    private const long TimeToShootInMs = 500;

    private readonly Stopwatch _durationShootTimer = new();

    protected override void UpdateTrigger(Vector2 attackPosition)
    {
        if (TryPullTrigger(attackPosition))
            _durationShootTimer.Restart();

        if (_durationShootTimer.ElapsedMilliseconds < TimeToShootInMs)
            return;

        ReleaseTrigger();
        _durationShootTimer.Stop(); // not zeroed: the trigger stays released until the next burst
    }
}
