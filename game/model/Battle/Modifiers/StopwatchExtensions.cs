using Vek.Core.Time;

namespace Grimtread.Model.Battle.Modifiers;

internal static class StopwatchExtensions
{
    /// <param name="seconds">The threshold, truncated to whole milliseconds.</param>
    public static bool HasReached(this Stopwatch stopwatch, float seconds) => stopwatch.ElapsedMilliseconds >= (long)(seconds * 1000);
}
