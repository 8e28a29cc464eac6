using Newtonsoft.Json;

namespace Grimtread.Model.Abilities;

/// <summary>A grenade whose victims go on losing health for a while, and are slow and weak meanwhile.</summary>
[Serializable]
public abstract class AbilityLingeringConfig : AbilityConfig
{
    [JsonProperty("speed")]
    public float Speed { get; set; }

    [JsonProperty("periodic_damage_value")]
    public int PeriodicDamageValue { get; set; }

    [JsonProperty("periodic_damage_count")]
    public int PeriodicDamageCount { get; set; }

    /// <summary>Seconds, like every time here.</summary>
    [JsonProperty("periodic_damage_period")]
    public float PeriodicDamagePeriod { get; set; }

    /// <summary>The part of the speed that is lost, from 0 to 1.</summary>
    [JsonProperty("slowdown_factor")]
    public float SlowdownFactor { get; set; }

    /// <summary>What is added to other damage, as a part of it.</summary>
    [JsonProperty("weakening_factor")]
    public float WeakingFactor { get; set; }

    [JsonProperty("slowdown_duration")]
    public float SlowdownDuration { get; set; }
}
