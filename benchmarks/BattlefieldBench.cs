/*
 * Draws the gallery's battle scene in a real window and times it frame by frame. Run loads the
 * scene, steps 240 frames that don't count and then times 900 steps one at a time. Readings taken
 * before and after that loop give the averages of memory, processor time and frame rate, while the
 * sorted single times give the percentiles.
 */
using System.Diagnostics;
using Vek.Engine.Drawing;
using Vek.Engine.Hosting;
using Vek.Engine.Scenes;
using Grimtread.Gallery;

namespace Grimtread.Bench;

/// <summary>The engine's battle scene in a window of 1280 x 720, as fast as the machine can.</summary>
public sealed class BattlefieldBench : Bench
{
    private const int WarmUpFrames = 240;
    private const int Frames = 900;
    /// <summary>
    /// Each step is told the same 1/60 s however long it took, so the scene advances equally on
    /// slow and fast machines.
    /// </summary>
    private const float Frame = 1f / 60f;

    public override string Name => "battlefield";

    public override string Summary => "frames a second of a full battle, drawn without a cap";

    public override void Run()
    {
        RenderSettings.AdaptsToMachine = false; // figures from two runs must speak of the same picture
        using var host = new WindowedHost(new WindowOptions { Title = Name, FrameCap = 0 });
        var scene = new BattlefieldScene();
        EngineScenes.Register(scene.Name, scene.Build);
        EngineScenes.Load(scene.Name);
        for (var i = 0; i < WarmUpFrames; i++)
            host.StepOnce(Frame);

        var times = new double[Frames];
        var process = Process.GetCurrentProcess();
        // Read after the array of times was allocated, so that it isn't counted as frame memory.
        // The allocation count covers all threads of the process.
        var (worked, taken, start) = (process.TotalProcessorTime, GC.GetTotalAllocatedBytes(true), Stopwatch.GetTimestamp());
        for (var i = 0; i < Frames; i++)
        {
            var begin = Stopwatch.GetTimestamp();
            host.StepOnce(Frame);
            times[i] = Stopwatch.GetElapsedTime(begin).TotalMilliseconds;
        }

        // The clock is read first, which keeps the cost of the other readings out of the frame
        // rate.
        var passed = Stopwatch.GetElapsedTime(start).TotalSeconds;
        taken = GC.GetTotalAllocatedBytes(true) - taken;
        // Discards the values cached in the process object, so that the second reading is current.
        process.Refresh();
        worked = process.TotalProcessorTime - worked;
        // Sorted ascending, index 90 bounds the fastest tenth and index 891 the slowest hundredth.
        Array.Sort(times);
        Figure("memory taken per frame", taken / (double)Frames, "bytes");
        Figure("processor time per frame", worked.TotalMilliseconds / Frames, "ms");
        Figure("frame time, fastest tenth", times[Frames / 10], "ms");
        Figure("frame time, median", times[Frames / 2], "ms");
        Figure("frame time, slowest hundredth", times[Frames * 99 / 100], "ms");
        Figure("frames a second", Frames / passed, "fps");
    }
}
