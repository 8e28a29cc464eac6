/*
 * Checks timestamps, stopwatches and startup timing with time that moves only by hand. Clock is
 * static, so the constructor installs a provider for each test and Dispose resets it.
 * SettableWallClock separates two times: Advance moves both the calendar and the elapsed time,
 * SetForwardBy the calendar alone.
 */
using Microsoft.Extensions.Time.Testing;
using Vek.Core.Time;
using Vek.Testing;

namespace Vek.Core.Tests.Time;

public sealed class ClockTests : IDisposable
{
    private readonly SettableWallClock _time = new();

    public ClockTests() => Clock.Replace(_time);

    public void Dispose() => Clock.Reset();

    [Fact]
    public void A_wall_clock_jump_affects_only_the_calendar_time()
    {
        var start = TimeInfo.LocalTimestamp;
        var stopwatch = Stopwatch.StartNew();

        _time.Advance(TimeSpan.FromMilliseconds(1500));
        _time.SetForwardBy = TimeSpan.FromDays(2);

        Assert.Equal(start + 1500, TimeInfo.LocalTimestamp);
        Assert.Equal(1500, stopwatch.ElapsedMilliseconds);
        Assert.Equal(start + 1500 + 2 * TimeInfo.Day, new DateTimeOffset(Clock.UtcNow).ToUnixTimeMilliseconds());
    }

    [Fact]
    public void Stopwatches_go_on_when_the_source_of_time_is_replaced()
    {
        var stopwatch = Stopwatch.StartNew();
        _time.Advance(TimeSpan.FromSeconds(3));
        // The new provider has an unrelated timestamp, so the stopwatch must keep the 3 s of the
        // old one and add 2 s. The 9 s come after Stop.
        var next = new FakeTimeProvider();
        Clock.Replace(next);
        next.Advance(TimeSpan.FromSeconds(2));
        stopwatch.Stop();
        next.Advance(TimeSpan.FromSeconds(9));

        Assert.Equal(5000, stopwatch.ElapsedMilliseconds);
    }

    [Fact]
    public void Slow_startup_steps_are_marked()
    {
        // Fixes the point that the next delta counts from, before the capture starts.
        StaticTimer.Take("start");
        using var log = new LogCapture();
        _time.Advance(TimeSpan.FromMilliseconds(50));
        StaticTimer.Take("config inited");
        _time.Advance(TimeSpan.FromMilliseconds(250));
        StaticTimer.Take("base 01");

        Assert.Matches(@"^config inited: [\d.]+; delta: 0\.05 $", log.Lines[0]);
        Assert.Matches(@"^base 01: [\d.]+; delta: 0\.25  \[!\]$", log.Lines[1]);
    }

    private sealed class SettableWallClock : FakeTimeProvider
    {
        public TimeSpan SetForwardBy { get; set; }

        public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + SetForwardBy;

        /// <summary>
        /// Leaves out SetForwardBy, or a calendar jump would count as elapsed time.
        /// </summary>
        public override long GetTimestamp() => base.GetUtcNow().Ticks;
    }
}
