/*
 * Checks how TimeInfo turns samples into the offset between the local and the global clock, and
 * how boundaries, resets and midnights behave. The fake time stands still, so timestamps read at
 * different points of a test are equal. The offset is static state, so it is reset before and
 * after each test, while the fake provider is installed.
 */
using Microsoft.Extensions.Time.Testing;
using Vek.Core.Time;
using Vek.Testing;

namespace Vek.Core.Tests.Time;

public sealed class TimeInfoTests : IDisposable
{
    /// <summary>
    /// 13:00:05.250 is 46,805,250 ms after midnight, the number in the last test.
    /// </summary>
    private readonly FakeTimeProvider _time = new(new DateTimeOffset(2026, 5, 4, 13, 0, 5, 250, TimeSpan.Zero));

    public TimeInfoTests()
    {
        Clock.Replace(_time);
        TimeInfo.ResetTimeSync(true);
    }

    public void Dispose()
    {
        TimeInfo.ResetTimeSync(true);
        Clock.Reset();
    }

    [Theory]
    [InlineData(1500.7, 1500)]
    [InlineData(-1500.7, -1500)]
    public void One_sample_moves_the_global_clock_by_whole_milliseconds(double sample, long expected)
    {
        TimeInfo.AddTimeOffset(sample);

        Assert.Equal(expected, TimeInfo.TimeOffset);
        Assert.Equal(TimeInfo.LocalTimestamp + expected, TimeInfo.GlobalTimestamp);
        Assert.Equal(TimeInfo.LocalTimestamp, TimeInfo.GlobalToLocalTimestamp(TimeInfo.GlobalTimestamp));
    }

    [Fact]
    public void Late_server_responses_do_not_move_the_clock()
    {
        // Each sample amounts to 900 + 100 = 1000.
        for (var i = 0; i < 50; i++)
            TimeInfo.SyncTime(TimeInfo.LocalTimestamp + 900, 100);
        for (var i = 0; i < 25; i++)
            TimeInfo.AddTimeOffset(90_000);

        // A plain mean of these 75 samples would be about 30,667, above the range.
        Assert.InRange(TimeInfo.TimeOffset, 1000, 28_000);

        for (var i = 0; i < 25; i++)
            TimeInfo.AddTimeOffset(-90_000);

        // A plain mean would now be 500, so the outliers on both sides must have no weight.
        Assert.Equal(1000, TimeInfo.TimeOffset);
    }

    [Fact]
    public void Boundaries_hold_for_the_offset_of_this_moment_and_for_later_samples()
    {
        var now = TimeInfo.LocalTimestamp;
        TimeInfo.AddTimeOffset(9_000);

        TimeInfo.SetTimeSyncBoundaries(now + 1_000, now + 2_000);
        // The global time would be now + 9,000, so the new upper boundary pulls the offset back at
        // once.
        Assert.Equal(2_000, TimeInfo.TimeOffset);

        TimeInfo.ResetTimeSyncBoundaries();
        TimeInfo.SetTimeSyncBoundaries(now - 7_000, now - 6_000);
        TimeInfo.AddTimeOffset(-1e9);
        Assert.Equal(-7_000, TimeInfo.TimeOffset);

        using var log = new LogCapture();
        TimeInfo.SetTimeSyncBoundaries(now + 2, now + 1);
        Assert.Equal(["[Error] invalid time boundaries"], log.Lines);
        // With the boundaries in the wrong order, the error is logged and the offset ends at the
        // upper one.
        Assert.Equal(1, TimeInfo.TimeOffset);
    }

    [Fact]
    public void A_soft_reset_keeps_the_offset_until_the_next_sample()
    {
        TimeInfo.AddTimeOffset(100);
        TimeInfo.AddTimeOffset(300);

        TimeInfo.ResetTimeSync(false);
        Assert.Equal(200, TimeInfo.TimeOffset);

        TimeInfo.AddTimeOffset(700);
        // The mean with the earlier samples would be about 367, so the soft reset has dropped
        // them.
        Assert.Equal(700, TimeInfo.TimeOffset);

        TimeInfo.ResetTimeSync(true);
        Assert.Equal(0, TimeInfo.TimeOffset);
    }

    [Fact]
    public void Midnights_are_in_UTC_and_the_time_of_day_is_local()
    {
        _time.SetLocalTimeZone(TimeZoneInfo.CreateCustomTimeZone("east", TimeSpan.FromHours(2), "east", "east"));
        TimeInfo.AddTimeOffset(5);

        Assert.Equal(0, TimeInfo.LocalLastMidnightTimestamp % TimeInfo.Day);
        Assert.Equal(TimeInfo.LocalTimestamp - 46_805_250, TimeInfo.LocalLastMidnightTimestamp);
        Assert.Equal(TimeInfo.LocalLastMidnightTimestamp - 2 * TimeInfo.Day + 5, TimeInfo.GlobalMidnightTimestamp(2));
        // The result is in milliseconds: 54,005,250, which is 15:00:05.250 in the zone two hours
        // ahead.
        Assert.Equal(46_805_250 + 2 * 3_600_000, TimeInfo.LocalTimestampToLocalSeconds(TimeInfo.LocalTimestamp));
    }
}
