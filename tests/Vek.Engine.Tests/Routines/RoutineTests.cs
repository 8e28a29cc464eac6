using System.Collections;
using Vek.Engine.Animation;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Engine.Routines;
using Vek.Testing;

namespace Vek.Engine.Tests.Routines;

public sealed class RoutineTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly List<string> _steps = [];
    private readonly Clockwork _owner = new SceneObject("window").Add<Clockwork>();

    public void Dispose() => _host.Dispose();

    [Fact]
    public void A_routine_runs_to_its_first_yield_at_once_and_then_resumes_after_each_wait()
    {
        _owner.StartRoutine(Body());
        Assert.Equal("begin", _steps.Last());
        _host.Step();
        Assert.Equal("inner", _steps.Last());
        _host.Step(10);
        Assert.Equal("inner", _steps.Last()); // 0.2 s are over with the tenth frame after this one
        _host.Step();
        Assert.Equal("seconds", _steps.Last());
        _host.Step();
        Assert.Equal("end of frame", _steps.Last());
        _host.Step();
        Assert.Equal(["begin", "inner", "seconds", "step", "end of frame", "done"], _steps);

        IEnumerator Body()
        {
            _steps.Add("begin");
            yield return null;
            yield return Inner();
            _steps.Add("seconds");
            yield return Wait.FixedStep;
            _steps.Add("step");
            yield return Wait.EndOfFrame;
            _steps.Add("end of frame");
            yield return Task.CompletedTask;
            _steps.Add("done");
        }

        IEnumerator Inner()
        {
            _steps.Add("inner");
            yield return Wait.Seconds(0.21f);
        }
    }

    [Fact]
    public void A_routine_started_in_an_update_resumes_in_the_next_frame()
    {
        var starter = _owner.Object.Add(new StartsInUpdate { Body = Body });
        _host.Step();
        Assert.Equal(["begin"], _steps);
        starter.IsEnabled = false;

        _host.Step();

        Assert.Equal(["begin", "next frame"], _steps);

        IEnumerator Body()
        {
            _steps.Add("begin");
            yield return null;
            _steps.Add("next frame");
        }
    }

    [Fact]
    public void A_routine_ends_with_its_object_and_cleans_up()
    {
        var routine = _owner.StartRoutine(Endless());
        _host.Step();

        _owner.Object.SetActive(false);

        Assert.True(routine.IsDone);
        Assert.Equal(["cleaned"], _steps);

        IEnumerator Endless()
        {
            try
            {
                while (true)
                    yield return null;
            }
            finally
            {
                _steps.Add("cleaned");
            }
        }
    }

    [Fact]
    public void A_failing_routine_is_reported_and_the_others_go_on()
    {
        using var log = new LogCapture();
        _owner.StartRoutine(Failing());
        var other = _owner.StartRoutine(Two());
        _host.Step(2);

        Assert.Contains("A routine of Clockwork on \"window\" failed", Assert.Single(log.Errors));
        Assert.True(other.IsDone);

        static IEnumerator Failing()
        {
            yield return null;
            throw new FormatException();
        }

        static IEnumerator Two()
        {
            yield return null;
            yield return null;
        }
    }

    [Fact]
    public void Awaited_steps_resume_on_the_main_thread_in_a_later_frame()
    {
        var thread = Environment.CurrentManagedThreadId;
        _host.Step(); // restores the engine's synchronization context, which the test runner replaces after the constructor
        Script().Forget();
        _host.Step(5);
        Assert.Equal(["seconds"], _steps);
        SpinWait.SpinUntil(() => Step(), SlowMachine.Timeout);
        Assert.Equal(["seconds", "back", "until"], _steps);

        async Task Script()
        {
            await Vek.Engine.Routines.Step.Seconds(0.1f);
            _steps.Add("seconds");
            await Task.Run(() => Thread.Sleep(1));
            _steps.Add(Environment.CurrentManagedThreadId == thread ? "back" : "lost");
            await Vek.Engine.Routines.Step.Until(() => true);
            _steps.Add("until");
        }

        bool Step()
        {
            _host.Step();
            return _steps.Count == 3;
        }
    }

    [Fact]
    public void Cancelling_ends_a_step_silently_with_its_tween_and_other_failures_are_reported()
    {
        using var log = new LogCapture();
        using var cancellation = new CancellationTokenSource();
        var tween = _owner.Transform.TweenScale(2f, 1f);
        Waits().Forget();
        Fails().Forget();
        _host.Step(10);
        var size = _owner.Transform.LocalScale.x;

        cancellation.Cancel();
        _host.Step(10);

        Assert.Equal(size, _owner.Transform.LocalScale.x);
        Assert.Equal(["ended"], _steps);
        Assert.Contains("FormatException", Assert.Single(log.Errors));

        async Task Waits()
        {
            try
            {
                await Vek.Engine.Routines.Step.Until(tween, cancellation.Token);
                _steps.Add("never");
            }
            finally
            {
                _steps.Add("ended");
            }
        }

        static async Task Fails()
        {
            await Vek.Engine.Routines.Step.NextFrame();
            throw new FormatException();
        }
    }

    private sealed class Clockwork : Component;

    private sealed class StartsInUpdate : Component
    {
        public required Func<IEnumerator> Body { get; init; }

        protected override void OnUpdate() => StartRoutine(Body());
    }
}
