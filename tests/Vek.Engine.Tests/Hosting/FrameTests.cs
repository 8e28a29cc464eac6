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
    public void The_clock_does_not_slow_down_when_the_game_runs_for_days()
    {
        _host.StepOnce(200_000f);
        var start = FrameTime.Elapsed;
        for (var i = 0; i < 600; i++)
            _host.StepOnce(1f / 60f);

        Assert.Equal(10f, FrameTime.Elapsed - start, 0.05f);
    }
}
