namespace Vek.Cloud.Server;

/// <summary>Queues work from any thread to run on a single thread.</summary>
public interface IScheduler
{
    void Schedule(Action callback);

    void Schedule<T>(Action<T> callback, T arg);

    void Schedule<T1, T2>(Action<T1, T2> callback, T1 first, T2 second);

    /// <summary>Runs the callback on the first update after the delay. Dispose the result to cancel it.</summary>
    IDisposable Schedule(Action callback, long delayInMs);
}
