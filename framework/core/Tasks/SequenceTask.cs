using Vek.Core.Scheduling;

namespace Vek.Core.Tasks;

/// <summary>
/// Runs child tasks in order, each starting on a new frame, and fails as soon as one fails. Completes one frame after the last child. On a
/// server, which has no frames, each child starts as soon as the previous one completes.
/// </summary>
public sealed class SequenceTask : SubscribableTask<SequenceTask>
{
    private readonly List<Task> _tasks = [];
    private int _currentTaskIndex;

    /// <summary>Raised after each child completes, with the completed count and the total count.</summary>
    public event Action<int, int>? OnChildProcessCompleted;

    public void Add<T>(SubscribableTask<T> task)
        where T : Task
    {
        _tasks.Add(task);
        task.AddOnComplete(_ => OnCompleteChildTask());
        task.AddOnFail(_ => Fail());
    }

    public bool IsEmpty() => _tasks.Count == 0;

    protected override void Activate()
    {
        base.Activate();
        LaunchChildTask();
    }

    private void LaunchChildTask()
    {
        if (TimingManager.IsInitialized)
            _ = new TimingHandleNextFrame(ProcessChildTask);
        else
            ProcessChildTask();
    }

    private void ProcessChildTask()
    {
        if (_currentTaskIndex < _tasks.Count)
            _tasks[_currentTaskIndex].Launch();
        else
            Complete();
    }

    private void OnCompleteChildTask()
    {
        _currentTaskIndex++;
        OnChildProcessCompleted?.Invoke(_currentTaskIndex, _tasks.Count);
        LaunchChildTask();
    }
}
