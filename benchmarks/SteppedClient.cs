using Grimtread.Client.App;
using Grimtread.Client.App.Sandbox;
using Microsoft.Extensions.Time.Testing;
using Vek.Core.Time;
using Vek.Engine.Scenes;
using Vek.Engine.Storage;
using Stopwatch = System.Diagnostics.Stopwatch;

namespace Grimtread.Bench;

/// <summary>The real client with a made-up player, on stepped time.</summary>
internal class SteppedClient : IDisposable
{
    protected const float FrameSeconds = 1f / 60f;

    private readonly FakeTimeProvider _time = new(DateTimeOffset.UnixEpoch.AddYears(55));
    private readonly DirectoryInfo _home = Directory.CreateTempSubdirectory("grimtread-bench-");
    private readonly Action<float> _stepHost;

    /// <param name="stepHost">Runs one frame of the current host, which is disposed with the client.</param>
    public SteppedClient(Action<float> stepHost)
    {
        _stepHost = stepHost;
        UserFolder.Root = _home.FullName;
        Clock.Replace(_time);
        Random.Instance.Reseed(1);
        EngineScenes.BlocksWhilePreparing = true;
        ClientBootstrap.Initialize(new ClientOptions { Environment = Model.Environment.Beta });
        SandboxProfile.Load();
    }

    /// <summary>Returns the sorted frame times, and the garbage (bytes) and processor time per frame. Times are milliseconds.</summary>
    public (double[] FrameTimes, double Garbage, double ProcessorTime) Measure(int frames)
    {
        var times = new double[frames];
        var (processor, allocated) = (System.Environment.CpuUsage.TotalTime, GC.GetTotalAllocatedBytes(precise: true));
        for (var i = 0; i < frames; i++)
        {
            var start = Stopwatch.GetTimestamp();
            Step();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }

        allocated = GC.GetTotalAllocatedBytes(precise: true) - allocated;
        processor = System.Environment.CpuUsage.TotalTime - processor;
        Array.Sort(times);
        return (times, (double)allocated / frames, processor.TotalMilliseconds / frames);
    }

    public void Dispose()
    {
        ClientBootstrap.Reset();
        _home.Delete(recursive: true);
    }

    public virtual void Step()
    {
        _time.Advance(TimeSpan.FromSeconds(1 / 60.0));
        _stepHost(FrameSeconds);
    }
}
