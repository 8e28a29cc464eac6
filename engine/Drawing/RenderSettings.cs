using System.Diagnostics;
using Vek.Core.Logging;

namespace Vek.Engine.Drawing;

/// <summary>Rendering options that are switched off when the frame rate is low.</summary>
public static class RenderSettings
{
    private const int SampleFrames = 240;
    private const double SlowFrame = 20.0;

    private static int _frames;
    private static int _slowFrames;
    private static long _last;

    /// <summary>Whether the scene is anti-aliased.</summary>
    public static bool HasSmoothEdges { get; set; } = true;

    /// <summary>
    /// Whether anti-aliasing is switched off automatically below 50 frames per second. Disable it for reproducible screenshots.
    /// </summary>
    public static bool AdaptsToMachine { get; set; } = true;

    /// <summary>
    /// Samples the frame time; call once per frame. Three quarters of the frames must be slow, so one long frame that loads a map doesn't
    /// count.
    /// </summary>
    internal static void MeasureFrameRate()
    {
        var now = Stopwatch.GetTimestamp();
        if (Stopwatch.GetElapsedTime(_last, now).TotalMilliseconds > SlowFrame)
            _slowFrames++;

        _last = now;
        if (++_frames < SampleFrames)
            return;

        var isSlow = _slowFrames > SampleFrames * 3 / 4;
        (_frames, _slowFrames) = (0, 0);
        if (!isSlow || !HasSmoothEdges || !AdaptsToMachine)
            return;

        HasSmoothEdges = false;
        Log.Info("drawing :: below 50 frames a second, so antialiasing is turned off");
    }
}
