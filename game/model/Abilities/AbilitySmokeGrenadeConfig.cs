using Newtonsoft.Json;
using Vek.Core.Geometry;
using Vek.Core.Json;

namespace Grimtread.Model.Abilities;

/// <summary>Grenades, and where the last one lands a cloud that harms whoever stays in it.</summary>
[Serializable]
[JsonType("perk_sg_config")]
public sealed class AbilitySmokeGrenadeConfig : AbilityConfig
{
    [JsonProperty("speed")]
    public float Speed { get; set; }

    /// <summary>Seconds, like every time here.</summary>
    [JsonProperty("damage_delay")]
    public float FirstDamageDelay { get; set; }

    [JsonProperty("periodic_damage_value")]
    public int PeriodicDamageValue { get; set; }

    [JsonProperty("periodic_damage_period")]
    public float PeriodicDamagePeriod { get; set; }

    [JsonProperty("explosion_radius")]
    public float ExplosionRadius { get; set; }

    [JsonProperty("fire_rate")]
    public float FireRate { get; set; }

    [JsonProperty("lifetime")]
    public float Lifetime { get; set; }

    [JsonProperty("forced_visibility_time")]
    public float ForcedVisibilityTime { get; set; }

    /// <summary>Directions from the aimed point, one for each grenade.</summary>
    [JsonProperty("positions")]
    public List<Vector2> Positions { get; set; } = [];
}
