using Newtonsoft.Json;
using Vek.Core.Json;
using Vek.Simulation.Ammunition;

namespace Grimtread.Model.Abilities;

/// <summary>Chain lightning: a bolt that jumps from one enemy to the next and slows them.</summary>
[Serializable]
[JsonType("perk_chain_lightning_config")]
public sealed class AbilityChainLightningConfig : AbilityConfig
{
    [JsonProperty("speed")]
    public float Speed { get; set; }

    [JsonProperty("bullet_width")]
    public float BulletWidth { get; set; }

    /// <summary>The maximum distance of a jump.</summary>
    [JsonProperty("next_target_max_distance")]
    public float NextTargetMaxDistance { get; set; }

    /// <summary>The maximum number of jumps.</summary>
    [JsonProperty("max_targets")]
    public int MaxTargets { get; set; }

    /// <summary>Fraction of the base damage lost with each jump, from the second on.</summary>
    [JsonProperty("damage_reduction")]
    public float DamageReduction { get; set; }

    /// <summary>Accepted, but unused.</summary>
    [JsonProperty("homing")]
    public bool Homing { get; set; }

    /// <summary>Accepted, but unused.</summary>
    [JsonProperty("max_homing_distance")]
    public float MaxHomingDistance { get; set; }

    /// <summary>Fraction of the victim's speed that is lost, 0 to 1.</summary>
    [JsonProperty("slowdown_factor")]
    public float SlowdownFactor { get; set; }

    /// <summary>Duration of the slowdown in seconds.</summary>
    [JsonProperty("slowdown_duration")]
    public float SlowdownDuration { get; set; }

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
