using System.Globalization;
using Grimtread.Client.Session.Statistics;

namespace Grimtread.Client.Platform.Analytics;

/// <summary>An analytics event that carries the player's statistics, summed over all battles on this device.</summary>
public abstract class CumulativeEvent(string eventName) : AnalyticsEvent(eventName)
{
    protected override void AddParams(Dictionary<string, object?> parameters) =>
        BattleStatisticManager.Instance.AppendCumulativeParams(parameters);
}

/// <summary>The game has lost the focus during a battle.</summary>
public sealed class BattleInterruptionEvent(int battleNumber) : CumulativeEvent("battle_interrupted_" + battleNumber);

public sealed class SimplePlaytimeEvent(int minutes) : CumulativeEvent("playtime_minutes_" + minutes);

public sealed class PlaytimeEvent(int minutes) : CumulativeEvent("playtime")
{
    protected override void AddParams(Dictionary<string, object?> parameters)
    {
        parameters["minutes"] = minutes.ToString(CultureInfo.InvariantCulture);
        base.AddParams(parameters);
    }
}
