namespace Vek.Core.Threading;

/// <summary>A pool without threads of its own: its queues are run by <see cref="SharedThreads"/>.</summary>
internal sealed class SharedThreadPool : IThreadPool
{
    private readonly OperationRunner _runner;
    private readonly SerialQueue[] _queues;

    public SharedThreadPool(string name, int queueCount)
    {
        _runner = new OperationRunner(name);
        _queues = new SerialQueue[queueCount];
        for (var i = 0; i < queueCount; i++)
            _queues[i] = new SerialQueue(_runner, i);
    }

    public event Action<IThreadPool>? OnDispose;

    public void AddOperation(int index, Action operation) => _queues[(uint)index % (uint)_queues.Length].Add(operation);

    /// <summary>Discards queued work. Operations that are running finish.</summary>
    public void Stop()
    {
        _runner.OnStopped();
        foreach (var queue in _queues)
            queue.Stop();

        OnDispose?.Invoke(this);
    }
}
