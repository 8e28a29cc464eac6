using System.Diagnostics;

namespace Vek.Core.Threading;

/// <summary>The running timers of <see cref="SharedThreads"/>, the next one first. Times are those of <see cref="Stopwatch"/>.</summary>
internal sealed class TimerHeap
{
    private static readonly double TicksPerMillisecond = Stopwatch.Frequency / 1000.0;

    /// <summary>Timers fire up to half a millisecond early, because threads can only sleep for whole ones.</summary>
    private static readonly long Tolerance = (long)(TicksPerMillisecond / 2);

    /// <summary>
    /// Timers fire at multiples of a slot, so that one wake-up serves many. This one divides the tick of a battle room. Each larger slot is
    /// twice as long, and a timer has the largest that is at most a sixteenth of its interval.
    /// </summary>
    private static readonly long SmallestSlot = (long)(TicksPerMillisecond * 3);
    private static readonly long LargestSlot = 32 * SmallestSlot;

    /// <summary>
    /// Up to this number, timers of 100 ms or more move to multiples of their interval, or of 500 ms, after their first run. There they
    /// meet, and an idle server sleeps longer. More would delay each other.
    /// </summary>
    private const int MaxMeeting = 64;
    private static readonly long ShortestMeeting = (long)(TicksPerMillisecond * 100);
    private static readonly long LongestMeeting = 5 * ShortestMeeting;

    private readonly PriorityQueue<SharedTimer, (long Due, long Number)> _timers = new(); // by number where they are due together
    private long _lastNumber;

    /// <summary>When the next timer is due, or <see cref="long.MaxValue"/>.</summary>
    public long NextDue => _timers.TryPeek(out _, out var priority) ? priority.Due : long.MaxValue;

    public static long ToTicks(TimeSpan time) => (long)(time.TotalMilliseconds * TicksPerMillisecond);

    public void Add(SharedTimer timer, long now, TimeSpan first)
    {
        timer.Due = now + ToTicks(first);
        _timers.Enqueue(timer, (SlotOf(timer), ++_lastNumber));
    }

    /// <summary>Takes a timer that is due, or returns null. A periodic one is due again at its next regular time after now.</summary>
    public SharedTimer? TakeDue(long now)
    {
        while (_timers.TryPeek(out var timer, out var priority) && (timer.IsDisposed || priority.Due <= now + Tolerance))
        {
            var interval = ToTicks(timer.Interval);
            if (timer.IsDisposed || interval <= 0)
            {
                _timers.Dequeue();
            }
            else
            {
                var missed = Math.Max(0, now + Tolerance - timer.Due) / interval;
                timer.Due += (missed + 1) * interval;
                if (_timers.Count <= MaxMeeting && MeetingPeriod(interval) is > 0 and var period)
                    timer.Due = Math.Max(timer.Due / period * period, now);
                _timers.DequeueEnqueue(timer, (SlotOf(timer), priority.Number));
            }

            if (!timer.IsDisposed)
                return timer;
        }

        return null;
    }

    /// <summary>The time until the next timer is due, in whole milliseconds, or an infinite one.</summary>
    public TimeSpan TimeToNext(long now) => _timers.Count == 0
        ? Timeout.InfiniteTimeSpan
        : TimeSpan.FromMilliseconds(Math.Max(0, Math.Round((NextDue - now) / TicksPerMillisecond)));

    /// <summary>Returns the period at whose multiples a timer of this interval can meet others, or 0.</summary>
    private static long MeetingPeriod(long interval)
    {
        var period = Math.Min(interval, LongestMeeting);
        return period >= ShortestMeeting && interval % period == 0 ? period : 0;
    }

    private static long SlotOf(SharedTimer timer)
    {
        var interval = ToTicks(timer.Interval);
        if (MeetingPeriod(interval) is > 0 and var period && timer.Due % period == 0)
            return timer.Due;

        var slot = SmallestSlot;
        while (slot < LargestSlot && slot * 32 <= interval)
            slot *= 2;

        return (timer.Due + slot - 1) / slot * slot;
    }
}

/// <summary>A timer that <see cref="SharedThreads"/> fire.</summary>
internal sealed class SharedTimer(Action callback, TimeSpan interval) : IDisposable
{
    private volatile Action? _callback = callback;

    public TimeSpan Interval => interval;

    /// <summary>The exact time, which <see cref="TimerHeap"/> rounds up.</summary>
    public long Due { get; set; }

    public bool IsDisposed => _callback == null;

    public void Fire() => _callback?.Invoke();

    public void Dispose() => _callback = null;
}
