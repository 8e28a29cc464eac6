using Newtonsoft.Json;
using Vek.Simulation.Ammunition;

namespace Grimtread.Model.Abilities;

/// <summary>A grenade that deals damage over time, and slows and weakens its victims meanwhile. Times are in seconds.</summary>
[Serializable]
public abstract class AbilityLingeringConfig : AbilityConfig
{
    [JsonProperty("speed")]
    public float Speed { get; set; }

    [JsonProperty("periodic_damage_value")]
    public int PeriodicDamageValue { get; set; }

    [JsonProperty("periodic_damage_count")]
    public int PeriodicDamageCount { get; set; }

    [JsonProperty("periodic_damage_period")]
    public float PeriodicDamagePeriod { get; set; }

    /// <summary>Fraction of the victim's speed that is lost, 0 to 1.</summary>
    [JsonProperty("slowdown_factor")]
    public float SlowdownFactor { get; set; }

    /// <summary>Extra damage that a weakened victim takes from other sources, as a fraction of that damage.</summary>
    [JsonProperty("weakening_factor")]
    public float WeakingFactor { get; set; }

    [JsonProperty("slowdown_duration")]
    public float SlowdownDuration { get; set; }

    internal override AmmoConfig CreateAmmoConfig() => new GrenadeConfig
    {
        Range = MaxRange,
        Damage = Damage,
        Speed = Speed,
        ExplosionRadius = AimRadius,
        DamageOverTimeCount = PeriodicDamageCount,
        DamageOverTimeValue = PeriodicDamageValue,
        DamageOverTimePeriod = PeriodicDamagePeriod,
        DamageOverTimePersonal = true,
    };
}
