using Vek.Core.Logging;
using Vek.Core.Scheduling;
using Vek.Core.Tasks;
using Vek.Core.Threading;
using Task = Vek.Core.Tasks.Task;

namespace Vek.Core.Unplaced;

/// <summary>
/// Runs child tasks in parallel, each on its own thread, and reports the result during an update. Completes when all have completed. Fails
/// as soon as one fails; the others keep running and are ignored.
/// </summary>
public sealed class ThreadBatchedTask<T> : SubscribableTask<ThreadBatchedTask<T>>
    where T : Task
{
    private readonly List<SubscribableTask<T>> _tasks = [];
    private TimingUpdate? _onUpdateHandler;
    private int _completedCount; // counted on the children's threads
    private int _failedCount;
    private int _invokedCount;

    /// <summary>Raised at most once per frame, with the completed count and the total count.</summary>
    public event Action<int, int>? OnChildProcessCompleted;

    public void Add(SubscribableTask<T> task) => _tasks.Add(task);

    protected override void Activate()
    {
        base.Activate();
        foreach (var task in _tasks)
        {
            task.AddOnComplete(_ => Interlocked.Increment(ref _completedCount));
            task.AddOnFail(_ => Interlocked.Increment(ref _failedCount));
            new VekThread(() => LaunchChild(task)) { Name = "batched task" }.Start();
        }

        _onUpdateHandler = new TimingUpdate(OnUpdate, true);
    }

    private void LaunchChild(Task task)
    {
        try
        {
            task.Launch();
        }
        catch (Exception exception)
        {
            Log.Error(exception);
            Interlocked.Increment(ref _failedCount); // or the batch would wait for this child for ever
        }
    }

    private void OnUpdate(int deltaTimeInMs)
    {
        var completed = Volatile.Read(ref _completedCount);
        if (completed != _invokedCount)
        {
            _invokedCount = completed;
            OnChildProcessCompleted?.Invoke(completed, _tasks.Count);
        }

        if (Volatile.Read(ref _failedCount) > 0)
        {
            _onUpdateHandler!.Stop();
            Fail();
        }
        else if (completed >= _tasks.Count)
        {
            _onUpdateHandler!.Stop();
            Complete();
        }
    }
}
