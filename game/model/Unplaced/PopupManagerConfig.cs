using Newtonsoft.Json;

namespace Grimtread.Model.Unplaced;

/// <summary>The priorities that decide which queued window is shown first.</summary>
[Serializable]
public sealed class PopupManagerConfig
{
    [JsonProperty("windows_priority")]
    public List<WindowPriority> WindowPriorities { get; set; } = [];

    [Serializable]
    public sealed class WindowPriority
    {
        [JsonProperty("window_type")]
        public string? WindowType { get; set; }

        [JsonProperty("param_type")]
        public string? ParamType { get; set; }

        [JsonProperty("priority")]
        public int Priority { get; set; }
    }
}
