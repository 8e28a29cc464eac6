using Newtonsoft.Json;
using Vek.Core.Json;

namespace Grimtread.Model.Abilities;

/// <summary>Leap: the vehicle jumps to a point and blinds the enemies around it.</summary>
[Serializable]
[JsonType("perk_jump_config")]
public sealed class AbilityLeapConfig : AbilityConfig
{
    /// <summary>Speed during the jump.</summary>
    [JsonProperty("speed")]
    public float Speed { get; set; } = 14.5f;

    /// <summary>Duration of the blindness in seconds.</summary>
    [JsonProperty("blindness_time")]
    public float BlindnessTime { get; set; } = 2.5f;
}
