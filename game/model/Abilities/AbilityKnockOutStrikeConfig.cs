using Newtonsoft.Json;
using Vek.Core.Json;

namespace Grimtread.Model.Abilities;

/// <summary>A shot that knocks out everybody it goes through.</summary>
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

    /// <summary>Seconds, for the first victim.</summary>
    [JsonProperty("knock_out_duration")]
    public float KnockOutDuration { get; set; }

    /// <summary>The part of it that the later victims are spared.</summary>
    [JsonProperty("knock_out_duration_reduction")]
    public float KnockOutDurationReduction { get; set; }

    [JsonProperty("visual_explosion_radius")]
    public float VisualExplosionRadius { get; set; } = 2;
}
