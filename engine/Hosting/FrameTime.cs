using Vek.Core.Time;

namespace Vek.Engine.Hosting;

/// <summary>The clocks of the frame, in single-precision seconds.</summary>
public static class FrameTime
{
    private static TimeSpan _start = Clock.Elapsed;
    private static float _frameDelta;
    private static double _elapsed; // after a few hours single precision would lose a part of each frame

    /// <summary>The length of the frame; inside a fixed step, the length of that step.</summary>
    public static float Delta => IsFixedStep ? FixedDelta : _frameDelta;

    /// <summary>The length of a fixed step.</summary>
    public static float FixedDelta { get; set; } = 0.02f;

    public static bool IsFixedStep { get; internal set; }

    /// <summary>All frame deltas since the start.</summary>
    public static float Elapsed => (float)_elapsed;

    /// <summary>Seconds on the wall since the start.</summary>
    public static float RealElapsed => (float)(Clock.Elapsed - _start).TotalSeconds;

    /// <summary>Frames begun since the start.</summary>
    public static int FrameCount { get; private set; }

    /// <summary>Smoothed over about half a second.</summary>
    public static float FramesPerSecond { get; private set; }

    /// <summary>How far the drawn moment lies between the last two fixed steps, 0 to 1.</summary>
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
