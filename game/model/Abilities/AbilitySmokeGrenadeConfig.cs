using Newtonsoft.Json;
using Vek.Core.Geometry;
using Vek.Core.Json;
using Vek.Simulation.Ammunition;

namespace Grimtread.Model.Abilities;

/// <summary>A volley of grenades, followed by a smoke cloud that damages the vehicles in it. Times are in seconds.</summary>
[Serializable]
[JsonType("perk_sg_config")]
public sealed class AbilitySmokeGrenadeConfig : AbilityConfig
{
    [JsonProperty("speed")]
    public float Speed { get; set; }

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

    /// <summary>Accepted, but unused.</summary>
    [JsonProperty("forced_visibility_time")]
    public float ForcedVisibilityTime { get; set; }

    /// <summary>The direction of each grenade's target from the aimed point.</summary>
    [JsonProperty("positions")]
    public List<Vector2> Positions { get; set; } = [];

    // The grenade deals no damage; its smoke does.
    internal override AmmoConfig CreateAmmoConfig() => new GrenadeConfig
    {
        Range = MaxRange,
        Speed = Speed,
        ExplosionRadius = AimRadius,
        LifeMaxTime = Lifetime,
    };

    internal override AmmoConfig CreateSpecialAmmoConfig() => new AttackZoneConfig
    {
        Range = MaxRange,
        Damage = PeriodicDamageValue,
        Radius = AimRadius,
        ExplosionRadius = AimRadius,
        Lifetime = Lifetime,
        FirstDamageDelay = FirstDamageDelay,
        DamageInterval = PeriodicDamagePeriod,
        DamageOverTimePersonal = true,
    };
}
