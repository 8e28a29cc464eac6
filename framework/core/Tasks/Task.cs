using Vek.Core.Collections;
using Vek.Core.Logging;

namespace Vek.Core.Tasks;

/// <summary>
/// A single-use asynchronous operation that either completes or fails. It runs on the calling thread and is not thread-safe. An invalid
/// state transition is logged but still performed.
/// </summary>
public abstract class Task
{
    // Keeps running tasks from being garbage collected. Also serves as its own lock.
    private static readonly List<Task> ActiveTasks = [];

    private State _currentState = State.Created;

    protected Task()
    {
    }

    public enum State
    {
        Created = 0,
        Started = 1,
        Active = 2,
        Completed = 3,
        Failed = 4,
    }

    /// <summary>The number of launched tasks that have not ended yet.</summary>
    public static int ActiveCount
    {
        get
        {
            lock (ActiveTasks)
                return ActiveTasks.Count;
        }
    }

    public State CurrentState => _currentState;

    public bool IsDone => _currentState is State.Completed or State.Failed;

    /// <summary>Why the task failed: an error code, a response or <see cref="FailReasonType.UnknownError"/>. Null until it fails.</summary>
    public object? FailReason { get; private set; }

    /// <summary>Starts the task. It may end before this call returns.</summary>
    public void Launch()
    {
        lock (ActiveTasks)
            ActiveTasks.Add(this);

        Start();
        if (_currentState == State.Created)
            RemoveFromActive(); // it refused to start
    }

    /// <summary>Cleanup hook, called after the completion or failure callbacks.</summary>
    public virtual void Destroy()
    {
    }

    protected virtual void Start()
    {
        MoveTo(State.Started, State.Created);
        Activate();
    }

    /// <summary>Override to begin the task's work, after calling the base method.</summary>
    protected virtual void Activate() => MoveTo(State.Active, State.Started);

    protected virtual void OnComplete()
    {
    }

    protected virtual void OnFail()
    {
    }

    protected void Complete()
    {
        MoveTo(State.Completed, State.Active);
        try
        {
            OnComplete();
            Destroy();
        }
        finally
        {
            RemoveFromActive();
        }
    }

    protected void Fail() => Fail(FailReasonType.UnknownError);

    protected void Fail(object failReason)
    {
        FailReason = failReason;
        MoveTo(State.Failed, State.Active);
        try
        {
            OnFail();
            Destroy();
        }
        finally
        {
            RemoveFromActive();
        }
    }

    private void MoveTo(State next, State expected)
    {
        if (_currentState != expected)
            Log.Error($"State of task is not valid; CurrentState = {_currentState} task = {GetType().FullName}");

        _currentState = next;
    }

    private void RemoveFromActive()
    {
        lock (ActiveTasks)
            ActiveTasks.FastRemove(this);
    }

    /// <summary>Default failure reason, for a task that fails without giving one.</summary>
    public sealed class FailReasonType
    {
        public static readonly FailReasonType UnknownError = new();

        private FailReasonType()
        {
        }
    }
}
