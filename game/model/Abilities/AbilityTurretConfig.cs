using Newtonsoft.Json;
using Vek.Core.Geometry;
using Vek.Core.Json;

namespace Grimtread.Model.Abilities;

/// <summary>A gun of its own that fights until it is shot down.</summary>
[Serializable]
[JsonType("perk_turret_config")]
public sealed class AbilityTurretConfig : AbilityConfig
{
    /// <summary>Of the box in which it is flown in.</summary>
    [JsonProperty("box_speed")]
    public float BoxSpeed { get; set; }

    [JsonProperty("health")]
    public int Health { get; set; }

    /// <summary>Seconds from one shot to the next.</summary>
    [JsonProperty("fire_rate")]
    public float FireRate { get; set; }

    [JsonProperty("size")]
    public Vector2 Size { get; set; }

    [JsonProperty("bullet_speed")]
    public float BulletSpeed { get; set; }

    [JsonProperty("bullet_width")]
    public float BulletWidth { get; set; }

    [JsonProperty("bullet_range")]
    public float BulletRange { get; set; }

    [JsonProperty("bullet_explosion_radius")]
    public float ExplosionRadius { get; set; }

    /// <summary>One more takes the place of the oldest.</summary>
    [JsonProperty("max_objects")]
    public int MaxObjects { get; set; } = 1;
}
