namespace Vek.Core.Threading;

/// <summary>A pool of workers, each of which runs its operations sequentially.</summary>
public interface IThreadPool
{
    /// <summary>Raised when the pool stops.</summary>
    event Action<IThreadPool>? OnDispose;

    /// <summary>Queues the operation. Operations of one index run one at a time, in the order in which they were added.</summary>
    void AddOperation(int index, Action operation);

    void Stop();
}
