using System.Runtime.Serialization;
using Grimtread.Model.Maps;
using Grimtread.Model.Vehicles;
using Newtonsoft.Json;
using Vek.Core.Json;

namespace Grimtread.Model.Rules;

public partial class GameConfigModel
{
    /// <summary>What every mode tells of itself.</summary>
    [Serializable]
    public abstract class GameModeModelBase
    {
        /// <summary>The key of the text that names the mode.</summary>
        [JsonProperty("name")]
        public string? Name { get; set; }

        [JsonProperty("description")]
        public string? Description { get; set; }

        [JsonProperty("maps")]
        public List<MapConfig.Identifier>? Maps { get; set; }

        /// <summary>The camera's flight over the map, before anybody can drive.</summary>
        [JsonProperty("camera_fly_time")]
        public float CameraFlyTime { get; set; } = 3;

        [JsonProperty("countdown_time")]
        public float CountdownTime { get; set; } = 15;

        /// <summary>What the mode's own target counts when the best player is found.</summary>
        [JsonProperty("main_target_score_gain")]
        public float MainTargetScoreGain { get; set; } = 1;

        /// <summary>Stands for the kills of a player without any, in the rating that finds the best player.</summary>
        [JsonProperty("no_kills_mvp_param")]
        public float NoKillsMvpParam { get; set; } = 0.25f;

        [JsonProperty("no_assists_mvp_param")]
        public float NoAssistsMvpParam { get; set; } = 0.25f;

        [JsonProperty("no_deaths_mvp_param")]
        public float NoDeathsMvpParam { get; set; } = 0.5f;

        /// <summary>So many assists count as one kill.</summary>
        [JsonProperty("assist_divider")]
        public float AssistDivider { get; set; } = 3;

        /// <summary>What a player's rating is worth without the mode's target.</summary>
        [JsonProperty("additive_mvp_param")]
        public float AdditiveParam { get; set; } = 1;

        /// <summary>An event that begins and ends, not a part of the rotation.</summary>
        [JsonProperty("is_special_mode")]
        public bool IsSpecialMode { get; set; }
    }

    [Serializable]
    public sealed class ResourceHuntingModel : GameModeModelBase
    {
        [JsonProperty("resource_total_max")]
        public int ResourceTotalMax { get; set; } = 25;

        [JsonProperty("resource_spawn_first_delay")]
        public float ResourceSpawnFirstDelay { get; set; } = 1.5f;

        [JsonProperty("resource_spawn_period")]
        public float ResourceSpawnPeriod { get; set; } = 10;

        [JsonProperty("resource_animation_start_before_spawn")]
        public float ResourceAnimationStartBeforeSpawn { get; set; } = 2;

        [JsonProperty("resource_drop_radius_from_killed_player")]
        public float ResourceDropRadiusFromKilledPlayer { get; set; } = 3;

        [JsonProperty("player_respawn_time")]
        public float PlayerRespawnTime { get; set; } = 5;

        /// <summary>Resources that win.</summary>
        [JsonProperty("resource_required")]
        public int ResourceRequired { get; set; } = 10;
    }

    /// <summary>Its times and its rating also serve the modes without a section of their own.</summary>
    [Serializable]
    public sealed class BaseDestroyModel : GameModeModelBase
    {
        [JsonProperty("radar_health")]
        public int RadarHealth { get; set; }

        /// <summary>Parts of the radar's health, from 0 to 1.</summary>
        [JsonProperty("radar_high_health")]
        public float RadarHighHealth { get; set; } = 0.75f;

        [JsonProperty("radar_medium_health")]
        public float RadarMediumHealth { get; set; } = 0.5f;

        [JsonProperty("radar_low_health")]
        public float RadarLowHealth { get; set; } = 0.25f;

        [JsonProperty("player_respawn_time")]
        public float PlayerRespawnTime { get; set; } = 5;

        [JsonProperty("radar_size_x")]
        public float RadarSizeX { get; set; }

        [JsonProperty("radar_size_y")]
        public float RadarSizeY { get; set; }
    }

    [Serializable]
    public sealed class ControlPointsModel : GameModeModelBase
    {
        public ControlPointsModel()
        {
            Name = "[base_gamemode_control_points]";
            Description = "[base_gamemode_control_points_description]";
            Maps = [];
        }

        [JsonProperty("player_respawn_time")]
        public float PlayerRespawnTime { get; set; } = 5;
    }

    [Serializable]
    public sealed class TeamDeathmatchModel : GameModeModelBase
    {
        /// <summary>Kills that win.</summary>
        [JsonProperty("kills_required")]
        public int KillsRequired { get; set; } = 10;

        [JsonProperty("kill_coef_mvp_param")]
        public float KillCoefMvpParam { get; set; } = 1;
    }

    [Serializable]
    public class ControlSectorsModel : GameModeModelBase
    {
        [JsonProperty("player_respawn_time")]
        public float PlayerRespawnTime { get; set; } = 15;

        [JsonProperty("killer_window_show_time")]
        public float KillerWindowShowTime { get; set; } = 3;

        [JsonProperty("container_health")]
        public int ContainerHealth { get; set; } = 6500;

        [JsonProperty("container_size_x")]
        public float ContainerSizeX { get; set; } = 2;

        [JsonProperty("container_size_y")]
        public float ContainerSizeY { get; set; } = 2;

        [JsonProperty("power_up_drop_radius_from_killed_player")]
        public float PowerUpDropRadiusFromKilledPlayer { get; set; } = 2;

        [JsonProperty("size_radius")]
        public float SizeRadius { get; set; } = 2.5f;
    }

    [Serializable]
    public sealed class ControlSectorsTutorialModel : ControlSectorsModel;

    /// <summary>A battle against a few bots with given manners.</summary>
    [Serializable]
    public sealed class TrialModel : GameModeModelBase
    {
        [JsonProperty("player_respawn_time")]
        public float PlayerRespawnTime { get; set; }

        [JsonProperty("bot_respawn_time")]
        public float BotRespawnTime { get; set; }

        [JsonProperty("bot_fire_rate")]
        public float BotFireRate { get; set; }

        [JsonProperty("bots")]
        public List<Bot>? Bots { get; set; }

        [Serializable]
        public sealed class Bot
        {
            [JsonConverter(typeof(EnumNameConverter))]
            public enum BehaviourMode
            {
                [EnumMember(Value = "dummy")]
                Dummy = 0,

                [EnumMember(Value = "move")]
                Move = 1,

                [EnumMember(Value = "attack")]
                Attack = 2,

                [EnumMember(Value = "patrol")]
                Patrol = 3,
            }

            [JsonProperty("id")]
            public int Identifier { get; set; }

            [JsonProperty("vehicle")]
            public VehicleConfig.Identifier VehicleIdentifier { get; set; }

            [JsonProperty("spawn_point")]
            public MapConfig.SpawnPoint? SpawnPoint { get; set; }

            [JsonProperty("patrol_points")]
            public List<MapConfig.SpawnPoint> PatrolPoints { get; set; } = [];

            [JsonProperty("mode")]
            public BehaviourMode Mode { get; set; }
        }
    }
}
