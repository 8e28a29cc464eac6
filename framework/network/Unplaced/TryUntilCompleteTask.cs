using Vek.Core.Logging;
using Vek.Core.Scheduling;
using Vek.Core.Tasks;

namespace Vek.Network.Unplaced;

/// <summary>Retries a task, creating a new instance each time, until one completes or the attempts run out.</summary>
/// <typeparam name="T">The repeated task's class.</typeparam>
public sealed class TryUntilCompleteTask<T> : SubscribableTask<TryUntilCompleteTask<T>>
    where T : SubscribableTask<T>
{
    private readonly CreateTaskDelegate _taskCreator;
    private readonly int _maxAttempts;
    private int _attemptsMade;

    public TryUntilCompleteTask(CreateTaskDelegate taskCreator, int maxAttempts, float waitBetweenAttempts)
    {
        _taskCreator = taskCreator;
        _maxAttempts = maxAttempts;
        WaitBetweenAttempts = waitBetweenAttempts;
    }

    public delegate SubscribableTask<T> CreateTaskDelegate();

    /// <summary>Delay between attempts in seconds.</summary>
    public float WaitBetweenAttempts { get; }

    protected override void Activate()
    {
        base.Activate();
        LaunchSubtask();
    }

    protected override void OnFail()
    {
        Log.Info("TryUntilCompleteTask.OnFail");
        base.OnFail();
    }

    private void LaunchSubtask()
    {
        var task = _taskCreator();
        task.AddOnComplete(_ => Complete());
        task.AddOnFail(OnSubtaskFailed);
        task.Launch();
    }

    private void OnSubtaskFailed(T subtask)
    {
        _attemptsMade++;
        if (_attemptsMade >= _maxAttempts)
            Fail(subtask.FailReason ?? FailReasonType.UnknownError);
        else if (WaitBetweenAttempts > 0)
            _ = new TimingHandleAfterDelay(LaunchSubtask, WaitBetweenAttempts, callAtNearestFrame: true);
        else
            LaunchSubtask();
    }
}
