using Vek.Core.Registry;

namespace Vek.Core.Time;

/// <summary>
/// The process's single time source for timestamps, stopwatches and timers. It is monotonic and unaffected by changes to the system clock.
/// Tests replace the provider to step time manually.
/// </summary>
public static class Clock
{
    private static volatile Anchor _anchor = new(TimeProvider.System, TimeSpan.Zero);

    /// <summary>The current time provider. Create timers with <c>Clock.Source.CreateTimer(...)</c>.</summary>
    public static TimeProvider Source => _anchor.Source;

    /// <summary>Time since the clock was first used. Stays continuous when the provider is replaced.</summary>
    public static TimeSpan Elapsed
    {
        get
        {
            var anchor = _anchor;
            return anchor.ElapsedBefore + anchor.Elapsed;
        }
    }

    /// <summary>Unix time in milliseconds: the system time when the provider was set, plus the monotonic time since.</summary>
    public static long UnixMilliseconds
    {
        get
        {
            var anchor = _anchor;
            return anchor.UnixMilliseconds + anchor.Elapsed.Ticks / TimeSpan.TicksPerMillisecond;
        }
    }

    /// <summary>The system time, which can jump. Use it only for calendar dates.</summary>
    public static DateTime UtcNow => _anchor.Source.GetUtcNow().UtcDateTime;

    public static void Replace(TimeProvider source)
    {
        ProcessState.OnReset(Reset);
        _anchor = new Anchor(source, Elapsed);
    }

    /// <summary>Restores the system time provider.</summary>
    public static void Reset() => Replace(TimeProvider.System);

    private sealed class Anchor(TimeProvider source, TimeSpan elapsedBefore)
    {
        private readonly long _start = source.GetTimestamp();

        public TimeProvider Source { get; } = source;

        public TimeSpan ElapsedBefore { get; } = elapsedBefore;

        public long UnixMilliseconds { get; } = source.GetUtcNow().ToUnixTimeMilliseconds();

        public TimeSpan Elapsed => Source.GetElapsedTime(_start);
    }
}
