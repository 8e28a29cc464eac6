using Newtonsoft.Json;
using Vek.Core.Json;

namespace Grimtread.Model.Abilities;

/// <summary>A line of fire that burns and slows whoever crosses it.</summary>
[Serializable]
[JsonType("perk_fw_config")]
public sealed class AbilityFireWallConfig : AbilityConfig
{
    [JsonProperty("wall_width")]
    public float WallWidth { get; set; } = 3;

    /// <summary>Seconds, like every time here.</summary>
    [JsonProperty("damage_delay")]
    public float FirstDamageDelay { get; set; } = 0.05f;

    [JsonProperty("first_damage")]
    public int FirstDamage { get; set; } = 500;

    [JsonProperty("damage_interval")]
    public float DamageInterval { get; set; } = 0.4f;

    [JsonProperty("lifetime")]
    public float Lifetime { get; set; } = 4;

    /// <summary>The part of the speed that is lost, from 0 to 1.</summary>
    [JsonProperty("slowdown_factor")]
    public float SlowdownFactor { get; set; } = 0.2f;

    [JsonProperty("slowdown_duration")]
    public float SlowdownDuration { get; set; } = 0.5f;
}
