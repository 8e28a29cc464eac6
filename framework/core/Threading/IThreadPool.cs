namespace Vek.Core.Threading;

/// <summary>Runs operations one after another on each of its workers.</summary>
public interface IThreadPool
{
    /// <summary>Raised with the pool when it stops.</summary>
    event Action<IThreadPool>? OnDispose;

    /// <summary>Queues the operation. Operations of one index run one at a time, in the order in which they were added.</summary>
    void AddOperation(int index, Action operation);

    void Stop();
}
