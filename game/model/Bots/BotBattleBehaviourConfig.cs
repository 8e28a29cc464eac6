using Newtonsoft.Json;
using Vek.Core.Collections;

namespace Grimtread.Model.Bots;

/// <summary>The perception, aim, shooting and decision settings of one bot difficulty. Times are seconds and angles degrees.</summary>
[Serializable]
public sealed partial class BotBattleBehaviourConfig
{
    public enum BehaviourType
    {
        Undefined = 0,
        Dummy = 1,
        RegularVehicle = 2,
        TrackedMine = 3,
        Turret = 4,
    }

    /// <summary>The kind of bot. Set by the code that creates it, not by the file.</summary>
    [JsonIgnore]
    public BehaviourType Behaviour { get; set; }

    [JsonProperty("check_target_period")]
    public float CheckTargetPeriod { get; set; } = 0.3f;

    [JsonProperty("view_range")]
    public float ViewRange { get; set; } = 25;

    [JsonProperty("near_range")]
    public float NearRange { get; set; } = 10;

    /// <summary>Seconds before the first shot at a target.</summary>
    [JsonProperty("first_shoot_delay")]
    public float FirstShootDelay { get; set; } = 0.7f;

    [JsonProperty("common_shoot_delay")]
    public float CommonShootDelay { get; set; } = 0.3f;

    /// <summary>Random aim error in degrees.</summary>
    [JsonProperty("shoot_deviation_angle")]
    public float ShootDeviationAngle { get; set; } = 10;

    /// <summary>Constant aim error in degrees.</summary>
    [JsonProperty("shoot_offset_angle")]
    public float ShootOffsetAngle { get; set; }

    /// <summary>Range of the delay before using the ability, in milliseconds.</summary>
    [JsonProperty("delay_before_ability")]
    public Range<int> DelayBeforeAbility { get; set; } = new(13_000, 15_000);

    /// <summary>The health fraction below which a bot uses its ability to escape.</summary>
    [JsonProperty("escape_attack_hp_ratio")]
    public float EscapeAttackHealthRatio { get; set; } = 0.5f;

    /// <summary>Maximum number of times in a round that gentle attacks may finish off the weakened local player; 0 for never.</summary>
    [JsonProperty("max_hero_kill_count")]
    public int MaxHeroKillCount { get; set; }

    [JsonProperty("utility")]
    public UtilityModel Utility { get; set; } = new();
}
