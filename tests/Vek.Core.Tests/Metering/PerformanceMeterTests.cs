/*
 * Tests PerformanceMeter with a fake clock for the durations, while its reports come from a
 * separate thread through the captured log. Configurate sets the switch, the frame size and
 * optionally the measured types; Register opens a point and Done closes it. Reported then waits in
 * real time for the summary line of a key. Meter and clock are static, so Dispose switches the
 * meter off before it gives the real clock back.
 */
using Microsoft.Extensions.Time.Testing;
using Vek.Core.Metering;
using Vek.Core.Time;
using Vek.Testing;

namespace Vek.Core.Tests.Metering;

public sealed class PerformanceMeterTests : IDisposable
{
    private const int FrameMs = 5;

    private readonly FakeTimeProvider _time = new();
    private readonly LogCapture _log = new();

    public PerformanceMeterTests() => Clock.Replace(_time);

    public void Dispose()
    {
        PerformanceMeter.Configurate(false, 0);
        Clock.Reset();
        _log.Dispose();
    }

    [Fact]
    public void Finished_points_are_summed_up_by_type_and_data_and_running_ones_wait()
    {
        PerformanceMeter.Configurate(true, FrameMs);
        // Register returns null for a type that is not measured, hence the "!". This point stays
        // open past the first report, which must not count it.
        var running = PerformanceMeter.Register(PerformancePointType.BrokenWrite)!;
        var handler = PerformanceMeter.Register(PerformancePointType.ContextRequestHandler, "Join")!;
        // 1500 microseconds are 1.5 ms, and with a single call the total, minimum, maximum and
        // average are all equal.
        _time.Advance(TimeSpan.FromMicroseconds(1500));
        handler.Done();

        Assert.Equal(
            "performance meter :: context_request_handler_Join : "
                + "calls = 1; total = 1.5ms; min = 1.5ms; max = 1.5ms; avg = 1.5ms; fails = 0",
            Reported("context_request_handler_Join"));

        // The clock has not moved since, so this point also lasted 1.5 ms. Note that BrokenWrite
        // is reported under the key broker_write.
        running.Done();
        Assert.Contains("calls = 1; total = 1.5ms;", Reported("broker_write"));
    }

    [Fact]
    public void A_point_that_never_ends_is_reported_as_failed()
    {
        PerformanceMeter.Configurate(true, FrameMs);
        // The returned point is dropped, so Done is never called and only the timeout can end it.
        PerformanceMeter.Register(PerformancePointType.UdpEngineEvents);

        _time.Advance(TimeSpan.FromMilliseconds(PerformancePoint.FailTimeout + 1));

        Assert.EndsWith("fails = 1", Reported("udp_engine_events"));
    }

    [Fact]
    public void Only_what_is_switched_on_is_measured()
    {
        // A frame size of 0 keeps the meter off even though the switch is true.
        PerformanceMeter.Configurate(true, 0);
        Assert.False(PerformanceMeter.Enabled);
        Assert.Null(PerformanceMeter.Register(PerformancePointType.BrokenWrite));

        PerformanceMeter.Configurate(true, FrameMs, [PerformancePointType.ContextRequestHandler]);
        Assert.Null(PerformanceMeter.Register(PerformancePointType.BrokenWrite));
        Assert.NotNull(PerformanceMeter.Register(PerformancePointType.ContextRequestHandler));
    }

    [Fact]
    public void One_thread_reports_and_ends_without_waiting_for_its_frame()
    {
        // The frame lasts an hour, so "frame end" can only be seen in time if it is logged without
        // waiting for the frame to pass. The second, equal call must not start another thread.
        PerformanceMeter.Configurate(true, 3_600_000);
        PerformanceMeter.Configurate(true, 3_600_000);
        Assert.True(SpinWait.SpinUntil(() => _log.Lines.Any(line => line.Contains("frame end")), SlowMachine.Timeout));

        PerformanceMeter.Configurate(false, 3_600_000);

        Assert.Single(_log.Lines, "performance meter :: frame thread started");
        Assert.Equal("performance meter :: configured, enabled = True, frame size = 3600000", _log.Lines[0]);
    }

    [Fact]
    public void An_action_is_described_by_its_method_and_its_owner()
    {
        var captured = 0;
        // Capturing a local moves the lambda into a closure object, yet the description has to
        // name the enclosing method and the test class.
        Action lambda = () => captured++;
        Action method = Dispose;

        Assert.Equal("", ((Action?)null).GetDescription());
        Assert.Equal(
            $"lambda_{nameof(An_action_is_described_by_its_method_and_its_owner)}_target_{GetType().FullName}", lambda.GetDescription());
        Assert.Equal($"method_Dispose_target_{GetType().FullName}", method.GetDescription());
    }

    private string Reported(string key)
    {
        string? line = null;
        // The space before the key and the " : " after it stop a key from matching inside a longer
        // one. The lambda stores the line it found, so the log is not searched again.
        Assert.True(SpinWait.SpinUntil(
            () => (line = _log.Lines.FirstOrDefault(entry => entry.Contains($" {key} : "))) != null, SlowMachine.Timeout));
        return line!;
    }
}
