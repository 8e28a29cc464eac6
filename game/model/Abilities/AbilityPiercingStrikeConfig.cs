/*
 * Describes the piercing strike as read from JSON and converts it into bullet ammunition.
 * CreateAmmoConfig copies the values that a single bullet needs, while FireRate and BulletCount
 * stay here because they describe the series.
 */
using Newtonsoft.Json;
using Vek.Core.Json;
using Vek.Simulation.Ammunition;

namespace Grimtread.Model.Abilities;

/// <summary>A series of shots that pierce every vehicle in their line.</summary>
[Serializable]
[JsonType("perk_piercing_strike_config")]
public sealed class AbilityPiercingStrikeConfig : AbilityConfig
{
    /// <summary>
    /// Without an initializer, a key that is missing from the JSON leaves 0.
    /// </summary>
    [JsonProperty("speed")]
    public float Speed { get; set; }

    /// <summary>Seconds from one shot to the next.</summary>
    [JsonProperty("fire_rate")]
    public float FireRate { get; set; }

    [JsonProperty("bullet_count")]
    public int BulletCount { get; set; }

    [JsonProperty("bullet_width")]
    public float BulletWidth { get; set; }

    [JsonProperty("damage_reduction")]
    public float DamageReduction { get; set; }

    /// <summary>
    /// Piercing is fixed here and can't be switched off from the JSON.
    /// </summary>
    internal override AmmoConfig CreateAmmoConfig() => new BulletConfig
    {
        Range = MaxRange,
        Damage = Damage,
        Speed = Speed,
        Width = BulletWidth,
        DamageDecreaseFactor = DamageReduction,
        IsCharacterPiercing = true,
        LockTime = LockTime,
    };
}
