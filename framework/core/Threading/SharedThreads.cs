using System.Diagnostics;

namespace Vek.Core.Threading;

/// <summary>
/// The threads that run all fibers without a thread of their own. Usually a single one is awake: it gives each queue with work a turn, and
/// sleeps until the next timer when there is none. Others join it when work waits too long, for instance because an operation blocks.
/// </summary>
// The platform's pool adds threads too slowly: with 10 fibers blocked on 8 cores, the tick of another came up to 2 s late, and here 5 ms.
// 30 full battles need no more of the processor here than there.
public static class SharedThreads
{
    /// <summary>The waiting time of a queue or timer after which another thread joins.</summary>
    private static readonly TimeSpan MaxWait = TimeSpan.FromMilliseconds(2);

    private static readonly TimeSpan IdleLifetime = TimeSpan.FromSeconds(10);

    /// <summary>The time between two checks for late work while threads are awake.</summary>
    private static readonly TimeSpan WatchPeriod = TimeSpan.FromMilliseconds(10);

    /// <summary>
    /// While every core has a thread and they aren't all blocked, another joins only if fewer threads than cores took a turn in this time.
    /// </summary>
    private static readonly TimeSpan OverloadPeriod = TimeSpan.FromMilliseconds(500);

    /// <summary>The turns between two checks from which on the threads count as busy.</summary>
    private const int BusyTurns = 20;

    private static readonly AutoResetEvent WatchCall = new(false);
    private static readonly Lock Sync = new(); // guards all fields below
    private static readonly Queue<SerialQueue> Ready = new();
    private static readonly TimerHeap Timers = new();
    private static readonly List<Worker> Spare = []; // asleep, without a timer to wait for
    private static Worker? _timekeeper; // asleep until a timer is due
    private static long _timekeeperDue;
    private static long _watchDue;
    private static int _awake;
    private static long _turns;
    private static long _lastTurn; // when a thread last came for work
    private static int _period; // counts the overload periods
    private static int _active; // threads that have taken a turn in the current one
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
            woken = TakeHelper(now); // the timekeeper may be waiting for a later one
        }

        woken?.Wake();
        return timer;
    }

    /// <summary>
    /// Returns a thread to wake if all are asleep or too slow for the work, or else null. Call under the lock, and wake it outside.
    /// </summary>
    private static Worker? TakeHelper(long now)
    {
        if (_awake == 0 || (_awake < Environment.ProcessorCount && IsWorkLate(now)))
            return TakeSleeper(now);

        // Those that are awake may yet block.
        if (_watchDue - now > TimerHeap.ToTicks(WatchPeriod))
        {
            _watchDue = now;
            WatchCall.Set();
        }

        return null;
    }

    /// <summary>Returns a thread that sleeps, or else a new one. It counts as awake from now on.</summary>
    private static Worker TakeSleeper(long now)
    {
        _awake++;
        _lastTurn = now; // it is about to come
        var worker = _timekeeper ?? Spare.LastOrDefault();
        if (worker == null)
            return new Worker();

        Dismiss(worker);
        worker.IsAsleep = false;
        return worker;
    }

    /// <summary>Takes a thread from those that sleep.</summary>
    private static void Dismiss(Worker worker)
    {
        if (worker == _timekeeper)
            _timekeeper = null;
        else
            Spare.Remove(worker);
    }

    private static bool IsWorkLate(long now)
    {
        var isQueueLate = Ready.TryPeek(out var queue) && (HasPassed(queue.ReadySince) || HasPassed(_lastTurn));
        return isQueueLate || HasPassed(Timers.NextDue);

        bool HasPassed(long time) => now - time > TimerHeap.ToTicks(MaxWait);
    }

    private static void Work(Worker worker)
    {
        try
        {
            while (!VekThread.IsAborting && (TryWork(worker) || TrySleep(worker)))
            {
            }
        }
        finally
        {
            lock (Sync)
            {
                Dismiss(worker);
                _awake -= worker.IsAsleep ? 0 : 1;
            }
        }
    }

    /// <summary>Fires a due timer or gives a queue its turn. Returns false if there is neither.</summary>
    private static bool TryWork(Worker worker)
    {
        SerialQueue? queue = null;
        Worker? helper = null;
        SharedTimer? timer;
        lock (Sync)
        {
            var now = _lastTurn = Stopwatch.GetTimestamp();
            timer = Timers.TakeDue(now);
            if (timer == null)
            {
                if (!Ready.TryDequeue(out queue))
                    return false;

                _turns++;
                _active += worker.LastPeriod == _period ? 0 : 1;
                worker.LastPeriod = _period;
                helper = Ready.Count > 0 ? TakeHelper(now) : null;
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
        bool isTimekeeper;
        TimeSpan timeout;
        lock (Sync)
        {
            if (Ready.Count > 0)
                return true;

            isTimekeeper = _timekeeper == null || Timers.NextDue < _timekeeperDue;
            if (isTimekeeper)
            {
                if (_timekeeper != null)
                    Spare.Add(_timekeeper); // it waits for a later timer

                (_timekeeper, _timekeeperDue) = (worker, Timers.NextDue);
                timeout = Timers.TimeToNext(Stopwatch.GetTimestamp());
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

            Dismiss(worker);
            if (!isTimekeeper)
                return false;

            worker.IsAsleep = false;
            _awake++;
            return true;
        }
    }

    /// <summary>Adds a thread whenever work waits because the ones that are awake block.</summary>
    private static void Watch()
    {
        try
        {
            var (turns, periodStart) = (0L, 0L);
            while (!VekThread.IsAborting)
            {
                Worker? helper = null;
                TimeSpan timeout;
                lock (Sync)
                {
                    var now = Stopwatch.GetTimestamp();
                    var maxPause = TimerHeap.ToTicks(MaxWait) * _awake / Environment.ProcessorCount; // on a busy machine all may pause
                    var canBeOverloaded = _awake >= Environment.ProcessorCount && now - _lastTurn < maxPause;
                    if (Stopwatch.GetElapsedTime(periodStart, now) > OverloadPeriod)
                    {
                        canBeOverloaded &= _active >= Environment.ProcessorCount;
                        (_active, periodStart) = (0, now);
                        _period++;
                    }

                    if (IsWorkLate(now) && !canBeOverloaded)
                        helper = TakeSleeper(now);

                    timeout = TimeToWatch(now, _turns - turns);
                    turns = _turns;
                    _watchDue = timeout < TimeSpan.Zero ? long.MaxValue : now + TimerHeap.ToTicks(timeout);
                }

                helper?.Wake();
                WatchCall.WaitOne(timeout);
            }
        }
        finally
        {
            Volatile.Write(ref _isWatched, 0);
        }
    }

    private static TimeSpan TimeToWatch(long now, long turns)
    {
        if (Ready.Count > 0)
            return MaxWait;

        if (_awake > 0 || turns > BusyTurns)
            return WatchPeriod;

        var rest = Timers.TimeToNext(now);
        return rest < TimeSpan.Zero ? rest : rest + WatchPeriod;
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

        /// <summary>The last overload period in which it took a turn.</summary>
        public int LastPeriod { get; set; } = -1;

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
