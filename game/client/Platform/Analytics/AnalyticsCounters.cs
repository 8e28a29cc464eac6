/*
 * Keeps short running averages of frame rate, ping and lag for analytics. OnUpdate takes one
 * reading of each into its own window, and the static properties read those windows through the
 * scene's instance. While there is no instance they return 0.
 */
using Grimtread.Client.Battle.Lifecycle;
using Vek.Cloud.Client.TimeSync;
using Vek.Core.Collections;
using Vek.Core.Time;
using Vek.Toolkit.Battle;
using Vek.Toolkit.Scenes;

namespace Grimtread.Client.Platform.Analytics;

/// <summary>Samples frame rate, ping and lag once a second and averages the last five samples.</summary>
public sealed class AnalyticsCounters : SceneSingleton<AnalyticsCounters>
{
    private const int SampleCount = 5;
    private const long SamplePeriodMs = 1_000;

    private readonly AverageStack _fps = new(SampleCount);
    private readonly AverageStack _ping = new(SampleCount);
    private readonly AverageStack _lag = new(SampleCount);
    private readonly Stopwatch _sinceSample = Stopwatch.StartNew();

    public static double AvgFps => Instance?._fps.AvgValue ?? 0;

    public static double AvgPing => Instance?._ping.AvgValue ?? 0;

    public static double AvgLag => Instance?._lag.AvgValue ?? 0;

    protected override void OnUpdate()
    {
        // The period is a minimum, checked once a frame: with frames of 400 ms a sample falls at
        // 1200 ms.
        if (_sinceSample.ElapsedMilliseconds < SamplePeriodMs)
            return;

        _sinceSample.Restart();
        _fps.AddSample(GameSpeedController.Instance.CurrentFPS);
        _ping.AddSample(PingManager.Instance.Ping);
        // The lag is already an average, so AvgLag is an average of averages.
        _lag.AddSample(LagInfoController.AvgLag.AvgValue);
    }
}
