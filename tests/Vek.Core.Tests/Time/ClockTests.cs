using Microsoft.Extensions.Time.Testing;
using Vek.Core.Time;

namespace Vek.Core.Tests.Time;

public sealed class ClockTests : IDisposable
{
    private readonly SettableWallClock _time = new();

    public ClockTests() => Clock.Replace(_time);

    public void Dispose() => Clock.Reset();

    [Fact]
    public void A_jump_of_the_wall_clock_reaches_only_the_calendar()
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
        var next = new FakeTimeProvider();
        Clock.Replace(next);
        next.Advance(TimeSpan.FromSeconds(2));
        stopwatch.Stop();
        next.Advance(TimeSpan.FromSeconds(9));

        Assert.Equal(5000, stopwatch.ElapsedMilliseconds);
    }

    private sealed class SettableWallClock : FakeTimeProvider
    {
        public TimeSpan SetForwardBy { get; set; }

        public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + SetForwardBy;

        public override long GetTimestamp() => base.GetUtcNow().Ticks;
    }
}
