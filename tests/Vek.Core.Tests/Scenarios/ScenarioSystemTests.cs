/*
 * Drives ScenarioSystem through small episodes and checks the order of everything it triggers. An
 * episode is a coroutine registered for a state; it ends through ProcessComplete, whose argument
 * goes to the next episode, or through ProcessFail, which ends the run. Coroutines advance only
 * when a test steps the SteppedScheduler, normally through RunFrames. Episodes, the completion and
 * failure callbacks and the event observer all append to the static list _received, so one
 * comparison covers both content and order.
 */
using System.Collections;
using Vek.Core.Events;
using Vek.Core.Scenarios;
using Vek.Testing;

namespace Vek.Core.Tests.Scenarios;

public sealed class ScenarioSystemTests : IDisposable
{
    private static readonly List<string> _received = []; // static: the scenario constructs episodes without arguments

    private readonly LogCapture _log = new();
    private readonly SteppedScheduler _ticks = new();
    private readonly ScenarioSystem _scenario = new(Step.Idle);
    private readonly EventObserver<EpisodeEvent> _events = new();

    public ScenarioSystemTests()
    {
        // The list outlives each test instance, so leftovers of the previous test have to go.
        _received.Clear();
        _scenario.OnComplete += argument => _received.Add("completed " + argument);
        _scenario.OnFail += () => _received.Add("failed");
        _events.Subscribe(OnEpisode);
    }

    /// <summary>
    /// The numeric order is the order of the run; Idle is the resting state before and after it.
    /// </summary>
    private enum Step
    {
        Idle = 0,
        Connect = 1,
        Greet = 2,
        Play = 3,
    }

    public void Dispose()
    {
        // The dispatcher is shared by the process, and without this the subscription would outlive
        // the test.
        EventDispatcher.Instance.Reset();
        _ticks.Dispose();
        _log.Dispose();
    }

    [Fact]
    public void Each_episode_passes_its_result_to_the_next_until_the_last()
    {
        _scenario.Register<CountingEpisode>(Step.Connect);
        _scenario.Register<CountingEpisode>(Step.Greet);
        _scenario.Register<CountingEpisode>(Step.Play);

        // Each episode adds one: 0 enters Connect, 1 Greet, 2 Play, and 3 is the result of the
        // run. The event of an episode is sent before the next one starts.
        _scenario.Start(new Count(0));
        Assert.Equal(Step.Connect, _scenario.CurrentState);
        RunFrames();

        Assert.Equal(["Connect 0", "event 1 True", "Greet 1", "event 2 True", "Play 2", "completed 3"], _received);
        Assert.Equal(Step.Idle, _scenario.CurrentState);
    }

    [Fact]
    public void A_run_may_begin_and_end_in_the_middle()
    {
        _scenario.Register<CountingEpisode>(Step.Connect);
        _scenario.Register<CountingEpisode>(Step.Greet);
        _scenario.Register<CountingEpisode>(Step.Play);

        // The last argument names the final state, which still runs: Greet turns 5 into 6 and Play
        // is never reached.
        _scenario.Start(Step.Greet, new Count(5), Step.Greet);
        RunFrames();
        // With nothing to run, the scenario completes at once and hands back the argument
        // unchanged, without a single frame.
        _scenario.Start(Step.Idle, new Count(9)); // no episode is registered for this state

        Assert.Equal(["Greet 5", "completed 6", "completed 9"], _received);
    }

    [Fact]
    public void A_failed_episode_ends_the_run()
    {
        _scenario.Register<FailingEpisode>(Step.Connect);
        _scenario.Register<CountingEpisode>(Step.Greet);

        // The null argument never reaches CountingEpisode, which could not handle it, because the
        // failure ends the run before Greet.
        _scenario.Start(null);
        RunFrames();

        Assert.Equal(["event 1 False", "failed"], _received);
        Assert.Equal(["[Error] no server"], _log.Errors);
    }

