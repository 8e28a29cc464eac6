using System.Diagnostics;
using Vek.Engine.Hosting;
using Grimtread.Gallery;

namespace Grimtread.Bench;

/// <summary>A battle of twelve vehicles and a screen full of controls, without a window: what a frame costs before it is drawn.</summary>
public sealed class HeadlessFrameBench : Bench
{
    private const int WarmUpFrames = 600;
    private const int Frames = 3000;
    private const float Frame = 1f / 60f;

    public override string Name => "headless-frame";

    public override string Summary => "milliseconds for a frame without a window, with 12 vehicles and a full interface";

    public override void Run()
    {
        using var host = new HeadlessHost { FrameDelta = Frame };
        new BattlefieldScene().Build();
        new UIScene().Build();
        host.Step(WarmUpFrames);

        var (taken, start) = (GC.GetAllocatedBytesForCurrentThread(), Stopwatch.GetTimestamp());
        host.Step(Frames);
        var time = Stopwatch.GetElapsedTime(start).TotalMilliseconds;

        Figure("memory taken per frame", (GC.GetAllocatedBytesForCurrentThread() - taken) / (double)Frames, "bytes");
        Figure("frame", time / Frames, "ms");
    }
}
