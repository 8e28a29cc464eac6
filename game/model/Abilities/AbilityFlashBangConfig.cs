using Newtonsoft.Json;
using Vek.Core.Json;
using Vek.Simulation.Ammunition;

namespace Grimtread.Model.Abilities;

/// <summary>A grenade that blinds and slows.</summary>
[Serializable]
[JsonType("perk_fb_config")]
public sealed class AbilityFlashBangConfig : AbilityConfig
{
    [JsonProperty("speed")]
    public float Speed { get; set; }

    /// <summary>Duration of both the blindness and the slowdown, in seconds.</summary>
    [JsonProperty("blindness_time")]
    public float BlindnessTime { get; set; }

    /// <summary>Fraction of the victim's speed that is lost, 0 to 1.</summary>
    [JsonProperty("slowdown_factor")]
    public float SlowdownFactor { get; set; }

    internal override AmmoConfig CreateAmmoConfig() => new GrenadeConfig
    {
        Range = MaxRange,
        Damage = Damage,
        Speed = Speed,
        ExplosionRadius = AimRadius,
    };
}
