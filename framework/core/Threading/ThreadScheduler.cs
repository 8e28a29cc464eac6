using Vek.Core.Registry;
using Vek.Core.Time;

namespace Vek.Core.Threading;

/// <summary>The timers of one fiber. They fire on other threads and only enqueue work on the fiber.</summary>
public sealed class ThreadScheduler(Fiber executionContext) : IThreadSheduler
{
    private static readonly Lock Sync = new();
    private static readonly HashSet<TimerAction> Registered = []; // every live schedule of the process
    private static volatile bool _isEnabled = true;

    private readonly Fiber _executionContext = executionContext;
    private bool _isDisposed;

    /// <summary>Pauses or resumes all timers in the process. The elapsed time of the next run includes the pause.</summary>
    public static void SetIsEnabled(bool isEnabled)
    {
        ProcessState.OnReset(static () => _isEnabled = true);
        _isEnabled = isEnabled;
    }

    /// <summary>Cancels all timers in the process.</summary>
    public static void TerminateAll() => Cancel(_ => true);

    public IDisposable ScheduleOnInterval(Action action, long firstInMs, long regularInMs, bool accurate) =>
        ScheduleOnInterval(_ => action(), firstInMs, regularInMs, accurate);

    public IDisposable ScheduleOnInterval(Action<int> action, long firstInMs, long regularInMs, bool accurate)
    {
        var schedule = new TimerAction(this, action, firstInMs, regularInMs, accurate);
        lock (Sync)
        {
            if (!_isDisposed)
                Registered.Add(schedule);
        }

        _executionContext.Enqueue(schedule.Begin);
        return schedule;
    }

    public void Dispose()
    {
        lock (Sync)
        {
            _isDisposed = true;
            Cancel(schedule => schedule.Owner == this);
        }
    }

    private static void Cancel(Predicate<TimerAction> match)
    {
        lock (Sync)
        {
            foreach (var schedule in Registered.Where(schedule => match(schedule)).ToArray())
                schedule.Dispose();
        }
    }

    private sealed class TimerAction : IDisposable
    {
        /// <summary>
        /// While a run is pending on a busy fiber, only every Nth firing enqueues another, in case a full queue dropped the first.
        /// </summary>
        private const int FiringsPerEnqueue = 32;

        private readonly Action<int> _action;
        private readonly TimeSpan _first;
        private readonly TimeSpan _interval;
        private readonly bool _accurate;
        private readonly Stopwatch _stopwatch = new();
        private readonly Action _run;
        private IDisposable? _timer;
        private volatile bool _isCancelled;
        private int _firings;

        public TimerAction(ThreadScheduler owner, Action<int> action, long firstInMs, long intervalInMs, bool accurate)
        {
            Owner = owner;
            _action = action;
            _first = TimeSpan.FromMilliseconds(firstInMs);
            _interval = TimeSpan.FromMilliseconds(intervalInMs);
            _accurate = accurate;
            _run = Run;
        }

        public ThreadScheduler Owner { get; }

        /// <summary>Starts the timer. Runs on the fiber.</summary>
        public void Begin()
        {
            lock (Sync)
            {
                if (_isCancelled || Owner._isDisposed)
                    return;

                _stopwatch.Start();
                _timer = Clock.Source == TimeProvider.System
                    ? SharedThreads.StartTimer(OnFired, _first, _interval)
                    : Clock.Source.CreateTimer(_ => OnFired(), null, _first, _interval);
            }
        }

        public void Dispose()
        {
            lock (Sync)
            {
                _isCancelled = true;
                _timer?.Dispose();
                Registered.Remove(this);
            }
        }

        private void OnFired()
        {
            if (!_isEnabled || _isCancelled)
                return;

            if (_accurate || Interlocked.Increment(ref _firings) % FiringsPerEnqueue == 1)
                Owner._executionContext.Enqueue(_run);
        }

        /// <summary>Invokes the action. Runs on the fiber.</summary>
        private void Run()
        {
            if (_isCancelled)
                return;

            Volatile.Write(ref _firings, 0);
            var elapsed = (int)_stopwatch.ElapsedMilliseconds;
            if (elapsed == 0 && !_accurate)
                return;

            _stopwatch.Restart();
            _action(elapsed);
        }
    }
}
