/*
 * Checks the handlers that hang on the scheduler's ticks: repeating timings for each tick kind,
 * one-shot handles, exit handlers and the provider that ticks without an engine. Most tests create
 * a timing, which registers itself with the scheduler, then send ticks by hand and compare what
 * the handlers wrote into one list. Creating an object is therefore enough, and many are discarded
 * at once. The last test differs: its ticks come from a running provider, so it has to wait for
 * them.
 */
using Vek.Core.Registry;
using Vek.Core.Scheduling;
using Vek.Core.Threading;
using Vek.Testing;

namespace Vek.Core.Tests.Scheduling;

public sealed class TimingTests : IDisposable
{
    private readonly SteppedScheduler _ticks = new();
    private readonly List<string> _received = [];

    public void Dispose() => _ticks.Dispose();

    [Fact]
    public void Each_kind_of_tick_calls_its_own_handlers_in_their_order()
    {
        _ = new TimingUpdate(delta => _received.Add("frame " + delta), instantStart: true);
        _ = new TimingUpdate(_ => _received.Add("second"), instantStart: true);
        _ = new TimingFixedUpdate(delta => _received.Add("fixed " + delta));
        _ = new TimingLateUpdate(delta => _received.Add("late " + delta));

        _ticks.FixedStep();
        _ticks.Frame(33);
        _ticks.LateFrame(33);

        // Handlers of one kind run in the order they were started. The late handler receives 20,
        // the same as the fixed one, and not the 33 given to LateFrame.
        Assert.Equal(["fixed 20", "frame 33", "second", "late 20"], _received);
    }

    [Fact]
    public void A_handler_stopped_by_an_earlier_one_is_called_for_the_last_time_in_that_tick()
    {
        TimingUpdate? later = null;
        // Started first, so it stops the other timing in the middle of the tick. That one still
        // gets its call in this tick and none in the next.
        var breaker = new TimingUpdate(_ => later!.Stop(), instantStart: true);
        later = new TimingUpdate(_ => _received.Add("later"), instantStart: true);
        var neverCalled = new TimingFixedUpdate(_ => _received.Add("never"));
        neverCalled.Stop();

        _ticks.FixedStep();
        _ticks.Frame();
        _ticks.Frame();
        Assert.Equal(["later"], _received);

        breaker.Stop();
        // Starting, stopping and starting again between two frames must leave one registration:
        // the next frame adds one "later", not two.
        later.Start();
        later.Stop();
        later.Start();
        _ticks.Frame();
        Assert.Equal(["later", "later"], _received);
    }

    /// <summary>
    /// The delay is 100 ms. At 90 ms a last frame of 25 ms counts half its length ahead, 90 + 12 =
    /// 102, so this frame is nearer to the deadline than the next. With 15 ms it is 90 + 7 = 97,
    /// and the call has to wait. Without the nearest option only the full 100 ms will do.
    /// </summary>
    [Theory]
    [InlineData(false, 90, 25, false)]
    [InlineData(true, 90, 25, true)] // 12 of the last 25 ms reach past the deadline
    [InlineData(true, 90, 15, false)]
    [InlineData(false, 100, 25, true)]
    public void A_delay_ends_on_its_frame_or_on_the_nearest(bool nearest, int elapsed, int lastFrame, bool isCalled)
    {
        _ = new TimingHandleAfterDelay(() => _received.Add("now"), 0.1f, nearest);

        // Short frames lead up to the last one, so that only its length decides the rounding: for
        // 90 and 25 they cover 65 ms.
        for (var passed = 0; passed < elapsed - lastFrame; passed += 5)
        {
            _ticks.Pass(5);
            _ticks.Frame();
        }

        _ticks.Pass(lastFrame);
        _ticks.Frame();

        Assert.Equal(isCalled, _received.Count == 1);
    }

