using Newtonsoft.Json;
using Vek.Core.Json;
using Vek.Simulation.Ammunition;

namespace Grimtread.Model.Abilities;

/// <summary>A piercing shot that knocks out every vehicle that it hits.</summary>
[Serializable]
[JsonType("perk_knockout_strike_config")]
public sealed class AbilityKnockOutStrikeConfig : AbilityConfig
{
    [JsonProperty("speed")]
    public float Speed { get; set; }

    [JsonProperty("bullet_width")]
    public float BulletWidth { get; set; }

    [JsonProperty("damage_reduction")]
    public float DamageReduction { get; set; }

    /// <summary>Knock-out duration for the first victim, in seconds.</summary>
    [JsonProperty("knock_out_duration")]
    public float KnockOutDuration { get; set; }

    /// <summary>Fraction by which the knock-out is shorter for later victims.</summary>
    [JsonProperty("knock_out_duration_reduction")]
    public float KnockOutDurationReduction { get; set; }

    [JsonProperty("visual_explosion_radius")]
    public float VisualExplosionRadius { get; set; } = 2;

    internal override AmmoConfig CreateAmmoConfig() => new BulletConfig
    {
        Range = MaxRange,
        Damage = Damage,
        Speed = Speed,
        Width = BulletWidth,
        DamageDecreaseFactor = DamageReduction,
        IsCharacterPiercing = true,
        ExplosionRadius = VisualExplosionRadius,
        LockTime = LockTime,
    };
}
