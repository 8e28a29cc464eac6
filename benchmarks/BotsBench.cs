/*
 * Plays a battle without a window and times the bot controller apart from the rest of the frame.
 * Measure stops the controller, steps the battle and calls the controller's Update by hand, noting
 * time and garbage for each frame. Run then leaves out the 1200 warm-up frames and prints averages
 * and a percentile of the other 3600.
 */
using System.Diagnostics;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Bots.Controllers;
using Vek.Engine.Hosting;

namespace Grimtread.Bench;

/// <summary>Ticks the bots by hand after each frame of a real battle, so that only their trees are timed.</summary>
public sealed class BotsBench : Bench
{
    private const int WarmUpFrames = 1200;
    private const int Frames = 3600;

    public override string Name => "bots";

    public override string Summary => "milliseconds per frame for the behaviour trees of nine bots in a team deathmatch";

    public override void Run()
    {
        var (times, garbage) = Measure();
        var measured = times[WarmUpFrames..].Order().ToArray();
        // Frames 1200 to 2999 here and 3000 to 4799 below; a difference between the two shows
        // garbage that changes as the battle goes on.
        Figure("garbage per frame, first half", garbage[WarmUpFrames..^(Frames / 2)].Average(), "bytes");
        Figure("garbage per frame, second half", garbage[^(Frames / 2)..].Average(), "bytes");
        // Index 3564 of the 3600 sorted times.
        Figure("behaviour trees, 99th percentile", measured[Frames * 99 / 100], "ms");
        Figure("behaviour trees of nine bots", measured.Average(), "ms");
    }

    private static (double[] Times, long[] Garbage) Measure()
    {
        using var host = new HeadlessHost();
        using var battle = new SteppedBattle(host.StepOnce, killsRequired: int.MaxValue);
        var controller = (RegularBotController)BattleLifecycle.Instance.BotController;
        // Stopped before the loop, which ticks it through its own calls of Update.
        controller.OnStop();

        var times = new double[WarmUpFrames + Frames];
        var garbage = new long[times.Length];
        for (var i = 0; i < times.Length; i++)
        {
            battle.Step();
            // Taken after the battle's step, so its cost stays out. The clock is read last, right
            // before Update, and only this thread's allocations count.
            var (allocated, start) = (GC.GetAllocatedBytesForCurrentThread(), Stopwatch.GetTimestamp());
            controller.Update();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            garbage[i] = GC.GetAllocatedBytesForCurrentThread() - allocated;
        }

        // Frames after the end of the round would distort the averages, so the whole run fails
        // instead.
        if (BattleLifecycle.Instance.RoundState != RoundState.Battle)
            throw new InvalidOperationException("The battle ended during the measurement.");

        return (times, garbage);
    }
}
