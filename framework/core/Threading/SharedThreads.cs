using System.Diagnostics;

namespace Vek.Core.Threading;

/// <summary>
/// The threads that run all fibers without a thread of their own. Usually a single one is awake: it gives each queue with work a turn, and
/// sleeps until the next timer when there is none. Others join it when work waits too long, for instance because an operation blocks.
/// </summary>
public static class SharedThreads
{
    /// <summary>The waiting time of a queue or timer after which another thread joins, if a processor core is left for it.</summary>
    private static readonly TimeSpan MaxWait = TimeSpan.FromMilliseconds(2);

    /// <summary>The waiting time after which another thread joins in any case: the ones that are awake must be blocked.</summary>
    private static readonly TimeSpan MaxWaitForCore = TimeSpan.FromMilliseconds(20);

    private static readonly TimeSpan IdleLifetime = TimeSpan.FromSeconds(10);
    private static readonly TimeSpan WatchPeriod = TimeSpan.FromMilliseconds(10);
    private static readonly TimeSpan IdleWatchPeriod = TimeSpan.FromMilliseconds(50);

    private static readonly Lock Sync = new(); // guards all fields below
    private static readonly Queue<SerialQueue> Ready = new();
    private static readonly TimerHeap Timers = new();
    private static readonly List<Worker> Spare = []; // asleep, without a timer to wait for
    private static Worker? _timekeeper; // asleep until the next timer
    private static int _awake;
    private static long _turns;
    private static int _isWatched;

    [ThreadStatic]
    private static int _deferrals;

    /// <summary>
    /// Until the result is disposed, work that the calling thread queues wakes no thread. Use it when queueing for many fibers at once.
    /// </summary>
    public static WakeUpDeferral DeferWakeUp()
    {
        _deferrals++;
        return default;
    }

    /// <summary>Queues a queue for its next turn.</summary>
    internal static void Add(SerialQueue queue)
    {
        Worker? woken;
        lock (Sync)
        {
            var now = queue.ReadySince = Stopwatch.GetTimestamp();
            Ready.Enqueue(queue);
            woken = _deferrals == 0 ? TakeHelper(now) : null;
        }

        woken?.Wake();
    }

    /// <summary>Starts a timer. Its callback must only queue work. An interval that isn't positive means that it fires once.</summary>
    internal static IDisposable StartTimer(Action callback, TimeSpan first, TimeSpan interval)
    {
        var timer = new SharedTimer(callback, interval);
        Worker? woken;
        lock (Sync)
        {
            var now = Stopwatch.GetTimestamp();
            Timers.Add(timer, now, first);
            woken = TakeHelper(now); // the one that sleeps may be waiting for a later timer
        }

        woken?.Wake();
        return timer;
    }

    /// <summary>
    /// Returns a thread to wake if all are asleep or work is late, or else null. It counts as awake from now on. Call under the lock, and
    /// wake it outside.
    /// </summary>
    private static Worker? TakeHelper(long now)
    {
        if (_awake > 0 && !IsWorkLate(now, _awake < Environment.ProcessorCount ? MaxWait : MaxWaitForCore))
            return null;

        _awake++;
        var worker = _timekeeper;
        _timekeeper = null;
        if (worker == null && Spare.Count > 0)
        {
            worker = Spare[^1];
            Spare.RemoveAt(Spare.Count - 1);
        }

        if (worker == null)
            return new Worker();

        worker.IsAsleep = false;
        return worker;
    }

    private static bool IsWorkLate(long now, TimeSpan maxWait) =>
        (Ready.TryPeek(out var queue) && Stopwatch.GetElapsedTime(queue.ReadySince, now) > maxWait) || Timers.IsLate(now, maxWait);

    private static void Work(Worker worker)
    {
        try
        {
            while (!VekThread.IsAborting && (TryWork() || TrySleep(worker)))
            {
            }
        }
        finally
        {
            lock (Sync)
                Remove(worker);
        }
    }

    /// <summary>Fires a due timer or gives a queue its turn. Returns false if there is neither.</summary>
    private static bool TryWork()
    {
        SerialQueue? queue = null;
        Worker? helper = null;
        SharedTimer? timer;
        lock (Sync)
        {
            var now = Stopwatch.GetTimestamp();
            timer = Timers.TakeDue(now);
            if (timer == null)
            {
                if (!Ready.TryDequeue(out queue))
                    return false;

                _turns++;
                helper = TakeHelper(now);
            }
        }

        helper?.Wake();
        timer?.Fire();
        if (queue != null && queue.RunTurn())
            Add(queue);

        return true;
    }

    /// <summary>Sleeps until there may be work. Returns false if the thread isn't needed any more.</summary>
    private static bool TrySleep(Worker worker)
    {
        TimeSpan timeout;
        lock (Sync)
        {
            var now = Stopwatch.GetTimestamp();
            if (Ready.Count > 0)
                return true;

            if (_timekeeper == null)
            {
                _timekeeper = worker;
                timeout = Timers.TimeToNext(now);
            }
            else
            {
                Spare.Add(worker);
                timeout = IdleLifetime;
            }

            worker.IsAsleep = true;
            _awake--;
        }

        worker.Wait(timeout);
        lock (Sync)
        {
            if (!worker.IsAsleep)
                return true; // woken for work

            if (worker != _timekeeper)
            {
                Spare.Remove(worker); // under this lock, or another thread could still count on it
                return false;
            }

            _timekeeper = null;
            worker.IsAsleep = false;
            _awake++;
            return true;
        }
    }

    private static void Remove(Worker worker)
    {
        if (!worker.IsAsleep)
            _awake--;
        else if (worker == _timekeeper)
            _timekeeper = null;
        else
            Spare.Remove(worker);
    }

    /// <summary>Wakes another thread whenever work waits too long because the ones that are awake don't get to it.</summary>
    private static void Watch()
    {
        try
        {
            var turns = 0L;
            while (!VekThread.IsAborting)
            {
                var period = Volatile.Read(ref _turns) == turns ? IdleWatchPeriod : WatchPeriod;
                turns = Volatile.Read(ref _turns);
                Thread.Sleep(period);
                WakeHelper();
            }
        }
        finally
        {
            Volatile.Write(ref _isWatched, 0);
        }
    }

    private static void WakeHelper()
    {
        Worker? helper;
        lock (Sync)
            helper = Ready.Count > 0 || _awake > 0 ? TakeHelper(Stopwatch.GetTimestamp()) : null;

        helper?.Wake();
    }

    /// <summary>Ends the effect of <see cref="DeferWakeUp"/> when it is disposed.</summary>
    public readonly struct WakeUpDeferral : IDisposable
    {
        public void Dispose()
        {
            if (--_deferrals == 0)
                WakeHelper();
        }
    }

    private sealed class Worker
    {
        private readonly AutoResetEvent _signal = new(false);
        private VekThread? _thread;

        /// <summary>Whether it waits for work. Set to false by the thread that wakes it.</summary>
        public bool IsAsleep { get; set; }

        public void Wait(TimeSpan timeout) => _signal.WaitOne(timeout);

        /// <summary>Wakes the thread, or starts a new one.</summary>
        public void Wake()
        {
            if (_thread != null)
            {
                _signal.Set();
                return;
            }

            _thread = new VekThread(() => Work(this)) { Name = "shared thread" };
            _thread.Start();
            if (Interlocked.Exchange(ref _isWatched, 1) == 0)
                new VekThread(Watch) { Name = "shared threads watch" }.Start();
        }
    }
}
