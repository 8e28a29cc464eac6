using Vek.Core.Logging;

namespace Vek.Core.Threading;

/// <summary>
/// A fixed set of worker threads, each with its own queue. A long queue is logged, and a full one drops new operations. Queueing doesn't
/// allocate.
/// </summary>
public sealed class ThreadPool : IThreadPool
{
    /// <summary>Capacity of each worker's queue.</summary>
    public const int MaxActions = 10240;

    /// <summary>Queue length above which every added operation is logged.</summary>
    public const int WarningActions = 2048;

    private readonly string _name;
    private readonly OperationRunner _runner;
    private readonly bool _canSubstitute;
    private readonly Worker[] _workers;

    /// <summary>Starts the workers. With <paramref name="canSubstitute"/>, a worker that appears stuck gets a new thread.</summary>
    public ThreadPool(string name, int threadCount, bool canSubstitute)
    {
        _name = name;
        _runner = new OperationRunner(name);
        _canSubstitute = canSubstitute;
        _workers = new Worker[threadCount];
        for (var i = 0; i < threadCount; i++)
        {
            _workers[i] = new Worker(i);
            StartThread(_workers[i]);
        }
    }

    public event Action<IThreadPool>? OnDispose;

    public void AddOperation(int index, Action operation)
    {
        var worker = _workers[(uint)index % (uint)_workers.Length];
        int queued;
        lock (worker.Sync)
        {
            if (worker.Thread.IsTerminated)
                return;

            queued = worker.QueueCount;
            if (queued < MaxActions)
            {
                if (queued > WarningActions && _canSubstitute && worker.Thread.HasDequeued)
                    Substitute(worker);

                worker.Queue[queued] = operation;
                worker.QueueCount = queued + 1;
            }
        }

        if (queued == 0)
            worker.HasWork.Set(); // outside the lock, or the woken thread would have to wait for it

        if (queued > WarningActions)
            _runner.ReportOverload(worker.Index, queued, operation);
    }

    /// <summary>Discards queued work and signals the workers to exit after their current operation. Doesn't wait for them.</summary>
    public void Stop()
    {
        _runner.OnStopped();
        foreach (var worker in _workers)
        {
            lock (worker.Sync)
            {
                Array.Clear(worker.Queue, 0, worker.QueueCount);
                worker.QueueCount = 0;
                worker.Thread.IsWorking = false;
                worker.Thread.IsTerminated = true;
            }

            worker.HasWork.Set();
        }

        OnDispose?.Invoke(this);
    }

    private void StartThread(Worker worker)
    {
        var thread = new WorkerThread();
        worker.Thread = thread;
        new VekThread(() => WorkCycle(worker, thread)) { Name = _name }.Start();
        if (_canSubstitute)
            Log.Info("thread pool :: started new thread, index = " + worker.Index);
    }

    /// <summary>Replaces a stuck thread. The old one still finishes its batch, so two threads serve the index until then.</summary>
    private void Substitute(Worker worker)
    {
        worker.Thread.IsWorking = false;
        StartThread(worker);
    }

    private void WorkCycle(Worker worker, WorkerThread thread)
    {
        var batch = new Action?[MaxActions];
        while (thread.IsWorking && !VekThread.IsAborting)
        {
            int count;
            lock (worker.Sync)
            {
                if (!thread.IsWorking)
                    break;

                (batch, worker.Queue) = (worker.Queue, batch);
                count = worker.QueueCount;
                worker.QueueCount = 0;
                thread.HasDequeued = true;
            }

            if (count == 0)
                worker.HasWork.WaitOne();

            for (var i = 0; i < count; i++)
            {
                _runner.Run(batch[i]!, worker.Index);
                batch[i] = null;
                if (thread.IsTerminated)
                    return;
            }
        }

        if (thread.IsTerminated)
            return;

        worker.HasWork.Set(); // a substituted thread may have taken the signal of the one that replaced it
        Log.Info("thread pool :: thread interrupted, index = " + worker.Index);
    }

    /// <summary>A queue and its current thread. <c>Sync</c> guards all changing fields.</summary>
    private sealed class Worker(int index)
    {
        public readonly Lock Sync = new();
        public readonly AutoResetEvent HasWork = new(false); // set when the queue is no longer empty
        public readonly int Index = index;
        public Action?[] Queue = new Action?[MaxActions];
        public int QueueCount;
        public WorkerThread Thread = null!;
    }

    private sealed class WorkerThread
    {
        /// <summary>True while the thread should keep dequeuing work.</summary>
        public volatile bool IsWorking = true;

        /// <summary>True once the pool has stopped. The thread exits after its current operation.</summary>
        public volatile bool IsTerminated;

        /// <summary>True once the thread has dequeued a batch. If the queue overflows after that, the thread is presumed stuck.</summary>
        public volatile bool HasDequeued;
    }
}
