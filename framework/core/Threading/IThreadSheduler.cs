namespace Vek.Core.Threading;

/// <summary>Turns periods into actions on a fiber. Disposing it cancels every schedule.</summary>
public interface IThreadSheduler : IDisposable
{
    /// <summary>
    /// Runs the action on the fiber after the first delay, measured from when the fiber takes the schedule up, and then periodically until
    /// the result is disposed. A schedule that is not accurate leaves out the runs for which no time has passed.
    /// </summary>
    IDisposable ScheduleOnInterval(Action action, long firstInMs, long regularInMs, bool accurate);

    /// <summary>The same for an action that takes the milliseconds that really passed since its last run.</summary>
    IDisposable ScheduleOnInterval(Action<int> action, long firstInMs, long regularInMs, bool accurate);
}
