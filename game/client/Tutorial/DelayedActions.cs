using Vek.Core.Scheduling;

namespace Grimtread.Client.Tutorial;

/// <summary>Delayed actions of the client scheduler that can be stopped together. The scheduler outlives every scene.</summary>
public sealed class DelayedActions
{
    private readonly List<TimingHandleAfterDelay> _actions = [];

    public void Schedule(float seconds, Action action) => _actions.Add(new TimingHandleAfterDelay(action, seconds, false));

    /// <summary>Stops all pending actions and schedules this one.</summary>
    public void Replace(float seconds, Action action)
    {
        Stop();
        Schedule(seconds, action);
    }

    public void Stop()
    {
        foreach (var action in _actions)
            action.Stop();
        _actions.Clear();
    }
}
