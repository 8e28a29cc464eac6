namespace Vek.Core.Threading;

/// <summary>Schedules periodic actions on a fiber. Disposing it cancels all of them.</summary>
public interface IThreadSheduler : IDisposable
{
    /// <summary>
    /// Runs an action on the fiber periodically until the result is disposed. The first delay starts when the fiber processes this call.
    /// Unless <paramref name="accurate"/> is set, runs for which no time has elapsed are skipped.
    /// </summary>
    IDisposable ScheduleOnInterval(Action action, long firstInMs, long regularInMs, bool accurate);

    /// <summary>
    /// Runs an action on the fiber periodically until the result is disposed, passing the actual milliseconds since its last run.
    /// </summary>
    IDisposable ScheduleOnInterval(Action<int> action, long firstInMs, long regularInMs, bool accurate);
}
