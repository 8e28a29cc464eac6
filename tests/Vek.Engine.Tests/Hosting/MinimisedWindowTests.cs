using System.Diagnostics;
using Vek.Engine.Hosting;
using Vek.Testing;

namespace Vek.Engine.Tests.Hosting;

public sealed class MinimisedWindowTests
{
    [Fact]
    public void A_minimised_window_runs_on_at_a_low_frame_rate_and_does_not_count_as_paused()
    {
        var screen = VirtualScreen.ForThisProcess();
        using var windowManager = screen.StartWindowManager();
        using var host = new WindowedHost(new WindowOptions { Title = "minimised" });
        var (paused, rendered) = (0, 0);
        host.PauseChanged += _ => paused++;
        host.FrameRendered += () => rendered++;
        host.StepOnce(0.02f);

        Assert.True(SpinWait.SpinUntil(Minimise, SlowMachine.Timeout), "The window still renders.");
        var (frames, time) = (FrameTime.FrameCount, Stopwatch.StartNew());
        while (time.ElapsedMilliseconds < 1_000)
            host.StepOnce(0.02f);

        Assert.InRange(FrameTime.FrameCount - frames, 1, 30);
        Assert.Equal((0, 0), (paused, rendered));
        windowManager.Kill();

        // A window manager that is still starting ignores the request, and the window learns of it late.
        bool Minimise()
        {
            screen.Send("search --sync --name ^minimised$ windowminimize");
            rendered = 0;
            host.StepOnce(0.02f);
            return rendered == 0;
        }
    }
}
