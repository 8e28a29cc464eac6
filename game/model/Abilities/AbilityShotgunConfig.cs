/*
 * Describes the shotgun ability as read from JSON and converts it into bullet ammunition. The
 * bullet receives only range, damage, speed, width and lock time, so the shot count, interval,
 * stun and knockback have to be read from this config.
 */
using Newtonsoft.Json;
using Vek.Core.Json;
using Vek.Simulation.Ammunition;

namespace Grimtread.Model.Abilities;

/// <summary>A fan of shots that knock back and stun. Times are in seconds.</summary>
[Serializable]
[JsonType("perk_shtg_config")]
public sealed class AbilityShotgunConfig : AbilityConfig
{
    [JsonProperty("speed")]
    public float Speed { get; set; } = 14.5f;

    /// <summary>Seconds between two shots.</summary>
    [JsonProperty("fire_rate")]
    public float FireRate { get; set; }

    /// <summary>
    /// The initializer applies when the JSON has no such key, so an omitted count gives 4 shots,
    /// whereas an omitted fire rate gives 0.
    /// </summary>
    [JsonProperty("bullet_count")]
    public int BulletCount { get; set; } = 4;

    [JsonProperty("bullet_width")]
    public float BulletWidth { get; set; } = 1.6f;

    [JsonProperty("stun_duration")]
    public float StunDuration { get; set; } = 2;

    [JsonProperty("kick_distance")]
    public float KickDistance { get; set; } = 2;

    [JsonProperty("kick_time")]
    public float KickDuration { get; set; } = 0.7f;

    internal override AmmoConfig CreateAmmoConfig() => new BulletConfig
    {
        Range = MaxRange,
        Damage = Damage,
        Speed = Speed,
        Width = BulletWidth,
        LockTime = LockTime,
    };
}
