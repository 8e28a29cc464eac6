using Newtonsoft.Json;
using Vek.Core.Json;

namespace Grimtread.Model.Abilities;

/// <summary>A grenade that blinds and slows.</summary>
[Serializable]
[JsonType("perk_fb_config")]
public sealed class AbilityFlashBangConfig : AbilityConfig
{
    [JsonProperty("speed")]
    public float Speed { get; set; }

    /// <summary>Seconds, for the slow-down too.</summary>
    [JsonProperty("blindness_time")]
    public float BlindnessTime { get; set; }

    /// <summary>The part of the speed that is lost, from 0 to 1.</summary>
    [JsonProperty("slowdown_factor")]
    public float SlowdownFactor { get; set; }
}
