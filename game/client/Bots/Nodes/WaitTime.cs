using Vek.Core.Collections;
using Vek.Core.Time;
using Vek.Simulation.Behaviours;

namespace Grimtread.Client.Bots.Nodes;

/// <summary>A behaviour-tree node that succeeds after a random time, chosen each time it is entered.</summary>
/// <param name="waitPeriod">The bounds of the time, in seconds.</param>
public class WaitTime(Range<float> waitPeriod) : EndPoint
{
    private readonly Stopwatch _waitTimer = new();
    private long _waitDurationInMs;

    public WaitTime(float waitPeriod) : this(new Range<float>(waitPeriod, waitPeriod))
    {
    }

    public override void OnEnter()
    {
        base.OnEnter();
        _waitDurationInMs = TimeInfo.ToMilliseconds(Random.Instance.Range(waitPeriod));
        _waitTimer.Restart();
    }

    public override void OnExit()
    {
        base.OnExit();
        _waitTimer.Stop();
    }

    public override Result Process() => _waitTimer.ElapsedMilliseconds < _waitDurationInMs ? Result.Running : Result.Success;
}
