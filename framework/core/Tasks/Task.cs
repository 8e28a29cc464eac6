using Vek.Core.Collections;
using Vek.Core.Logging;

namespace Vek.Core.Tasks;

/// <summary>
/// A piece of work that ends some time after its launch, in completion or in failure. It runs on whatever thread calls into it, one
/// at a time, and is used once. A transition from a wrong state is logged and made all the same.
/// </summary>
public abstract class Task
{
    // Keeps running tasks alive when nobody else refers to them. The list is also its own lock.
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

    /// <summary>Launched tasks that have not ended yet.</summary>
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

    /// <summary>Why the task failed: an error code, a response or <see cref="FailReasonType.UnknownError"/>. Empty until it does.</summary>
    public object? FailReason { get; private set; }

    /// <summary>Begins the task. It may already have ended when the call returns.</summary>
    public void Launch()
    {
        lock (ActiveTasks)
            ActiveTasks.Add(this);

        Start();
        if (_currentState == State.Created)
            Forget(); // it refused to start
    }

    /// <summary>Runs after the outcome has been delivered.</summary>
    public virtual void Destroy()
    {
    }

    protected virtual void Start()
    {
        MoveTo(State.Started, State.Created);
        Activate();
    }

    /// <summary>Where a derived task begins its work, after calling the base.</summary>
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
            Forget();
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
            Forget();
        }
    }

    private void MoveTo(State next, State expected)
    {
        if (_currentState != expected)
            Log.Error($"State of task is not valid; CurrentState = {_currentState} task = {GetType().FullName}");

        _currentState = next;
    }

    private void Forget()
    {
        lock (ActiveTasks)
            ActiveTasks.FastRemove(this);
    }

    /// <summary>The reason of a task that failed without naming one.</summary>
    public sealed class FailReasonType
    {
        public static readonly FailReasonType UnknownError = new();

        private FailReasonType()
        {
        }
    }
}
