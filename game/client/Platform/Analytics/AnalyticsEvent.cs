using System.Globalization;
using Grimtread.Client.Session.Profile;
using Vek.Core.Events;
using Vek.Core.Time;

namespace Grimtread.Client.Platform.Analytics;

/// <summary>Base of the client events that <see cref="AnalyticsListener"/> forwards to the analytics sink.</summary>
public abstract class AnalyticsEvent(string eventName) : Event
{
    /// <summary>When the current matchmaking, battle or tutorial began, in ISO 8601; empty before the first.</summary>
    public static string StartTimestamp => State.StartTimestamp;

    public string EventName { get; } = eventName;

    private protected static AnalyticsState State => AnalyticsState.Instance;

    public static void SetStartTimestamp() =>
        State.StartTimestamp = Clock.UtcNow.ToString("yyyy-MM-ddTHH:mm:ss.fffZ", CultureInfo.InvariantCulture);

    /// <summary>Builds the parameters. Call it once for an event: some kinds reset counters.</summary>
    public Dictionary<string, object?> GetParams()
    {
        var parameters = new Dictionary<string, object?> { ["player_id"] = LocalProfile.Instance.User.LocalUserIdString };
        AddParams(parameters);
        return parameters;
    }

    /// <summary>Builds the parameters with the empty text in place of null.</summary>
    public Dictionary<string, object> GetObjectsParams() => GetParams().ToDictionary(pair => pair.Key, pair => pair.Value ?? "");

    protected virtual void AddParams(Dictionary<string, object?> parameters)
    {
    }
}

/// <summary>An analytics event that is only a name.</summary>
public sealed class SimpleClientAnalyticEvent(string eventName) : AnalyticsEvent(eventName);

public sealed class SessionEvent(bool isStarted) : AnalyticsEvent(isStarted ? "session_started" : "session_ended");
