namespace Vek.Cloud.Server;

/// <summary>Takes work for one thread from all others.</summary>
public interface IScheduler
{
    void Schedule(Action callback);

    void Schedule<T>(Action<T> callback, T arg);

    void Schedule<T1, T2>(Action<T1, T2> callback, T1 first, T2 second);

    /// <summary>Runs the callback at the first update after the delay, unless the result is disposed before.</summary>
    IDisposable Schedule(Action callback, long delayInMs);
}
