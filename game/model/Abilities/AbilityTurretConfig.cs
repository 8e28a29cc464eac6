using Newtonsoft.Json;
using Vek.Core.Geometry;
using Vek.Core.Json;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;

namespace Grimtread.Model.Abilities;

/// <summary>A deployed turret that fires until it is destroyed.</summary>
[Serializable]
[JsonType("perk_turret_config")]
public sealed class AbilityTurretConfig : AbilityConfig
{
    /// <summary>Speed of the box that delivers the turret.</summary>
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

    /// <summary>The maximum number of turrets; one more replaces the oldest.</summary>
    [JsonProperty("max_objects")]
    public int MaxObjects { get; set; } = 1;

    internal override CharacterConfig CreateCharacterConfig() => new() { Size = Size, MaxHealth = Health };

    internal override AmmoConfig CreateAmmoConfig() => new BulletConfig
    {
        Range = BulletRange,
        Damage = Damage,
        Speed = BulletSpeed,
        Width = BulletWidth,
        ExplosionRadius = ExplosionRadius,
        LockTime = LockTime,
    };
}
