using Vek.Engine.Hosting;

namespace Vek.Engine.Tests.Hosting;

public sealed class FrameTests : IDisposable
{
    private readonly HeadlessHost _host = new();

    public void Dispose() => _host.Dispose();

    [Fact]
    public void Objects_added_mid_frame_are_updated_from_the_next_frame()
    {
        var calls = 0;
        var hasJoined = false;
        _host.AddSystem(FramePhase.Update, () =>
        {
            if (!hasJoined)
                _host.AddSystem(FramePhase.Update, () => calls++, order: 1000);

            hasJoined = true;
        });

        _host.Step();
        Assert.Equal(0, calls);

        _host.Step();
        Assert.Equal(1, calls);
    }

    [Theory]
    [InlineData(0.1f, 0.1f)]
    [InlineData(0.099f, 0.101f)]
    [InlineData(0.06f, 0.14f)]
    public void The_game_keeps_up_with_real_time_at_ten_frames_per_second(float evenFrame, float oddFrame)
    {
        var steps = 0;
        _host.AddSystem(FramePhase.FixedStep, () => steps++);
        for (var frame = 0; frame < 100; frame++)
            _host.StepOnce(frame % 2 == 0 ? evenFrame : oddFrame);

        Assert.InRange(steps, 499, 500);
    }

    [Fact]
    public void The_game_goes_on_where_it_was_after_a_stall()
    {
        var steps = 0;
        _host.AddSystem(FramePhase.FixedStep, () => steps++);
        _host.StepOnce(2f);
        Assert.InRange(steps, 1, EngineHost.MaxFixedStepsPerFrame);

        steps = 0;
        _host.Step(10);
        Assert.InRange(steps, 10, 11);
    }

    [Fact]
    public void The_clock_counts_every_frame_of_a_game_that_runs_for_months()
    {
        _host.StepOnce(10_000_000f);
        var start = FrameTime.Elapsed;
        for (var i = 1; i <= 600; i++)
        {
            _host.StepOnce(1f / 60f);
            Assert.Equal(i / 60.0, FrameTime.Elapsed - start, 0.0001);
        }
    }
}
