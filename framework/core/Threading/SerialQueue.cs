using System.Diagnostics;

namespace Vek.Core.Threading;

/// <summary>
/// Operations that run one at a time and in order on <see cref="SharedThreads"/>. A long queue is logged, and a full one drops new work.
/// </summary>
internal sealed class SerialQueue(OperationRunner runner, int index)
{
    /// <summary>The time after which other queues get their turn.</summary>
    private static readonly TimeSpan MaxTurn = TimeSpan.FromMilliseconds(1);

    private readonly Lock _lock = new();
    private Queue<Action> _added = new();
    private Queue<Action> _running = new(); // only used by the thread whose turn it is, and then empty or part of the last batch
    private bool _isReady; // waits for a turn or has one
    private volatile bool _isStopped;

    /// <summary>When the queue began to wait for its current turn. Guarded by <see cref="SharedThreads"/>.</summary>
    public long ReadySince { get; set; }

    public void Add(Action operation)
    {
        int queued;
        var becomesReady = false;
        lock (_lock)
        {
            if (_isStopped)
                return;

            queued = _added.Count;
            if (queued < ThreadPool.MaxActions)
            {
                _added.Enqueue(operation);
                becomesReady = !_isReady;
                _isReady = true;
            }
        }

        if (becomesReady)
            SharedThreads.Add(this);

        if (queued > ThreadPool.WarningActions)
            runner.ReportOverload(index, queued, operation);
    }

    /// <summary>Runs operations until none is left or the turn is over. Returns whether the queue needs another turn.</summary>
    public bool RunTurn()
    {
        var start = Stopwatch.GetTimestamp();
        while (TryTake(out var operation))
        {
            runner.Run(operation, index);
            if (Stopwatch.GetElapsedTime(start) >= MaxTurn)
                return true;
        }

        return false;
    }

    public void Stop()
    {
        _isStopped = true;
        lock (_lock)
            _added.Clear();
    }

    private bool TryTake(out Action operation)
    {
        if (_isStopped)
            _running.Clear();

        if (_running.TryDequeue(out operation!))
            return true;

        lock (_lock)
        {
            (_running, _added) = (_added, _running);
            _isReady = _running.TryDequeue(out operation!);
            return _isReady;
        }
    }
}
