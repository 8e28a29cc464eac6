using Newtonsoft.Json;
using Vek.Core.Json;

namespace Grimtread.Model.Abilities;

/// <summary>Dash: a charge that stuns the vehicles that it rams.</summary>
[Serializable]
[JsonType("perk_d_config")]
public sealed class AbilityDashConfig : AbilityConfig
{
    /// <summary>Stun duration in whole seconds.</summary>
    [JsonProperty("freeze_time")]
    public int FreezeDuration { get; set; } = 2;

    [JsonProperty("speed")]
    public float Speed { get; set; } = 14.5f;

    /// <summary>The victim's knockback distance, in units.</summary>
    [JsonProperty("kick_distance")]
    public float KickDistance { get; set; } = 5;

    [JsonProperty("kick_time")]
    public float KickDuration { get; set; } = 0.4f;

    public override bool StaysOnGround => true;
}
