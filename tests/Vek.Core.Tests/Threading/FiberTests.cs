/*
 * Checks a fiber, which runs queued actions one after another away from the calling thread, and
 * the schedules and on-demand timers built on it. Time is a fake clock that moves only when a test
 * advances it, while the fiber really runs in parallel. Each step therefore ends with Settle,
 * which queues a marker and waits until the fiber reaches it; by then the runs queued before it
 * are done. A test settles after scheduling too, so that the schedule is in place before the clock
 * moves.
 */
using Microsoft.Extensions.Time.Testing;
using Vek.Core.Threading;
using Vek.Core.Time;
using Vek.Testing;

namespace Vek.Core.Tests.Threading;

public sealed class FiberTests : IDisposable
{
    private readonly FakeTimeProvider _time = new();
    private readonly LogCapture _log = new();
    private readonly List<int> _runs = [];
    private readonly Fiber _fiber;

    public FiberTests()
    {
        // Replaced before the fiber exists, so that nothing in it can start out on the real clock.
        Clock.Replace(_time);
        _fiber = new Fiber("room");
    }

    public void Dispose()
    {
        _fiber.Stop();
        // The switch applies to the whole process. A test that fails during its pause would
        // otherwise leave later tests without schedules.
        ThreadScheduler.SetIsEnabled(true);
        Clock.Reset();
        _log.Dispose();
    }

    [Fact]
    public void A_schedule_receives_the_elapsed_time_and_continues_after_an_error()
    {
        _fiber.ScheduleOnInterval(
            elapsed =>
            {
                _runs.Add(elapsed);
                if (_runs.Count == 1)
                    throw new IOException("first run");
            },
            250,
            100);
        Settle();

        // One millisecond short of the first delay of 250. The first run then receives 250 and the
        // later ones their interval of 100, even though the first one threw.
        Pass(249);
        Assert.Empty(_runs);
        Pass(1);
        Pass(100);
        Pass(100);

        Assert.Equal([250, 100, 100], _runs);
    }

    /// <summary>
    /// Three intervals pass while the fiber is blocked. Normally they merge into one run with 300
    /// ms; an accurate schedule keeps the number of runs, and the first takes all the elapsed time,
    /// leaving 0 for the others.
    /// </summary>
    [Theory]
    [InlineData(false, new[] { 300 })]
    [InlineData(true, new[] { 300, 0, 0 })]
    public void A_busy_fiber_makes_up_for_lost_time_in_one_run(bool accurate, int[] expected)
    {
        _fiber.ScheduleOnInterval(_runs.Add, 100, 100, accurate);
        Settle();
        using var free = new ManualResetEventSlim();
        _fiber.Enqueue(free.Wait);

        for (var i = 0; i < 3; i++)
            _time.Advance(TimeSpan.FromMilliseconds(100));

        free.Set();
        Settle();

        Assert.Equal(expected, _runs);
    }

    [Fact]
    public void A_schedule_recovers_when_a_full_queue_dropped_its_run()
    {
        _fiber.ScheduleOnInterval(_runs.Add, 100, 100);
        Settle();
        using (var free = new ManualResetEventSlim())
        {
            var isBlocked = new ManualResetEventSlim();
            _fiber.Enqueue(() =>
            {
                isBlocked.Set();
                free.Wait();
            });
            // The blocking action has to be running, and so out of the queue, before MaxActions
            // more can fill the queue completely. Only then is the run due at 100 ms certain to be
            // dropped.
            isBlocked.Wait();
            for (var i = 0; i < Core.Threading.ThreadPool.MaxActions; i++)
                _fiber.Enqueue(() => { });

            _time.Advance(TimeSpan.FromMilliseconds(100));
            free.Set();
            // The queue may still be full at this moment and drop the marker too, so it is queued
            // again until one gets through.
            Assert.True(SpinWait.SpinUntil(TrySettle, SlowMachine.Timeout));
        }

        Assert.Empty(_runs);
        Pass(3200);
        Assert.NotEmpty(_runs);
    }