    [Fact]
    public void Stopping_disposes_the_episode_and_ignores_its_late_results()
    {
        _scenario.Register<WaitingEpisode>(Step.Connect);
        _scenario.Register<CountingEpisode>(Step.Greet);
        _scenario.Start(null);
        RunFrames();
        // Kept so that the episode can answer after it has been replaced.
        var late = WaitingEpisode.Latest!;

        // Starting a new run while one is waiting ends the old one and disposes its episode.
        _scenario.Start(Step.Greet, new Count(0), Step.Greet);
        Assert.True(late.IsDisposed);
        // A result from the replaced episode must neither complete the new run nor move its state.
        late.Answer();
        Assert.Equal(Step.Greet, _scenario.CurrentState);
        // No frame has run since the start, so the new episode has not yet recorded its "Greet 0",
        // and stopping must prevent that for good.
        _scenario.Stop();
        RunFrames();

        Assert.Empty(_received);
        Assert.Equal(Step.Idle, _scenario.CurrentState);
    }

    [Fact]
    public void A_state_belongs_to_the_episode_that_took_it_first()
    {
        _scenario.Register<CountingEpisode>(Step.Connect);
        // The second registration is refused with an error and the first stays, so the run
        // completes with 1 instead of failing.
        _scenario.Register<FailingEpisode>(Step.Connect);

        _scenario.Start(new Count(0));
        RunFrames();

        Assert.Equal(["Connect 0", "completed 1"], _received);
        Assert.Equal(["[Error] ScenarioSystem, state = Connect allready registered, episode will not be added!"], _log.Errors);
    }

    [Fact]
    public void An_argument_must_be_of_exactly_the_expected_class()
    {
        Assert.True(CountingEpisode.Accepts(new Count(1)));
        // BigCount derives from Count and is still refused, since the check compares exact types.
        // Null is refused as well and named "null" in the message.
        Assert.False(CountingEpisode.Accepts(new BigCount()));
        Assert.False(CountingEpisode.Accepts(null));

        var expected = "[Error] Argument expecter type = " + typeof(Count).FullName + " but received ";
        Assert.Equal([expected + typeof(BigCount).FullName, expected + "null"], _log.Errors);
    }

    private void OnEpisode(EpisodeEvent e) => _received.Add($"event {(int)e.ScenarioState} {e.IsCompleted}");

    private void RunFrames()
    {
        // Ten frames are more than the three short episodes need; further frames after the end
        // must have no effect.
        for (var i = 0; i < 10; i++)
            _ticks.Frame();
    }

    private class Count(int number) : IArgument
    {
        public int Number { get; } = number;

        public override string ToString() => Number.ToString();
    }

    private sealed class BigCount() : Count(1000);

    private sealed class CountingEpisode : Episode
    {
        public static bool Accepts(IArgument? argument) => CheckArgument<Count>(argument, printError: true);

        public override IEnumerator Start(IArgument? a, Enum state)
        {
            _received.Add($"{state} {a}");
            // Moves the completion to a later frame, so a run really spans several frames.
            yield return null;
            // Needs a Count: null or another type would throw here.
            ProcessComplete(new Count(((Count)a!).Number + 1));
        }
    }

    private sealed class FailingEpisode : Episode
    {
        public override IEnumerator Start(IArgument? a, Enum state)
        {
            ProcessFail("no server");
            // Without a yield the method would not be an iterator.
            yield break;
        }
    }

    private sealed class WaitingEpisode : Episode
    {
        /// <summary>
        /// The scenario makes the episode itself, so this is how a test gets hold of it.
        /// </summary>
        public static WaitingEpisode? Latest { get; private set; }

        public bool IsDisposed { get; private set; }

        public void Answer() => ProcessComplete(null);

        public override IEnumerator Start(IArgument? a, Enum state)
        {
            Latest = this;
            // Never ends by itself; it runs until the scenario stops it.
            while (true)
                yield return null;
        }

        public override void Dispose()
        {
            // Records the call for the test; the base class still has to do its own clean-up.
            IsDisposed = true;
            base.Dispose();
        }
    }
}
