using Vek.Core.Time;

namespace Vek.Engine.Hosting;

/// <summary>Frame timing. Times are in seconds.</summary>
public static class FrameTime
{
    private static TimeSpan _start = Clock.Elapsed;
    private static float _frameDelta;
    private static double _elapsed;

    /// <summary>Duration of the frame in seconds; inside a fixed step, the duration of that step.</summary>
    public static float Delta => IsFixedStep ? FixedDelta : _frameDelta;

    /// <summary>Duration of a fixed step in seconds.</summary>
    public static float FixedDelta { get; set; } = 0.02f;

    public static bool IsFixedStep { get; internal set; }

    /// <summary>
    /// Game time in seconds: the sum of all frame deltas since the start. Single precision would lose frames after some days, so keep it in
    /// a double; for endless motion, use <see cref="Cycle"/>.
    /// </summary>
    public static double Elapsed => _elapsed;

    /// <summary>Wall-clock seconds since the start.</summary>
    public static double RealElapsed => (Clock.Elapsed - _start).TotalSeconds;

    /// <summary>
    /// Returns how far a motion has come that repeats this often per second, from 0 to 1. Shaders have the same function. For a negative
    /// frequency it runs from 0 to -1.
    /// </summary>
    public static float Cycle(float perSecond) => (float)(_elapsed * perSecond % 1);

    /// <summary>Frames begun since the start. The number overflows after months: only compare it for equality.</summary>
    public static int FrameCount { get; private set; }

    /// <summary>The frame rate, smoothed over about half a second.</summary>
    public static float FramesPerSecond { get; private set; }

    /// <summary>Interpolation factor between the last two fixed steps, 0 to 1.</summary>
    public static float StepFraction { get; internal set; }

    internal static void BeginFrame(float delta)
    {
        _frameDelta = delta;
        _elapsed += delta;
        FrameCount++;
        if (delta > 0f)
            FramesPerSecond += (1f / delta - FramesPerSecond) * (FramesPerSecond == 0f ? 1f : Math.Min(1f, delta * 4f));
    }

    internal static void Reset()
    {
        _start = Clock.Elapsed;
        (_frameDelta, _elapsed, FrameCount, FramesPerSecond, StepFraction) = (0f, 0f, 0, 0f, 0f);
        IsFixedStep = false;
    }
}
