namespace Vek.Core.Threading;

/// <summary>
/// Serial executor of one server context. Queued and scheduled actions run one at a time and in order, so the context needs no locks.
/// Enqueue work for another context on that context's fiber.
/// </summary>
public sealed class Fiber : IDisposable
{
    private readonly IThreadPool _pool;
    private readonly ThreadScheduler _timer;
    private bool _isRunning;
    private bool _isDisposed;

    /// <summary>Creates a fiber. It accepts work immediately, even before <see cref="Start"/>.</summary>
    public Fiber(string name)
        : this(ThreadManagement.GetSharedThreadPool(name, 1))
    {
    }

    private Fiber(IThreadPool pool)
    {
        _pool = pool;
        _timer = new ThreadScheduler(this);
    }

    /// <summary>Creates a fiber with a thread of its own, for actions that block: on a database, a file or another server.</summary>
    public static Fiber CreateBlocking(string name) => new(ThreadManagement.GetThreadPool(name, 1, false));

    public void Enqueue(Action action) => _pool.AddOperation(0, action);

    /// <inheritdoc cref="IThreadSheduler.ScheduleOnInterval(Action, long, long, bool)"/>
    public IDisposable ScheduleOnInterval(Action action, long firstInMs, long regularInMs, bool accurate = false) =>
        _timer.ScheduleOnInterval(action, firstInMs, regularInMs, accurate);

    /// <inheritdoc cref="IThreadSheduler.ScheduleOnInterval(Action{int}, long, long, bool)"/>
    public IDisposable ScheduleOnInterval(Action<int> action, long firstInMs, long regularInMs, bool accurate = false) =>
        _timer.ScheduleOnInterval(action, firstInMs, regularInMs, accurate);

    public void Start()
    {
        if (_isDisposed)
            throw new ThreadStateException("fiber :: cannot start, fiber is disposed");

        if (_isRunning)
            throw new ThreadStateException("fiber :: cannot start, already running");

        _isRunning = true;
    }

    /// <summary>Stops the fiber permanently: cancels all timers and discards queued work. The running action finishes.</summary>
    public void Stop()
    {
        if (_isDisposed)
            return;

        _isDisposed = true;
        _timer.Dispose();
        _pool.Stop();
    }

    public void Dispose() => Stop();
}
