using Newtonsoft.Json;
using Vek.Core.Json;
using Vek.Simulation.Ammunition;

namespace Grimtread.Model.Abilities;

/// <summary>Fire wall: a line of fire that burns and slows the vehicles in it. Times are in seconds.</summary>
[Serializable]
[JsonType("perk_fw_config")]
public sealed class AbilityFireWallConfig : AbilityConfig
{
    [JsonProperty("wall_width")]
    public float WallWidth { get; set; } = 3;

    [JsonProperty("damage_delay")]
    public float FirstDamageDelay { get; set; } = 0.05f;

    [JsonProperty("first_damage")]
    public int FirstDamage { get; set; } = 500;

    [JsonProperty("damage_interval")]
    public float DamageInterval { get; set; } = 0.4f;

    [JsonProperty("lifetime")]
    public float Lifetime { get; set; } = 4;

    /// <summary>Fraction of the victim's speed that is lost, 0 to 1.</summary>
    [JsonProperty("slowdown_factor")]
    public float SlowdownFactor { get; set; } = 0.2f;

    [JsonProperty("slowdown_duration")]
    public float SlowdownDuration { get; set; } = 0.5f;

    public override bool StaysOnGround => true;

    internal override AmmoConfig CreateAmmoConfig() => new AttackZoneConfig
    {
        Range = MaxRange,
        Damage = Damage,
        Size = new(MaxRange, WallWidth),
        DamageInterval = DamageInterval,
        Lifetime = Lifetime,
        FirstDamageDelay = FirstDamageDelay,
        FirstDamage = FirstDamage,
    };
}
