using System.Diagnostics;
using Vek.Core.Logging;

namespace Vek.Engine.Drawing;

/// <summary>What a slow machine may do without.</summary>
public static class DrawingQuality
{
    private const int JudgedFrames = 180;
    private const double SlowestFrame = 20.0;

    private static int _frames;
    private static long _since;

    /// <summary>Slanted edges of the scene have no steps.</summary>
    public static bool HasSmoothEdges { get; set; } = true;

    /// <summary>Gives up what costs most when the machine can't draw 50 frames a second. Off for pictures that must not vary.</summary>
    public static bool AdaptsToMachine { get; set; } = true;

    /// <summary>To call once in each frame.</summary>
    internal static void Judge()
    {
        if (_frames++ == 0)
            _since = Stopwatch.GetTimestamp();

        if (_frames <= JudgedFrames)
            return;

        var average = Stopwatch.GetElapsedTime(_since).TotalMilliseconds / JudgedFrames;
        _frames = 0;
        if (average < SlowestFrame || !HasSmoothEdges || !AdaptsToMachine)
            return;

        HasSmoothEdges = false;
        Log.Info($"drawing :: a frame takes {average:0} ms here, so edges are no longer smoothed");
    }
}
