/*
 * Opens a window, runs its loop until a frame has been rendered and reports both moments from the
 * same starting timestamp, so the second figure includes the first.
 */
using System.Diagnostics;
using Vek.Engine.Hosting;

namespace Grimtread.Bench;

public sealed class WindowStartBench : Bench
{
    public override string Name => "window-start";

    public override string Summary => "milliseconds from the start of the engine to the first frame in its window";

    public override void Run()
    {
        var start = Stopwatch.GetTimestamp();
        using var host = new WindowedHost(new WindowOptions { Title = Name });
        Figure("window open", Stopwatch.GetElapsedTime(start).TotalMilliseconds, "ms");
        // Quitting from the frame event lets Run return.
        host.FrameRendered += host.Quit;
        host.Run();
        Figure("first frame", Stopwatch.GetElapsedTime(start).TotalMilliseconds, "ms");
    }
}
