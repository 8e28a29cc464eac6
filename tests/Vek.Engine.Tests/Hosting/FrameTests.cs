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
