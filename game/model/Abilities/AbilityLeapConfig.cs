using Newtonsoft.Json;
using Vek.Core.Json;

namespace Grimtread.Model.Abilities;

/// <summary>The vehicle jumps onto a point and blinds those around it.</summary>
[Serializable]
[JsonType("perk_jump_config")]
public sealed class AbilityLeapConfig : AbilityConfig
{
    /// <summary>In the air.</summary>
    [JsonProperty("speed")]
    public float Speed { get; set; } = 14.5f;

    /// <summary>Seconds.</summary>
    [JsonProperty("blindness_time")]
    public float BlindnessTime { get; set; } = 2.5f;
}
