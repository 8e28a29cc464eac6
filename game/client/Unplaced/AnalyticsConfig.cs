using Newtonsoft.Json;

namespace Grimtread.Client.Unplaced;

/// <summary>The JSON model of a table of event ids. No shipped configuration file uses it.</summary>
public sealed class AnalyticsConfig
{
    [JsonProperty("analytic_events")]
    public List<AnalyticConfigEvent> Events { get; set; } = [];

    public sealed record AnalyticConfigEvent(
        [property: JsonProperty("event_name")] string EventName,
        [property: JsonProperty("event_id")] int EventID);
}
