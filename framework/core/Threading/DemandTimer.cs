namespace Vek.Core.Threading;

/// <summary>Runs an action on a fiber at an interval, but only while it has something to do, so that an idle process sleeps.</summary>
/// <param name="fiber">Runs the action.</param>
/// <param name="intervalInMs">Milliseconds between two runs, and before the first.</param>
/// <param name="action">Returns whether it has to run again.</param>
public sealed class DemandTimer(Fiber fiber, long intervalInMs, Func<bool> action)
{
    private readonly Lock _lock = new();
    private IDisposable? _schedule;
    private bool _isNeeded;

    /// <summary>Starts the timer unless it runs. Call it after adding something to do. Thread-safe.</summary>
    public void Start()
    {
        lock (_lock)
        {
            _isNeeded = true;
            _schedule ??= fiber.ScheduleOnInterval(Run, intervalInMs, intervalInMs);
        }
    }

    private void Run()
    {
        lock (_lock)
            _isNeeded = false;

        if (action())
            return;

        lock (_lock)
        {
            if (_isNeeded)
                return; // for what was added during the action

            _schedule?.Dispose();
            _schedule = null;
        }
    }
}
