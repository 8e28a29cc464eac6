using Vek.Engine.Drawing;
using Vek.Engine.Hosting;

namespace Grimtread.Bench;

public sealed class BattleBench : Bench
{
    private const int Frames = 900;

    public override string Name => "battle";

    public override string Summary => "frames a second of a team deathmatch of ten at 1280 x 720, rendered without a cap";

    public override void Run()
    {
        RenderSettings.AdaptsToMachine = false; // Every run must render the same image.
        using var host = new WindowedHost(new WindowOptions { Title = Name, FrameCap = 0 });
        var (times, garbage, processorTime) = SteppedBattle.Run(host.StepOnce, Frames);

        Figure("garbage per frame", garbage, "bytes");
        Figure("processor time per frame", processorTime, "ms");
        Figure("frame time, median", times[Frames / 2], "ms");
        Figure("frame time, 99th percentile", times[Frames * 99 / 100], "ms");
        Figure("frames a second", 1000 / times.Average(), "fps");
    }
}
