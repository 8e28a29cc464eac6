using System.Diagnostics;
using Vek.Core.Logging;

namespace Vek.Engine.Drawing;

/// <summary>What a slow machine may do without.</summary>
public static class RenderSettings
{
    private const int JudgedFrames = 240;
    private const double SlowFrame = 20.0;

    private static int _frames;
    private static int _slowFrames;
    private static long _last;

    /// <summary>Slanted edges of the scene have no steps.</summary>
    public static bool HasSmoothEdges { get; set; } = true;

    /// <summary>Gives up what costs most when the machine can't draw 50 frames a second. Off for pictures that must not vary.</summary>
    public static bool AdaptsToMachine { get; set; } = true;

    /// <summary>To call once in each frame. Most frames have to be slow, not one very slow one that loaded a map.</summary>
    internal static void Judge()
    {
        var now = Stopwatch.GetTimestamp();
        if (Stopwatch.GetElapsedTime(_last, now).TotalMilliseconds > SlowFrame)
            _slowFrames++;

        _last = now;
        if (++_frames < JudgedFrames)
            return;

        var isSlow = _slowFrames > JudgedFrames * 3 / 4;
        (_frames, _slowFrames) = (0, 0);
        if (!isSlow || !HasSmoothEdges || !AdaptsToMachine)
            return;

        HasSmoothEdges = false;
        Log.Info("drawing :: this machine draws fewer than 50 frames a second, so edges are no longer smoothed");
    }
}
