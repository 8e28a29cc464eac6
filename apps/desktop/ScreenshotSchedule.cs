using System.Diagnostics;
using System.Globalization;
using Vek.Core.Logging;
using Vek.Engine.Hosting;

namespace Grimtread.Desktop;

/// <summary>Saves PNG screenshots at given seconds after the start, for tests and headless runs.</summary>
internal static class ScreenshotSchedule
{
    /// <param name="schedule">Comma-separated seconds, such as "2,5.5", or null for no screenshots.</param>
    public static void Install(WindowedHost host, string? schedule)
    {
        if (string.IsNullOrWhiteSpace(schedule))
            return;

        var times = new Queue<double>();
        foreach (var text in schedule.Split(',', StringSplitOptions.TrimEntries))
        {
            if (double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var seconds))
                times.Enqueue(seconds);
            else
                Log.Warning($"GRIMTREAD_SCREENSHOTS holds '{text}', which is not a number of seconds");
        }

        var start = Stopwatch.GetTimestamp();
        host.AddSystem(FramePhase.Update, () =>
        {
            if (!times.TryPeek(out var next) || Stopwatch.GetElapsedTime(start).TotalSeconds < next)
                return;

            times.Dequeue();
            host.SaveScreenshot(string.Create(CultureInfo.InvariantCulture, $"grimtread-{next}s.png"));
        });
    }
}
