using Newtonsoft.Json;
using Vek.Core.Geometry;
using Vek.Core.Json;
using Vek.Simulation.Ammunition;

namespace Grimtread.Model.Abilities;

/// <summary>Rockets that come down around one point.</summary>
[Serializable]
[JsonType("perk_rs_config")]
public sealed class AbilityRocketStrikeConfig : AbilityConfig
{
    [JsonProperty("speed")]
    public float Speed { get; set; } = 12;

    [JsonProperty("explosion_radius")]
    public float ExplosionRadius { get; set; } = 1.5f;

    /// <summary>Seconds from one rocket to the next.</summary>
    [JsonProperty("fire_rate")]
    public float FireRate { get; set; } = 0.1f;

    /// <summary>The direction of each rocket's target from the aimed point.</summary>
    [JsonProperty("positions")]
    public List<Vector2> Positions { get; set; } =
    [
        new(-1, 0.5f), new(-0.5f, 1), new(0.5f, 1), new(1, 0.5f),
        new(-1, -0.5f), new(-0.5f, -1), new(0.5f, -1), new(1, -0.5f),
    ];

    internal override AmmoConfig CreateAmmoConfig() => new GrenadeConfig
    {
        Range = MaxRange,
        Damage = Damage,
        Speed = Speed,
        ExplosionRadius = ExplosionRadius,
    };
}
