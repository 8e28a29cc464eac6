using Grimtread.Model.Equipment;
using Grimtread.Model.Vehicles;
using Newtonsoft.Json;
using Vek.Core.Configuration;
using Vek.Core.Json;

namespace Grimtread.Model.Missions;

/// <summary>A mission that a player has been given, with its progress.</summary>
[Serializable]
[JsonType("mission")]
public sealed class Mission
{
    /// <summary>The mission's id within the player's list.</summary>
    [JsonProperty("mission_id")]
    public int MissionId { get; set; }

    [JsonProperty("mission_config_id")]
    public int MissionConfigId { get; set; }

    /// <summary>The row in the mission list. A mission queued behind it has the same index.</summary>
    [JsonProperty("local_index")]
    public int LocalIndex { get; set; }

    /// <summary>Identifies the parameter set of the config that the mission was generated from.</summary>
    [JsonProperty("param_id")]
    public int ArgId { get; set; }

    [JsonProperty("mission_type")]
    public MissionType Type { get; set; }

    [JsonProperty("counter")]
    public int Counter { get; set; }

    [JsonProperty("max_counter")]
    public int MaxCounter { get; set; }

    [JsonProperty("is_completed")]
    public bool IsCompleted { get; set; }

    [JsonProperty("is_reward_acquired")]
    public bool IsRewardAcquired { get; set; }

    /// <summary>Deaths so far, for a <see cref="MissionConfig.Condition.Die"/> condition.</summary>
    [JsonProperty("death_counter")]
    public int DeathCounter { get; set; }

    [JsonProperty("difficulty")]
    public MissionConfig.ObjectiveDescription.DifficultyType Difficulty { get; set; }

    [JsonProperty("is_active")]
    public bool IsActive { get; set; }

    /// <summary>Version of the config that the mission was generated from.</summary>
    [JsonProperty("version")]
    public int Version { get; set; }

    [JsonProperty("reward_amount")]
    public int RewardAmount { get; set; }

    /// <summary>The vehicle that has to be driven, or undefined.</summary>
    [JsonProperty("hero_vehicle_id")]
    public VehicleConfig.Identifier HeroVehicleId { get; set; }

    /// <summary>The class of vehicle that has to be driven, or undefined.</summary>
    [JsonProperty("hero_vehicle_type")]
    public VehicleConfig.VehicleType HeroVehicleType { get; set; }

    [JsonProperty("objective_type")]
    public MissionConfig.ObjectiveDescription.Type ObjectiveType { get; set; }

    [JsonProperty("conditions")]
    public List<MissionConfig.Condition>? Conditions { get; set; }

    /// <summary>Whether the mission has failed; not saved.</summary>
    [JsonIgnore]
    public bool IsFailed { get; set; }
}

/// <summary>The data about a player that mission generation needs.</summary>
[Serializable]
[JsonType("generate_mission_info")]
public sealed class GenerateMissionInfo
{
    [JsonProperty("user_category")]
    public UserCategory UserCategory { get; set; }

    [JsonProperty("max_league")]
    public int MaxLeague { get; set; }

    /// <summary>The vehicles that the player has unlocked.</summary>
    [JsonProperty("hero_vehicle_ids")]
    public List<VehicleConfig.Identifier> HeroVehicleIds { get; set; } = [];

    [JsonProperty("max_level_vehicle_ids")]
    public List<VehicleConfig.Identifier> MaxLevelVehicleIds { get; set; } = [];

    [JsonProperty("reward_excluded_vehicle_ids")]
    public List<VehicleConfig.Identifier> RewardExcludedVehicleIds { get; set; } = [];

    [JsonProperty("max_level_gear_ids")]
    public List<GearConfig.Identifier> MaxLevelGearIds { get; set; } = [];

    [JsonProperty("reward_excluded_gear_ids")]
    public List<GearConfig.Identifier> RewardExcludedGearIds { get; set; } = [];

    [JsonProperty("all_gears_has_max_level")]
    public bool AllGearsHasMaxLevel { get; set; }

    [JsonProperty("all_vehicles_has_max_level")]
    public bool AllVehiclesHasMaxLevel { get; set; }

    /// <summary>The config id of the previous mission in each row.</summary>
    [JsonProperty("previous_mission_ids")]
    public Dictionary<int, int> PreviousMissionIds { get; set; } = [];
}
