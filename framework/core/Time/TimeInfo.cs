using Vek.Core.Collections;
using Vek.Core.Logging;
using Vek.Core.Registry;

namespace Vek.Core.Time;

/// <summary>
/// Timestamps in Unix milliseconds. Local time is this process's clock; global time is the server's, estimated from offset samples. On a
/// server the two are equal.
/// </summary>
public static class TimeInfo
{
    public const long Day = 86_400_000;
    public const long Week = 604_800_000;

    /// <summary>1 January 2044, 01:01:01 UTC.</summary>
    public const long Year2044 = 2_335_222_861_000;

    /// <summary>By how much the clocks of two servers may differ, in milliseconds.</summary>
    private const long MaxClockDifference = 30_000;

    private const double Unlimited = 9.223372036854776e18;

    public static readonly DateTime UnixEpoch = DateTime.UnixEpoch;

    // Averages the middle 50 of up to 100 offsets, so that delayed responses don't skew the clock.
    private static readonly AverageContainer Samples = new(50, 100);

    private static double _timeOffset;
    private static double _minTimeOffset = -Unlimited;
    private static double _maxTimeOffset = Unlimited;

    static TimeInfo() => ProcessState.OnReset(static () => ResetTimeSync(hard: true));

    public static long LocalTimestamp => Clock.UnixMilliseconds;

    /// <summary>Global time minus local time, in milliseconds.</summary>
    public static long TimeOffset => (long)Volatile.Read(ref _timeOffset);

    public static long GlobalTimestamp => LocalTimestamp + TimeOffset;

    /// <summary>Today's UTC midnight by the system clock, in Unix milliseconds.</summary>
    public static long LocalLastMidnightTimestamp => (long)(Clock.UtcNow.Date - UnixEpoch).TotalMilliseconds;

    public static long GlobalLastMidnightTimestamp => LocalLastMidnightTimestamp + TimeOffset;

    public static long GlobalToLocalTimestamp(long globalTime) => globalTime - TimeOffset;

    /// <summary>Whether a stored timestamp lies ahead: the clock of the server that set it was wrong then.</summary>
    public static bool IsFromFuture(long globalTimestamp) => globalTimestamp > GlobalTimestamp + MaxClockDifference;

    /// <summary>
    /// Converts seconds to whole milliseconds, truncating. Positive infinity becomes <c>long.MinValue</c>, which ends a wait.
    /// </summary>
    public static long ToMilliseconds(float seconds)
    {
        var milliseconds = seconds * 1000;
        return float.IsPositiveInfinity(milliseconds) ? long.MinValue : (long)milliseconds;
    }

    /// <summary>Returns the time of day in the system time zone, in milliseconds (despite the name) since midnight.</summary>
    public static long LocalTimestampToLocalSeconds(long localTimestamp)
    {
        var instant = DateTimeOffset.FromUnixTimeMilliseconds(localTimestamp);
        return (long)TimeZoneInfo.ConvertTime(instant, Clock.Source.LocalTimeZone).TimeOfDay.TotalMilliseconds;
    }

    public static long LocalMidnightTimestamp(int daysBefore) => LocalLastMidnightTimestamp - daysBefore * Day;

    public static long GlobalMidnightTimestamp(int daysBefore) => LocalMidnightTimestamp(daysBefore) + TimeOffset;

    /// <summary>Adds a time sync sample from a response's server timestamp and its one-way latency in milliseconds.</summary>
    public static void SyncTime(long serverTimestamp, long pingTimestamp) =>
        AddTimeOffset(serverTimestamp + pingTimestamp - LocalTimestamp);

    public static void AddTimeOffset(double newTimeOffset)
    {
        Samples.AddSample(newTimeOffset);
        SetOffset(Samples.AvgValue);
    }

    /// <summary>Clamps the offset, now and for future samples, so that the current global time lies between the two timestamps.</summary>
    public static void SetTimeSyncBoundaries(long minGlobalTimestamp, long maxGlobalTimestamp)
    {
        Log.Assert(minGlobalTimestamp < maxGlobalTimestamp, "invalid time boundaries");
        var now = LocalTimestamp;
        _minTimeOffset = minGlobalTimestamp - now;
        _maxTimeOffset = maxGlobalTimestamp - now;
        SetOffset(_timeOffset);
    }

    public static void ResetTimeSyncBoundaries()
    {
        _minTimeOffset = -Unlimited;
        _maxTimeOffset = Unlimited;
    }

    /// <summary>Clears the samples and bounds. A hard reset also zeroes the offset; otherwise it stays until the next sample.</summary>
    public static void ResetTimeSync(bool hard)
    {
        ResetTimeSyncBoundaries();
        Samples.Clear();
        if (hard)
            SetOffset(0);
    }

    // The upper bound is applied last, so it wins if the bounds are inverted. Other threads read the offset concurrently.
    private static void SetOffset(double offset) =>
        Volatile.Write(ref _timeOffset, Math.Min(Math.Max(offset, _minTimeOffset), _maxTimeOffset));
}