    [Fact]
    public void One_shot_handles_call_once_even_when_they_throw()
    {
        _ = new TimingHandleAfterDelay(Fail, 0, callAtNearestFrame: false);
        Assert.Throws<TimeoutException>(() => _ticks.Frame());
        _ = new TimingHandleNextFrame(Fail);
        Assert.Throws<TimeoutException>(() => _ticks.Frame());

        // Both callbacks have thrown out of their frame by now. A handle that stayed registered
        // after the exception would record a third "failed" here.
        _ticks.Frame();

        Assert.Equal(["failed", "failed"], _received);

        void Fail()
        {
            _received.Add("failed");
            throw new TimeoutException();
        }
    }

    [Fact]
    public void A_next_frame_call_made_inside_a_frame_waits_for_the_following_one()
    {
        // If the inner handle ran in the same frame, a callback that always schedules itself again
        // would never let the frame end.
        _ = new TimingHandleNextFrame(() => _ = new TimingHandleNextFrame(() => _received.Add("second frame")));

        _ticks.Frame();
        Assert.Empty(_received);
        _ticks.Frame();
        Assert.Equal(["second frame"], _received);
    }

    [Fact]
    public void A_timing_can_be_stopped_after_the_process_has_lost_its_scheduler()
    {
        var timing = new TimingUpdate(_ => _received.Add("frame"), instantStart: true);
        // Takes the TimingManager away while the timing is still started, so Stop has to cope with
        // a scheduler that no longer exists.
        GlobalContext.Instance.Reset();
        timing.Stop();
        _ticks.Frame();
        Assert.Empty(_received);
    }

    [Fact]
    public void Quitting_runs_the_exit_handlers_and_then_what_the_process_must_end()
    {
        // Subscribed before the client's handler but expected after it, so the order comes from
        // the kind of handler and not from registration.
        ApplicationExit.OnExit += () => _received.Add("process");
        TimingManager.Instance.AddApplicationExitHandled(() => _received.Add("client"));

        _ticks.Quit();

        Assert.Equal(["client", "process"], _received);
    }

    [Fact]
    public void Ticks_without_changes_do_not_allocate()
    {
        _ = new TimingUpdate(_ => { }, instantStart: true);
        _ = new TimingLateUpdate(_ => { });
        // Warms up first, so that one-time costs such as buffers created on first use stay out of
        // the measurement. The counter covers the current thread alone, so tests running in
        // parallel don't disturb it.
        RunFrames(10);

        var before = GC.GetAllocatedBytesForCurrentThread();
        RunFrames(100);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        void RunFrames(int count)
        {
            for (var i = 0; i < count; i++)
            {
                _ticks.FixedStep();
                _ticks.Frame();
                _ticks.LateFrame();
            }
        }
    }

    [Fact]
    public void Without_an_engine_ticks_run_automatically_and_survive_an_error()
    {
        var provider = new SystemUpdatesProvider();
        var kinds = new List<string>();
        using var secondCycle = new ManualResetEventSlim();
        // The provider may already be ticking while the handlers are added. "frame" is subscribed
        // last, so once it first appears the other two are listening, and the three entries from
        // there on form a whole cycle. Earlier entries can belong to a partial one and are
        // skipped.
        provider.OnLateUpdate += delta =>
        {
            kinds.Add("late");
            if (kinds.Count(kind => kind == "late") == 2)
                secondCycle.Set();
        };
        provider.OnFixedUpdate += _ => kinds.Add("fixed");
        provider.OnUpdate += _ =>
        {
            kinds.Add("frame");
            // Thrown in each cycle: the fixed and late ticks of the same cycle and the whole next
            // cycle must still come.
            throw new TimeoutException();
        };

        using var log = new LogCapture();
        Assert.True(secondCycle.Wait(SlowMachine.Timeout));
        provider.Terminate();

        var first = kinds.IndexOf("frame");
        Assert.Equal(["frame", "fixed", "late"], kinds[first..(first + 3)]);
    }
}
