using Newtonsoft.Json;
using Vek.Core.Geometry;
using Vek.Core.Json;

namespace Grimtread.Model.Abilities;

/// <summary>Mines around one point, live after a moment.</summary>
[Serializable]
[JsonType("perk_lm_config")]
public sealed class AbilityMinesConfig : AbilityConfig
{
    [JsonProperty("speed")]
    public float Speed { get; set; } = 15;

    [JsonProperty("explosion_radius")]
    public float ExplosionRadius { get; set; } = 3;

    /// <summary>Seconds, like every time here: until a mine that lies there is live.</summary>
    [JsonProperty("trigger_delay")]
    public float TriggerDelay { get; set; } = 1;

    /// <summary>From being set off to the explosion.</summary>
    [JsonProperty("explosion_delay")]
    public float ExplosionDelay { get; set; } = 1;

    /// <summary>From one mine to the next.</summary>
    [JsonProperty("fire_rate")]
    public float FireRate { get; set; } = 0.1f;

    /// <summary>Directions from the aimed point; every mine lies one aim radius away from it.</summary>
    [JsonProperty("positions")]
    public List<Vector2> Positions { get; set; } = [new(0.6f, 0), new(-0.3f, 0.519f), new(-0.3f, -0.519f)];

    /// <summary>How far a vehicle is thrown.</summary>
    [JsonProperty("kick_distance")]
    public float KickDistance { get; set; } = 2.5f;

    [JsonProperty("kick_time")]
    public float KickDuration { get; set; } = 0.7f;
}
