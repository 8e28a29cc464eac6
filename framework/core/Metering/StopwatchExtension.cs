using Vek.Core.Time;

namespace Vek.Core.Metering;

public static class StopwatchExtension
{
    public static long ElapsedMicroseconds(this Stopwatch stopwatch) => stopwatch.Elapsed.Ticks / TimeSpan.TicksPerMicrosecond;

    /// <summary>Returns the elapsed time in whole seconds.</summary>
    public static long ElapsedSeconds(this Stopwatch stopwatch) => stopwatch.ElapsedMilliseconds / 1000;
}
