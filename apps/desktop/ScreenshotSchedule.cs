using System.Diagnostics;
using System.Globalization;
using Vek.Core.Logging;
using Vek.Engine.Hosting;

namespace Grimtread.Desktop;

/// <summary>Saves the window as PNG at given seconds after the start, for tests and for people without a screen.</summary>
internal static class ScreenshotSchedule
{
    /// <param name="wish">Seconds with commas between them, such as "2,5.5"; none for no pictures.</param>
    public static void Install(WindowedHost host, string? wish)
    {
        if (string.IsNullOrWhiteSpace(wish))
            return;

        var moments = new Queue<double>();
        foreach (var text in wish.Split(',', StringSplitOptions.TrimEntries))
        {
            if (double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var seconds))
                moments.Enqueue(seconds);
            else
                Log.Warning($"GRIMTREAD_SCREENSHOTS holds '{text}', which is no number of seconds");
        }

        var start = Stopwatch.GetTimestamp();
        host.AddSystem(FramePhase.Update, () =>
        {
            if (!moments.TryPeek(out var next) || Stopwatch.GetElapsedTime(start).TotalSeconds < next)
                return;

            moments.Dequeue();
            host.SaveScreenshot(string.Create(CultureInfo.InvariantCulture, $"grimtread-{next}s.png"));
        });
    }
}
