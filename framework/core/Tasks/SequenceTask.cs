using Vek.Core.Scheduling;

namespace Vek.Core.Tasks;

/// <summary>
/// Runs its children one after another, each on a frame of its own, and fails with the first that fails. It ends one frame after its last
/// child. A server has no frames: there each child starts as soon as the one before has completed.
/// </summary>
public sealed class SequenceTask : SubscribableTask<SequenceTask>
{
    private readonly List<Task> _tasks = [];
    private int _currentTaskIndex;

    /// <summary>After each child: how many have completed, and how many there are.</summary>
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
