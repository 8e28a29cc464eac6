using Newtonsoft.Json;
using Vek.Core.Geometry;
using Vek.Core.Json;
using Vek.Simulation.Ammunition;

namespace Grimtread.Model.Abilities;

/// <summary>Mines that are laid around a point and arm after a delay.</summary>
[Serializable]
[JsonType("perk_lm_config")]
public sealed class AbilityMinesConfig : AbilityConfig
{
    [JsonProperty("speed")]
    public float Speed { get; set; } = 15;

    [JsonProperty("explosion_radius")]
    public float ExplosionRadius { get; set; } = 3;

    /// <summary>Seconds from landing until a mine is armed.</summary>
    [JsonProperty("trigger_delay")]
    public float TriggerDelay { get; set; } = 1;

    /// <summary>Seconds from triggering to the explosion.</summary>
    [JsonProperty("explosion_delay")]
    public float ExplosionDelay { get; set; } = 1;

    /// <summary>Seconds between two mines.</summary>
    [JsonProperty("fire_rate")]
    public float FireRate { get; set; } = 0.1f;

    /// <summary>The direction of each mine from the aimed point; all land one aim radius away from it.</summary>
    [JsonProperty("positions")]
    public List<Vector2> Positions { get; set; } = [new(0.6f, 0), new(-0.3f, 0.519f), new(-0.3f, -0.519f)];

    /// <summary>Knockback distance of a vehicle that the mine hits, in units.</summary>
    [JsonProperty("kick_distance")]
    public float KickDistance { get; set; } = 2.5f;

    [JsonProperty("kick_time")]
    public float KickDuration { get; set; } = 0.7f;

    internal override AmmoConfig CreateAmmoConfig() => new GrenadeConfig
    {
        Range = MaxRange,
        Damage = Damage,
        Speed = Speed,
        ExplosionRadius = ExplosionRadius,
        ExplosionTrigger = true,
        ExplosionDelay = ExplosionDelay,
        TriggerDelay = TriggerDelay,
    };
}
