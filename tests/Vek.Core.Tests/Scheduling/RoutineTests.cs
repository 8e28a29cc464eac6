/*
 * Checks at which tick a coroutine resumes after a yield, when the wait instructions count as
 * finished, and how routines share the scheduler. StartCoroutine only registers a body, which
 * first runs in a later tick, so the tests send ticks before they look at an outcome. Pass moves
 * the clock, while Frame, LateFrame and FixedStep each send a tick. The bodies are local iterators
 * that write to captured variables or to the shared list.
 */
using System.Collections;
using Vek.Core.Scheduling;
using Vek.Core.Tasks;
using Vek.Testing;

namespace Vek.Core.Tests.Scheduling;

public sealed class RoutineTests : IDisposable
{
    private readonly SteppedScheduler _ticks = new();
    private readonly List<string> _received = [];

    public void Dispose() => _ticks.Dispose();

    /// <summary>
    /// Each row holds a factory, so the instruction is created inside the routine at the moment it
    /// yields and a timed wait starts from there. The second value is the first tick kind after
    /// Update in which the routine may go on.
    /// </summary>
    public static TheoryData<Func<object?>, TickType> Waits => new()
    {
        { () => null, TickType.LateUpdate },
        { () => "no instruction", TickType.LateUpdate },
        { () => new YieldWaitForMilliseconds(0), TickType.LateUpdate },
        { () => new YieldWaitForEndOfFrame(), TickType.LateUpdate },
        { () => new YieldWaitForFixedUpdate(), TickType.FixedUpdate },
        { () => new YieldWaitForUpdate(), TickType.Update },
        { () => new YieldWaitForSeconds(0.005f), TickType.FixedUpdate }, // time advances only between frames
    };

    [Fact]
    public void A_response_timeout_that_passes_during_a_stall_ends_only_after_a_whole_frame()
    {
        var timeout = new YieldWaitForResponseTimeout(5000);
        _ticks.Pass(8000); // a scene loads in the middle of a frame

        // The 5000 ms are long over after the stall, yet one round of all three tick kinds must
        // pass first; only the next LateUpdate ends the wait.
        foreach (var tick in new[] { TickType.LateUpdate, TickType.FixedUpdate, TickType.Update })
            timeout.Tick(tick);
        Assert.False(timeout.IsFinished);

        timeout.Tick(TickType.LateUpdate);
        Assert.True(timeout.IsFinished);
    }

    /// <summary>
    /// With 16 ms frames the loop advances 63 times. The first advance starts the routine, which
    /// leaves 992 ms, or 30 intervals of 33 ms. A wait restarted at each resume would stretch to
    /// three frames, 48 ms, and give only 20 turns. With 50 ms frames each of the 20 remaining
    /// frames is one turn.
    /// </summary>
    [Theory]
    [InlineData(16, 30)]
    [InlineData(25, 30)]
    [InlineData(50, 20)] // no faster than the frames
    public void An_interval_keeps_its_average_when_frames_end_between_its_moments(int frame, int turns)
    {
        var counted = 0;
        TimingManager.Instance.StartCoroutine(Body());

        for (var passed = 0; passed <= 1000; passed += frame)
            _ticks.Advance(frame);

        Assert.Equal(turns, counted);

        IEnumerator Body()
        {
            // The same instance is yielded again each time, so it has to carry the remainder of
            // one interval over into the next.
            for (var interval = new YieldWaitForInterval(33); ; counted++)
                yield return interval;
        }
    }

    [Theory]
    [MemberData(nameof(Waits))]
    public void A_routine_that_yields_in_a_frame_tick_resumes_at(Func<object?> instruction, TickType resumesAt)
    {
        // Set by hand before each kind of tick, so the routine can note in which one it resumed.
        // The body ends after that, so later ticks can't overwrite the result.
        var now = TickType.Update;
        TickType? resumed = null;
        TimingManager.Instance.StartCoroutine(Body());

        _ticks.Frame();
        now = TickType.LateUpdate;
        _ticks.LateFrame();
        _ticks.Pass(16);
        now = TickType.FixedUpdate;
        _ticks.FixedStep();
        now = TickType.Update;
        _ticks.Frame();

        Assert.Equal(resumesAt, resumed);

        IEnumerator Body()
        {
            yield return instruction();
            resumed = now;
        }
    }

    [Fact]
    public void Routines_run_after_the_handlers_that_start_them_and_keep_clear_of_each_other()
    {
        var a = TimingManager.Instance.StartCoroutine(Starter());
        var b = TimingManager.Instance.StartCoroutine(Repeat("B"));
        TimingManager.Instance.StartCoroutine(Repeat("C"));
        // B is completed before its first tick, so its body never runs and its slot is free when A
        // starts D.
        b.Complete();
        _ = new TimingHandleNextFrame(() => _received.Add("handler"));

        // The new routine D takes the slot of the finished B and so runs early; C is skipped once.
        _ticks.Frame();
        Assert.Equal(["handler", "A", "D"], _received);

        _received.Clear();
        TimingManager.Instance.StopCoroutine(a);
        // Stopping a routine a second time must do nothing, in particular not end D or C, which
        // still run in the next frame.
        TimingManager.Instance.StopCoroutine(a);
        _ticks.Frame();
        Assert.Equal(["D", "C"], _received);

        IEnumerator Starter()
        {
            TimingManager.Instance.StartCoroutine(Repeat("D"));
            while (true)
            {
                _received.Add("A");
                yield return null;
            }
        }

        IEnumerator Repeat(string name)
        {
            while (true)
            {
                _received.Add(name);
                yield return null;
            }
        }
    }

    [Fact]
    public void A_failing_routine_is_logged_and_ends_without_affecting_the_others()
    {
        using var log = new LogCapture();
        var failing = TimingManager.Instance.StartCoroutine(Fail());
        TimingManager.Instance.StartCoroutine(Other());

        _ticks.Frame();
        _ticks.Frame();
        // The third frame shows that the failed routine isn't resumed again: Single would throw on
        // a second logged error.
        _ticks.Frame();

        Assert.StartsWith("[Error] out of fuel", log.Errors.Single());
        Assert.True(failing.IsCompleted);
        Assert.Equal(["other"], _received);

        static IEnumerator Fail()
        {
            yield return new YieldWaitForMilliseconds(0);
            throw new InvalidOperationException("out of fuel");
        }

        IEnumerator Other()
        {
            yield return null;
            _received.Add("other");
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_routine_waits_for_a_task_and_reads_its_outcome(bool completes)
    {
        var errand = new Errand();
        YieldWaitForTask<Errand>? wait = null;
        var routine = TimingManager.Instance.StartCoroutine(Body());
        // The body creates the wait in this first frame; until then the variable is null. The
        // second frame shows that an unfinished task keeps the routine waiting.
        _ticks.Frame();
        _ticks.Frame();
        Assert.False(routine.IsCompleted);

        errand.Finish(completes);
        _ticks.Frame();

        Assert.True(routine.IsCompleted);
        // Exactly one of the two flags is set, and a failed task releases the routine just as a
        // completed one does.
        Assert.Equal((completes, !completes), (wait!.IsTaskCompleted, wait.IsTaskFailed));

        IEnumerator Body()
        {
            wait = new YieldWaitForTask<Errand>(errand);
            yield return wait;
        }
    }

    /// <summary>
    /// Leaves the moment and the kind of its outcome to the test.
    /// </summary>
    private sealed class Errand : SubscribableTask<Errand>
    {
        public void Finish(bool completes)
        {
            if (completes)
                Complete();
            else
                Fail();
        }
    }
}
