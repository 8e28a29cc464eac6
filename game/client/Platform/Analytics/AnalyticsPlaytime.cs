/*
 * Adds up playing time across starts and launches two events at each milestone. Update has to be
 * called regularly and does nothing until a step is full. The total and the last milestone are in
 * StoredSettings, but an unfinished step is lost when the process ends.
 */
using Vek.Core.Time;
using Vek.Engine.Storage;

namespace Grimtread.Client.Platform.Analytics;

/// <summary>
/// Counts the playing time of this installation in steps of 30 seconds, and reports each milestone in minutes that it passes.
/// </summary>
public sealed class AnalyticsPlaytime
{
    private const string SecondsKey = "analytics_playtime_seconds_saved";
    private const string MinutesKey = "analytics_playtime_minutes_reported";
    private const int StepSeconds = 30;

    /// <summary>
    /// Keep this ascending: only the latest milestone is stored, so a smaller one placed after it
    /// would be skipped.
    /// </summary>
    private static readonly int[] ReportMinutes =
        [.. Enumerable.Range(1, 15), 20, 25, 30, 45, 60, 80, 100, 120, 150, 200, 250, 300, 400, 480, 500, 600, 700, 800, 900, 1000];

    private readonly Stopwatch _stopwatch = Stopwatch.StartNew();

    public void Update()
    {
        if (_stopwatch.Elapsed.TotalSeconds < StepSeconds)
            return;

        _stopwatch.Restart();
        var seconds = StoredSettings.GetInt(SecondsKey) + StepSeconds;
        StoredSettings.SetInt(SecondsKey, seconds);
        foreach (var minutes in ReportMinutes)
        {
            // Division drops the started minute: 90 seconds count as 1.
            if (seconds / 60 < minutes || StoredSettings.GetInt(MinutesKey) >= minutes)
                continue;

            StoredSettings.SetInt(MinutesKey, minutes);
            new SimplePlaytimeEvent(minutes).Launch();
            new PlaytimeEvent(minutes).Launch();
        }
    }
}
