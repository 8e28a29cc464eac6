using System.Runtime.Serialization;
using Grimtread.Model.Maps;
using Grimtread.Model.Vehicles;
using Newtonsoft.Json;
using Vek.Core.Json;

namespace Grimtread.Model.Rules;

public partial class GameConfigModel
{
    /// <summary>The settings common to all modes.</summary>
    [Serializable]
    public abstract class GameModeModelBase
    {
        /// <summary>Localization key of the mode's name. Accepted, but unused.</summary>
        [JsonProperty("name")]
        public string? Name { get; set; }

        /// <summary>Accepted, but unused.</summary>
        [JsonProperty("description")]
        public string? Description { get; set; }

        /// <summary>The maps on which the mode can be played. Only the tests of the content read them.</summary>
        [JsonProperty("maps")]
        public List<MapConfig.Identifier>? Maps { get; set; }

        /// <summary>Seconds of the opening camera flight, before vehicles can move.</summary>
        [JsonProperty("camera_fly_time")]
        public float CameraFlyTime { get; set; } = 3;

        [JsonProperty("countdown_time")]
        public float CountdownTime { get; set; } = 15;

        /// <summary>The weight of the mode's objective in the MVP rating.</summary>
        [JsonProperty("main_target_score_gain")]
        public float MainTargetScoreGain { get; set; } = 1;

        /// <summary>The kill count assumed in the MVP rating for a player without kills.</summary>
        [JsonProperty("no_kills_mvp_param")]
        public float NoKillsMvpParam { get; set; } = 0.25f;

        [JsonProperty("no_assists_mvp_param")]
        public float NoAssistsMvpParam { get; set; } = 0.25f;

        [JsonProperty("no_deaths_mvp_param")]
        public float NoDeathsMvpParam { get; set; } = 0.5f;

        /// <summary>The number of assists that count as one kill.</summary>
        [JsonProperty("assist_divider")]
        public float AssistDivider { get; set; } = 3;

        /// <summary>A player's base MVP rating, without the mode's objective.</summary>
        [JsonProperty("additive_mvp_param")]
        public float AdditiveParam { get; set; } = 1;

        /// <summary>Whether the mode is a limited-time event rather than part of the rotation.</summary>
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

        /// <summary>The number of resources needed to win.</summary>
        [JsonProperty("resource_required")]
        public int ResourceRequired { get; set; } = 10;
    }

    /// <summary>The base destroy mode. Its times and rating settings also apply to the modes without a section of their own.</summary>
    [Serializable]
    public sealed class BaseDestroyModel : GameModeModelBase
    {
        [JsonProperty("radar_health")]
        public int RadarHealth { get; set; }

        /// <summary>A threshold of the radar's health, as a fraction from 0 to 1. Accepted, but unused.</summary>
        [JsonProperty("radar_high_health")]
        public float RadarHighHealth { get; set; } = 0.75f;

        /// <summary>Accepted, but unused.</summary>
        [JsonProperty("radar_medium_health")]
        public float RadarMediumHealth { get; set; } = 0.5f;

        /// <summary>Accepted, but unused.</summary>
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
        /// <summary>The number of kills needed to win.</summary>
        [JsonProperty("kills_required")]
        public int KillsRequired { get; set; } = 10;

        [JsonProperty("kill_coef_mvp_param")]
        public float KillCoefMvpParam { get; set; } = 1;
    }

    [Serializable]
    public class ControlSectorsModel : GameModeModelBase
    {
        /// <summary>Accepted, but unused.</summary>
        [JsonProperty("player_respawn_time")]
        public float PlayerRespawnTime { get; set; } = 15;

        /// <summary>Accepted, but unused.</summary>
        [JsonProperty("killer_window_show_time")]
        public float KillerWindowShowTime { get; set; } = 3;

        /// <summary>Accepted, but unused.</summary>
        [JsonProperty("container_health")]
        public int ContainerHealth { get; set; } = 6500;

        [JsonProperty("container_size_x")]
        public float ContainerSizeX { get; set; } = 2;

        [JsonProperty("container_size_y")]
        public float ContainerSizeY { get; set; } = 2;

        /// <summary>Accepted, but unused.</summary>
        [JsonProperty("power_up_drop_radius_from_killed_player")]
        public float PowerUpDropRadiusFromKilledPlayer { get; set; } = 2;

        [JsonProperty("size_radius")]
        public float SizeRadius { get; set; } = 2.5f;
    }

    [Serializable]
    public sealed class ControlSectorsTutorialModel : ControlSectorsModel;

    /// <summary>A trial battle against a few bots with fixed behaviour.</summary>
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

            /// <summary>Accepted, but unused.</summary>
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
