using Vek.Core.Collections;
using Vek.Simulation.Behaviours;

namespace Grimtread.Client.Bots.Nodes;

/// <summary>A wait node that runs only once: after its first exit, for whatever reason, it succeeds immediately.</summary>
public sealed class InitialDelay(Range<float> waitPeriod) : WaitTime(waitPeriod)
{
    private bool _isCompleted;

    public InitialDelay(float waitPeriod) : this(new Range<float>(waitPeriod, waitPeriod))
    {
    }

    public override void OnEnter()
    {
        if (!_isCompleted)
            base.OnEnter();
    }

    public override void OnExit()
    {
        base.OnExit();
        _isCompleted = true;
    }

    public override Result Process() => _isCompleted ? Result.Success : base.Process();
}
