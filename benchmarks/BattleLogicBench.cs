using Vek.Engine.Hosting;

namespace Grimtread.Bench;

public sealed class BattleLogicBench : Bench
{
    private const int Frames = 2400;

    public override string Name => "battle-logic";

    public override string Summary => "milliseconds for a frame of the same team deathmatch without a window";

    public override void Run()
    {
        using var host = new HeadlessHost();
        var (times, garbage, _) = SteppedBattle.Run(host.StepOnce, Frames);

        Figure("garbage per frame", garbage, "bytes");
        Figure("frame time, 99th percentile", times[Frames * 99 / 100], "ms");
        Figure("frame", times.Average(), "ms");
    }
}
