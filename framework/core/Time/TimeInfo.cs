using Vek.Core.Collections;
using Vek.Core.Logging;

namespace Vek.Core.Time;

/// <summary>
/// Timestamps in Unix milliseconds. Local ones are this process's own; global ones are the server's, known from
/// samples of the difference. A server takes no samples, so both are the same there.
/// </summary>
public static class TimeInfo
{
    public const long Day = 86_400_000;
    public const long Week = 604_800_000;

    /// <summary>1 January 2044, 01:01:01 UTC.</summary>
    public const long Year2044 = 2_335_222_861_000;

    private const double Unlimited = 9.223372036854776e18;

    public static readonly DateTime UnixEpoch = DateTime.UnixEpoch;

    // The middle 50 of up to 100 differences: late answers of a busy network do not move the clock.
    private static readonly AverageContainer Samples = new(50, 100);

    private static double _timeOffset;
    private static double _minTimeOffset = -Unlimited;
    private static double _maxTimeOffset = Unlimited;

    public static long LocalTimestamp => Clock.UnixMilliseconds;

    /// <summary>Global minus local time.</summary>
    public static long TimeOffset => (long)Volatile.Read(ref _timeOffset);

    public static long GlobalTimestamp => LocalTimestamp + TimeOffset;

    /// <summary>The start of today's UTC date, as the machine's calendar has it.</summary>
    public static long LocalLastMidnightTimestamp => (long)(Clock.UtcNow.Date - UnixEpoch).TotalMilliseconds;

    public static long GlobalLastMidnightTimestamp => LocalLastMidnightTimestamp + TimeOffset;

    public static long GlobalToLocalTimestamp(long globalTime) => globalTime - TimeOffset;

    /// <summary>Truncates seconds to whole milliseconds. An infinite product becomes the smallest value, which ends a wait.</summary>
    public static long ToMilliseconds(float seconds)
    {
        var milliseconds = seconds * 1000;
        return float.IsPositiveInfinity(milliseconds) ? long.MinValue : (long)milliseconds;
    }

    /// <summary>The time of day in the machine's time zone, in milliseconds since its midnight.</summary>
    public static long LocalTimestampToLocalSeconds(long localTimestamp)
    {
        var instant = DateTimeOffset.FromUnixTimeMilliseconds(localTimestamp);
        return (long)TimeZoneInfo.ConvertTime(instant, Clock.Source.LocalTimeZone).TimeOfDay.TotalMilliseconds;
    }

    public static long LocalMidnightTimestamp(int daysBefore) => LocalLastMidnightTimestamp - daysBefore * Day;

    public static long GlobalMidnightTimestamp(int daysBefore) => LocalMidnightTimestamp(daysBefore) + TimeOffset;

    /// <summary>Takes the server's time from an answer, and how long that answer was under way.</summary>
    public static void SyncTime(long serverTimestamp, long pingTimestamp) =>
        AddTimeOffset(serverTimestamp + pingTimestamp - LocalTimestamp);

    public static void AddTimeOffset(double newTimeOffset)
    {
        Samples.AddSample(newTimeOffset);
        SetOffset(Samples.AvgValue);
    }

    /// <summary>Keeps the global time of this moment between the two; holds for the samples to come.</summary>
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

    /// <summary>Forgets the samples. The offset learned so far stays until the next sample, unless the reset is hard.</summary>
    public static void ResetTimeSync(bool hard)
    {
        ResetTimeSyncBoundaries();
        Samples.Clear();
        if (hard)
            SetOffset(0);
    }

    // The upper limit comes last, so it wins when the two are the wrong way round. Other threads read the offset at any time.
    private static void SetOffset(double offset) =>
        Volatile.Write(ref _timeOffset, Math.Min(Math.Max(offset, _minTimeOffset), _maxTimeOffset));
}
