/*
 * Adds the bomb's speed and explosion delay to the common ability settings and builds a grenade
 * config from both. The blast takes AimRadius, so changing the aim radius also changes the area
 * hit.
 */
using Newtonsoft.Json;
using Vek.Core.Json;
using Vek.Simulation.Ammunition;

namespace Grimtread.Model.Abilities;

/// <summary>Air strike: drops one bomb on the aimed point.</summary>
[Serializable]
[JsonType("perk_air_strike_config")]
public sealed class AbilityAirStrikeConfig : AbilityConfig
{
    [JsonProperty("speed")]
    public float Speed { get; set; }

    [JsonProperty("explosion_delay")]
    public float ExplosionDelay { get; set; }

    internal override AmmoConfig CreateAmmoConfig() => new GrenadeConfig
    {
        Range = MaxRange,
        Damage = Damage,
        Speed = Speed,
        ExplosionRadius = AimRadius,
        ExplosionDelay = ExplosionDelay,
    };
}
