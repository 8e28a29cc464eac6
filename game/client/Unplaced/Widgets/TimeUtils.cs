using Grimtread.Client.UI;
using Vek.Core.Time;

namespace Grimtread.Client.Unplaced.Widgets;

/// <summary>Timestamp conversions and the texts in which durations are shown.</summary>
public static class TimeUtils
{
    /// <summary>Milliseconds of one day.</summary>
    public const long DayTimestamp = 86_400_000;

    /// <summary>Unix milliseconds. A time that is not marked as universal is read as local time.</summary>
    public static long ToMilliseconds(DateTime time) => new DateTimeOffset(time).ToUnixTimeMilliseconds();

    /// <summary>Whole seconds from now to the target; negative when it is past.</summary>
    public static int TimeDiff(DateTime target) => (int)((ToMilliseconds(target) - TimeInfo.LocalTimestamp) / 1000);

    /// <summary>Formats a duration as "01:02:05", or as "01:02" with <paramref name="clampSeconds"/>.</summary>
    public static string ToTimeString(float seconds, bool clampSeconds)
    {
        var span = TimeSpan.FromMilliseconds(Math.Round(seconds * 1000d));
        var text = $"{(long)span.TotalHours:D2}:{span.Minutes:D2}";
        return clampSeconds ? text : $"{text}:{span.Seconds:D2}";
    }

    /// <summary>Formats a duration as translated days, hours and minutes; leading parts that are zero are left out.</summary>
    public static string SecondsToDayHourMin(long time)
    {
        var span = TimeSpan.FromSeconds(time);
        return span.Days < 1 ? SecondsToHourMin(time) : Localization.Get(
            "[ui_timer_mask_day_hour_min]", span.Days, span.Hours, span.Minutes);
    }

    /// <summary>Formats a duration as translated hours and minutes; whole days are dropped.</summary>
    public static string SecondsToHourMin(long time)
    {
        var span = TimeSpan.FromSeconds(time);
        return span.Hours != 0
            ? Localization.Get("[ui_timer_mask_hour_min]", span.Hours, span.Minutes)
            : Localization.Get("[ui_timer_mask_min]", span.Minutes);
    }

    /// <summary>Formats a duration by its two largest units, as in "01h 01m", "1h", "02m05s" or "45s"; whole days are dropped.</summary>
    public static string SecondsToHourMinSec(long time, bool showTimeChar) => TimeSpan.FromSeconds(time) switch
    {
        { Hours: not 0, Minutes: 0, Seconds: 0 } span => $"{span.Hours}h",
        { Hours: not 0 } span => $"{span.Hours:D2}h {span.Minutes:D2}m",
        { Minutes: not 0, Seconds: 0 } span => $"{span.Minutes}m",
        { Minutes: not 0 } span => $"{span.Minutes:D2}m{span.Seconds:D2}s",
        var span => $"{span.Seconds}{(showTimeChar ? "s" : "")}",
    };

    /// <summary>Formats a duration as "01:02:05", or as "00:59" below one hour.</summary>
    public static string SecondsToHourMinSecDoublePoint(long time)
    {
        var span = TimeSpan.FromSeconds(time);
        var text = $"{span.Minutes:D2}:{span.Seconds:D2}";
        return time >= 3600 ? $"{time / 3600:D2}:{text}" : text;
    }
}
