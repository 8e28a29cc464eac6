/*
 * Logs, at each call, the seconds since the shared stopwatch started and since the previous call,
 * marking steps slower than the limit.
 */
using Vek.Core.Logging;

namespace Vek.Core.Time;

/// <summary>Logs the duration of startup steps.</summary>
public static class StaticTimer
{
    private const float SlowStepSeconds = 0.1f;

    private static readonly Stopwatch Timer = Stopwatch.StartNew();
    private static long _lastElapsedMilliseconds;

    public static void Take(string label)
    {
        var elapsed = Timer.ElapsedMilliseconds;
        // The first call measures from zero: at 250 ms its delta is 0.25, which gets the mark.
        var delta = (elapsed - _lastElapsedMilliseconds) / 1000f;
        Log.Info(string.Format("{0}: {1}; delta: {2} {3}", label, elapsed / 1000f, delta, delta > SlowStepSeconds ? " [!]" : string.Empty));
        _lastElapsedMilliseconds = elapsed;
    }
}
