using Vek.Core.Tasks;
using Vek.Core.Time;

namespace Vek.Core.Scheduling;

/// <summary>Waits for the next update. Can be reused after <see cref="Reset"/>.</summary>
public sealed class YieldWaitForUpdate : IYieldInstruction
{
    public bool IsFinished { get; private set; }

    public void Tick(TickType tickType) => IsFinished |= tickType == TickType.Update;

    public void Reset() => IsFinished = false;
}

/// <summary>Waits for the next fixed update.</summary>
public sealed class YieldWaitForFixedUpdate : IYieldInstruction
{
    public bool IsFinished { get; private set; }

    public void Tick(TickType tickType) => IsFinished |= tickType == TickType.FixedUpdate;
}

/// <summary>Waits for the next late update.</summary>
public sealed class YieldWaitForEndOfFrame : IYieldInstruction
{
    public bool IsFinished { get; private set; }

    public void Tick(TickType tickType) => IsFinished |= tickType == TickType.LateUpdate;
}

/// <summary>Waits for a duration, measured from construction and not from the yield.</summary>
public sealed class YieldWaitForMilliseconds(long waitMs) : IYieldInstruction
{
    private readonly Stopwatch _timer = Stopwatch.StartNew();

    public bool IsFinished => _timer.ElapsedMilliseconds >= waitMs;

    public void Tick(TickType tickType)
    {
    }
}

/// <summary>
/// Waits for the next of regular moments. Yield the same instance each time: a late frame shortens the next wait, so the average holds.
/// </summary>
public sealed class YieldWaitForInterval(long intervalMs) : IYieldInstruction
{
    private readonly Stopwatch _timer = Stopwatch.StartNew();
    private long _lastDueMs;

    public bool IsFinished { get; private set; }

    public void Tick(TickType tickType)
    {
        var elapsed = _timer.ElapsedMilliseconds;
        IsFinished = elapsed >= _lastDueMs + intervalMs;
        if (!IsFinished)
            return;

        _lastDueMs += intervalMs;
        if (elapsed >= _lastDueMs + intervalMs)
            _lastDueMs = elapsed; // moments missed during a stall are not made up for
    }
}

/// <summary>
/// Waits for a duration and then for a full frame, in which the sockets are polled. A response that arrived during a long scene load is
/// therefore handled before the timeout.
/// </summary>
public sealed class YieldWaitForResponseTimeout(long timeoutMs) : IYieldInstruction
{
    private readonly YieldWaitForMilliseconds _timeout = new(timeoutMs);
    private bool _hadUpdateAfterTimeout;

    public bool IsFinished { get; private set; }

    public void Tick(TickType tickType)
    {
        _hadUpdateAfterTimeout |= tickType == TickType.Update && _timeout.IsFinished;
        IsFinished |= tickType == TickType.LateUpdate && _hadUpdateAfterTimeout;
    }
}

/// <inheritdoc cref="YieldWaitForMilliseconds"/>
public sealed class YieldWaitForSeconds(float seconds) : IYieldInstruction
{
    private readonly YieldWaitForMilliseconds _wait = new((long)(seconds * 1000f));

    public bool IsFinished => _wait.IsFinished;

    public void Tick(TickType tickType)
    {
    }
}

/// <summary>Launches a task and waits for it to complete or fail, which may happen on another thread.</summary>
public sealed class YieldWaitForTask<T> : IYieldInstruction where T : SubscribableTask<T>
{
    private volatile State _result;

    public YieldWaitForTask(T task)
    {
        task.AddOnComplete(_ => _result = State.TaskCompleted);
        task.AddOnFail(_ => _result = State.TaskFailed);
        task.Launch();
    }

    public enum State
    {
        TaskExecuting = 0,
        TaskCompleted = 1,
        TaskFailed = 2,
    }

    public State Result => _result;

    public bool IsTaskCompleted => _result == State.TaskCompleted;

    public bool IsTaskFailed => _result == State.TaskFailed;

    public bool IsFinished => _result != State.TaskExecuting;

    public void Tick(TickType tickType)
    {
    }
}