    [Fact]
    public void A_cancelled_schedule_does_not_run_even_when_it_is_already_queued()
    {
        var schedule = _fiber.ScheduleOnInterval(_runs.Add, 100, 100);
        var early = _fiber.ScheduleOnInterval(_runs.Add, 10, 10);
        early.Dispose();
        Settle();
        using var free = new ManualResetEventSlim();
        _fiber.Enqueue(free.Wait);
        // The run is now due and waits behind the blocked action, so the cancellation below comes
        // after it was queued.
        _time.Advance(TimeSpan.FromMilliseconds(100));

        schedule.Dispose();
        schedule.Dispose();
        free.Set();
        Settle();
        Pass(500);

        Assert.Empty(_runs);
    }

    [Fact]
    public void A_paused_application_runs_nothing_and_learns_of_the_pause_afterwards()
    {
        _fiber.ScheduleOnInterval(_runs.Add, 100, 100);
        Settle();

        ThreadScheduler.SetIsEnabled(false);
        // The marker inside Pass still gets through, so the pause holds back schedules but not
        // actions queued directly.
        Pass(350);
        Assert.Empty(_runs);
        ThreadScheduler.SetIsEnabled(true);
        Pass(50);

        // The 350 ms of the pause and the 50 ms after it arrive together in one run.
        Assert.Equal([400], _runs);
    }

    [Fact]
    public void All_schedules_of_the_process_can_be_cancelled_at_once()
    {
        using var other = new Fiber("other room");
        _fiber.ScheduleOnInterval(_runs.Add, 100, 100);
        other.ScheduleOnInterval(_runs.Add, 100, 100);
        Settle();

        ThreadScheduler.TerminateAll();
        Pass(300);
        Assert.Empty(_runs);

        // Cancelling everything ends only the schedules that exist at that time; a new one works
        // as usual. The -1 can't be confused with an elapsed time.
        _fiber.ScheduleOnInterval(() => _runs.Add(-1), 100, 100);
        Settle();
        Pass(100);
        Assert.Equal([-1], _runs);
    }

    [Fact]
    public void A_fiber_starts_once_and_never_after_its_end()
    {
        _fiber.Start();
        Assert.Equal("fiber :: cannot start, already running", Assert.Throws<ThreadStateException>(_fiber.Start).Message);

        _fiber.Stop();
        _fiber.Stop();
        // A stopped fiber ignores new actions and schedules without an error, whereas starting it
        // again throws.
        _fiber.Enqueue(() => _runs.Add(1));
        _fiber.ScheduleOnInterval(_runs.Add, 0, 100);
        // Moves the clock directly because Pass would settle, and a stopped fiber never runs the
        // marker.
        _time.Advance(TimeSpan.FromMilliseconds(100));

        Assert.Equal("fiber :: cannot start, fiber is disposed", Assert.Throws<ThreadStateException>(_fiber.Start).Message);
        Assert.Empty(_runs);
    }

    [Fact]
    public void A_timer_on_demand_runs_only_while_it_has_something_to_do()
    {
        var left = 2;
        var timer = new DemandTimer(_fiber, 100, () =>
        {
            _runs.Add(left);
            // The result tells the timer whether to go on. Starting from 2, it runs with 2 and 1,
            // then returns false and rests until the next Start.
            return --left > 0;
        });
        Settle();
        Pass(500);
        Assert.Empty(_runs);

        timer.Start();
        Settle();
        Pass(100);
        Pass(100);
        Pass(500);
        Assert.Equal([2, 1], _runs);

        left = 1;
        timer.Start();
        Settle();
        Pass(100);
        Assert.Equal([2, 1, 1], _runs);
    }

    private void Pass(int milliseconds)
    {
        _time.Advance(TimeSpan.FromMilliseconds(milliseconds));
        Settle();
    }

    /// <summary>Waits until the fiber has done everything queued so far.</summary>
    private void Settle() => Assert.True(SpinWait.SpinUntil(TrySettle, SlowMachine.Timeout));

    private bool TrySettle()
    {
        var done = new ManualResetEventSlim();
        _fiber.Enqueue(done.Set); // a full queue drops it
        // Waits in real time, since the fake clock doesn't move here. False means that the marker
        // was dropped or the fiber is still busy, and the caller decides whether to try again.
        return done.Wait(1000);
    }
}
