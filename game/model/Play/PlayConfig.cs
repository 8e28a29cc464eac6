using Grimtread.Model.Abilities;
using Grimtread.Model.Maps;
using Grimtread.Model.Trophies;
using Grimtread.Model.Vehicles;
using Newtonsoft.Json;

namespace Grimtread.Model.Play;

/// <summary>The rules of play that belong to no single vehicle, map or bot. Times are seconds.</summary>
[Serializable]
public sealed partial class PlayConfig
{
    /// <summary>Seconds out of combat before a damaged vehicle starts to heal.</summary>
    [JsonProperty("regen_await")]
    public float RegenerationAwait { get; set; } = 4;

    [JsonProperty("regen_period")]
    public float RegenerationPeriod { get; set; } = 1;

    /// <summary>Fraction of the maximum health that is healed per period.</summary>
    [JsonProperty("regen_percentage")]
    public float RegenerationPercentage { get; set; } = 0.15f;

    /// <summary>Accepted, but unused.</summary>
    [JsonProperty("regen_hiding_bonus")]
    public float RegenerationHidingBonus { get; set; }

    /// <summary>Accepted, but unused.</summary>
    [JsonProperty("single_play_only")]
    public bool IsSinglePlayOnly { get; set; } = true;

    /// <summary>Seconds after which the lobby offers the next battle in the rotation. Accepted, but unused.</summary>
    [JsonProperty("map_rotation_time")]
    public int MapRotationTime { get; set; }

    [JsonProperty("collectable_pickup_time")]
    public float CollecatablePickupTime { get; set; } = 0.6f;

    [JsonProperty("collectable_size")]
    public float CollecatableSize { get; set; } = 1.5f;

    /// <summary>Minutes for which the client offers one map of a mode.</summary>
    [JsonProperty("rotation_map_change_time")]
    public float RotationMapChangeTime { get; set; } = 5;

    [JsonProperty("available_rotations")]
    public List<BattleRotation> AvailableRotations { get; set; } = [];

    [JsonProperty("game_modes_requirements")]
    public List<GameModeRequirements> GameModesRequirements { get; set; } = [];

    /// <summary>Accepted, but unused.</summary>
    [JsonProperty("total_vehicles_count")]
    public int TotalVehiclesCount { get; set; } = 42;

    [JsonProperty("audio_global_volume_effects")]
    public float AudioGlobalVolumeEffects { get; set; } = 0.8f;

    [JsonProperty("audio_global_volume_ambient")]
    public float AudioGlobalVolumeAmbient { get; set; } = 0.8f;

    [JsonProperty("debug")]
    public bool Debug { get; set; }

    /// <summary>Whether disconnected players are kept from rejoining their battle.</summary>
    [JsonProperty("skip_reconnect")]
    public bool SkipReconnect { get; set; }

    /// <summary>A new player's starting gold.</summary>
    [JsonProperty("default_gold")]
    public int DefaultGold { get; set; } = 400;

    [JsonProperty("default_vehicle")]
    public VehicleConfig.Identifier DefaultVehicle { get; set; }

    [JsonProperty("free_vehicles")]
    public List<VehicleConfig.Identifier> FreeVehicles { get; set; } = [];

    [JsonProperty("available_vehicles")]
    public List<VehicleConfig.Identifier> AvailableVehicles { get; set; } = [];

    [JsonProperty("default_skin_price")]
    public int DefaultSkinPrice { get; set; }

    [JsonProperty("available_abilities")]
    public List<AbilityConfig.Identifier> AvailableAbilities { get; set; } =
    [
        AbilityConfig.Identifier.Mines,
        AbilityConfig.Identifier.Dash,
        AbilityConfig.Identifier.RocketStrike,
        AbilityConfig.Identifier.Leap,
        AbilityConfig.Identifier.FireWall,
        AbilityConfig.Identifier.Shotgun,
        AbilityConfig.Identifier.AirStrike,
    ];

    [JsonProperty("mode")]
    public GameModeConfig Mode { get; set; } = new();

    [JsonProperty("bots")]
    public BotsConfig Bots { get; set; } = new();

    /// <summary>Accepted, but unused.</summary>
    [JsonProperty("experience")]
    public ExperienceConfig Experience { get; set; } = new();

    /// <summary>The levels of the trophy road, in order.</summary>
    [JsonProperty("trophy_road_list")]
    public List<TrophyRoadConfig> TrophyRoad { get; set; } = [];

    [JsonProperty("bot_vehicle_restrictions")]
    public List<BotVehicleRestrictionConfig> BotVehicleRestrictions { get; set; } = [];

    /// <summary>A battle that players can choose.</summary>
    [Serializable]
    public sealed class BattleRotation
    {
        [JsonProperty("mode")]
        public GameMode Mode { get; set; }

        [JsonProperty("map")]
        public MapConfig.Identifier Map { get; set; }
    }

    [Serializable]
    public sealed class GameModeRequirements
    {
        [JsonProperty("mode")]
        public GameMode Mode { get; set; }

        /// <summary>Whether the mode is locked until the trophy road unlocks it.</summary>
        [JsonProperty("is_trophy_road")]
        public bool IsTrophyRoad { get; set; }
    }
}
