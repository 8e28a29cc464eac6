/*
 * Checks the blending side of the scheduler: a toggle that moves its State between 0 and 1 over a
 * duration in seconds, a ticked ease and the easing curves. The toggle tests send frames by hand,
 * with their length in milliseconds, and Observed writes State and the start and completion
 * callbacks into one list, so an expected list fixes their order as well. The ease and curve tests
 * call their code directly, without a frame.
 */
using Vek.Core.Scheduling;
using Vek.Testing;

namespace Vek.Core.Tests.Scheduling;

public sealed class BlendTests : IDisposable
{
    private readonly SteppedScheduler _ticks = new();
    private readonly List<string> _received = [];

    public void Dispose() => _ticks.Dispose();

    [Fact]
    public void A_toggle_blends_both_ways_and_reports_each_step()
    {
        var toggle = Observed(0.1f);

        // 50 of 100 ms give 0.5 and 100 ms give 1, but "on" needs a frame that goes past the
        // duration. The way back passes its end within the second frame, at 150 ms, so "0" and
        // "off" come together.
        toggle.SwitchOn(instantly: false);
        _ticks.Frame(50);
        _ticks.Frame(50);
        _ticks.Frame(50);
        toggle.SwitchOff(instantly: false);
        _ticks.Frame(75);
        _ticks.Frame(75);

        Assert.Equal(["start on", "0.5", "1", "on", "start off", "0.25", "0", "off"], _received);
    }

    [Fact]
    public void An_instant_switch_or_one_against_a_running_blend_completes_at_once()
    {
        var toggle = Observed(0.1f);

        toggle.SwitchOn(instantly: true);
        // Switching on what is already on repeats the completion without a new start.
        toggle.SwitchOn(instantly: false);
        toggle.SwitchOff(instantly: false);
        _ticks.Frame(50);
        // The blend stands at 0.5 here; this call jumps to the end without "start on" or a step,
        // and the frame after it adds nothing.
        toggle.SwitchOn(instantly: false);
        _ticks.Frame(50);

        Assert.Equal(["start on", "on", "on", "start off", "0.5", "on"], _received);
        Assert.Equal((true, 1f), (toggle.IsOn, toggle.State));
    }

    [Fact]
    public void A_blend_ended_by_another_handler_of_the_same_tick_stays_ended()
    {
        TimingToggle? toggle = null;
        // Created before the toggle so that it runs first in the tick. The blend's own step, 50 of
        // 100 ms, must not pull State back to 0.5 afterwards.
        _ = new TimingHandleNextFrame(() => toggle!.SwitchOn(instantly: true));
        toggle = Observed(0.1f);
        toggle.SwitchOn(instantly: false);

        _ticks.Frame(50);

        Assert.Equal(1f, toggle.State);
    }

    [Fact]
    public void A_toggle_without_duration_completes_on_the_first_frame_that_takes_time()
    {
        var toggle = Observed(0);

        toggle.SwitchOn(instantly: false);
        _ticks.Frame(0);
        Assert.False(toggle.IsOn);
        _ticks.Frame(1);
        Assert.True(toggle.IsOn);
    }

    [Fact]
    public void An_ease_reports_the_progress_before_each_step_and_ends_at_one()
    {
        var reports = new List<float>();
        var ease = new TimingEase(1, reports.Add, EaseType.Linear);

        while (ease.Tick(0.25f))
        {
        }

        Assert.Equal([0, 0.25f, 0.5f, 0.75f, 1], reports);
    }

    [Theory]
    [InlineData(EaseType.EaseInQuad, 0.25)]
    [InlineData(EaseType.EaseOutQuad, 0.75)]
    [InlineData(EaseType.EaseOutCubic, 0.875)]
    [InlineData(EaseType.EaseInSine, 0.2929)]
    [InlineData(EaseType.EaseInBack, -0.0877)]
    [InlineData(EaseType.EaseOutBack, 1.0877)]
    [InlineData(EaseType.EaseOutBounce, 0.7656)]
    [InlineData(EaseType.EaseOutElastic, 1.0156)]
    public void Each_curve_has_the_expected_value_at_its_midpoint(EaseType ease, double expected) =>
        Assert.Equal(expected, Easing.Apply(ease, 0, 1, 0.5f), 3);

    [Fact]
    public void Every_curve_leads_from_start_to_end()
    {
        foreach (var ease in Enum.GetValues<EaseType>())
        {
            // A result of 20 at progress 1 shows that the third argument is the end value, not the
            // distance from the start.
            Assert.Equal(10, Easing.Apply(ease, 10, 20, 0), 3);
            Assert.Equal(20, Easing.Apply(ease, 10, 20, 1), 3);
        }
    }

    private TimingToggle Observed(float duration) => new(toggle => _received.Add(toggle.State.ToString()), duration)
    {
        OnStartSwitchOn = _ => _received.Add("start on"),
        OnStartSwitchOff = _ => _received.Add("start off"),
        OnCompleteSwitchOn = _ => _received.Add("on"),
        OnCompleteSwitchOff = _ => _received.Add("off"),
    };
}
