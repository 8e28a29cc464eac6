namespace Vek.Core.Time;

/// <summary>
/// The one source of time of the process: timestamps, stopwatches and timers all run on it. It never goes back and
/// never jumps when somebody sets the machine's wall clock. Tests put a stepped provider in its place.
/// </summary>
public static class Clock
{
    private static volatile Anchor _anchor = new(TimeProvider.System, TimeSpan.Zero);

    /// <summary>Where timers come from: <c>Clock.Source.CreateTimer(...)</c>.</summary>
    public static TimeProvider Source => _anchor.Source;

    /// <summary>Time since the clock was first read. Goes on without a jump when the source is replaced.</summary>
    public static TimeSpan Elapsed
    {
        get
        {
            var anchor = _anchor;
            return anchor.ElapsedBefore + anchor.Elapsed;
        }
    }

    /// <summary>Unix milliseconds: the wall clock when the source was first read, moved on by the steady clock since.</summary>
    public static long UnixMilliseconds
    {
        get
        {
            var anchor = _anchor;
            return anchor.UnixMilliseconds + anchor.Elapsed.Ticks / TimeSpan.TicksPerMillisecond;
        }
    }

    /// <summary>The machine's wall clock, jumps included: only for calendar dates.</summary>
    public static DateTime UtcNow => _anchor.Source.GetUtcNow().UtcDateTime;

    public static void Replace(TimeProvider source) => _anchor = new Anchor(source, Elapsed);

    /// <summary>Back to the machine's own time.</summary>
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
