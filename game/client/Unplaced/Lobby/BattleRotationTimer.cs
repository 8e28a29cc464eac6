using Grimtread.Client.UI;
using System.Globalization;

namespace Grimtread.Client.Unplaced.Lobby;

public static class BattleRotationTimer
{
    /// <summary>Formats a duration in whole minutes. Days and hours are left out while they are 0.</summary>
    /// <param name="key">The key of a text with the formats of days, hours and minutes, separated by "|".</param>
    public static string GetFormatedTimer(int totalSeconds, string key)
    {
        var formats = Localization.Get(key).Split('|');
        var time = TimeSpan.FromSeconds(totalSeconds);
        return (time.Days > 0 ? Format(3, time.Days) : "") + (time.Hours > 0 ? Format(2, time.Hours) : "") + Format(1, time.Minutes);

        string Format(int fromEnd, int value) =>
            fromEnd <= formats.Length ? string.Format(CultureInfo.InvariantCulture, formats[^fromEnd], value) : "";
    }
}
