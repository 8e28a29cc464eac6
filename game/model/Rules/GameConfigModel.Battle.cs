using Newtonsoft.Json;

namespace Grimtread.Model.Rules;

/// <summary>The settings that apply to every battle, whatever its mode.</summary>
public partial class GameConfigModel
{
    /// <summary>The factors by which dealt damage charges an ability, one for each of the three damage types.</summary>
    [Serializable]
    public sealed class AbilityLoadModel
    {
        /// <summary>Accepted, but unused.</summary>
        [JsonProperty("regen_period")]
        public float RegenPeriod { get; set; } = 2;

        /// <summary>Accepted, but unused.</summary>
        [JsonProperty("regen_value")]
        public float RegenValue { get; set; }

        [JsonProperty("damage_multiplayer_factor")]
        public float DamageMultiplayerFactor { get; set; }

        [JsonProperty("damage_independent_factor")]
        public float DamageIndependentFactor { get; set; } = 1;

        [JsonProperty("killing_independent_factor")]
        public float KillingIndependentFactor { get; set; } = 0.1f;

        [JsonProperty("damage_multiplayer_factor_ability")]
        public float DamageMultiplayerFactorAbility { get; set; }

        [JsonProperty("damage_independent_factor_ability")]
        public float DamageIndependentFactorAbility { get; set; } = 1;

        [JsonProperty("killing_independent_factor_ability")]
        public float KillingIndependentFactorAbility { get; set; } = 0.1f;

        [JsonProperty("damage_multiplayer_factor_collision")]
        public float DamageMultiplayerFactorCollision { get; set; }

        [JsonProperty("damage_independent_factor_collision")]
        public float DamageIndependentFactorCollision { get; set; }

        [JsonProperty("killing_independent_factor_collision")]
        public float KillingIndependentFactorCollision { get; set; } = 0.1f;
    }

    [Serializable]
    public sealed class CollisionsModel
    {
        /// <summary>Whether teammates can ram each other.</summary>
        [JsonProperty("friendly_collision_active")]
        public bool IsFriendlyCollisionActive { get; set; }

        [JsonProperty("min_speed")]
        public float MinSpeed { get; set; } = 3;

        [JsonProperty("cooldown")]
        public float Cooldown { get; set; } = 0.5f;

        [JsonProperty("front_damage_modifier")]
        public short FrontDamageModifier { get; set; } = 1;

        [JsonProperty("side_damage_modifier")]
        public short SideDamageModifier { get; set; } = 2;
    }

    [Serializable]
    public sealed class GameplayModel
    {
        /// <summary>Seconds of invulnerability after each spawn.</summary>
        [JsonProperty("immortal_time")]
        public float ImmortalTime { get; set; } = 2;

        [JsonProperty("respawn_window_show_delay")]
        public float RespawnWindowShowDelay { get; set; } = 1;

        [JsonProperty("player_pointer_show_time")]
        public float PlayerPointerShowTime { get; set; } = 3;

        /// <summary>The maximum number of seconds between two kills of a streak.</summary>
        [JsonProperty("kill_sequence_timeout")]
        public float KillSequence { get; set; } = 15;

        // The fourth letter of the next two names is Cyrillic: copy them.
        [JsonProperty("inactive_timeout_warning")]
        public float InaсtiveWarningTimeout { get; set; } = 10;

        [JsonProperty("inactive_timeout_kick")]
        public float InaсtiveKickTimeout { get; set; } = 13;

        /// <summary>Accepted, but unused. <c>RejoinCheck</c> decides how long a player can return to a battle.</summary>
        [JsonProperty("max_reconnect_timeout")]
        public float MaxReconnectTimeout { get; set; } = 180;

        [JsonProperty("regular_room_max_lifetime")]
        public float RegularRoomMaxLifetime { get; set; } = 500;

        [JsonProperty("special_room_max_lifetime")]
        public float SpecialRoomMaxLifetime { get; set; } = 3600;

        /// <summary>Seconds without a message after which a player counts as asleep.</summary>
        [JsonProperty("player_sleep_timeout")]
        public float SleepTimeout { get; set; } = 1.5f;
    }

    [Serializable]
    public sealed class ShootingModel
    {
        [JsonProperty("locktime")]
        public float Locktime { get; set; } = 0.1f;

        [JsonProperty("time_till_aim_to_front")]
        public float TimeTillAimToFront { get; set; } = 2;

        [JsonProperty("movement_factor")]
        public float MovementFactor { get; set; } = 0.05f;

        [JsonProperty("min_strafe")]
        public float MinStrafe { get; set; } = 0.2f;

        [JsonProperty("max_strafe")]
        public float MaxStrafe { get; set; } = 2;

        [JsonProperty("max_effect_delay")]
        public float MaxEffectDelay { get; set; } = 0.015f;
    }

    [Serializable]
    public sealed class MoveZoneModel
    {
        [JsonProperty("max_speed_modifier")]
        public float MaxSpeedModifier { get; set; } = 0.6f;
    }

    [Serializable]
    public sealed class HidingAreaModel
    {
        [JsonProperty("VisibilityDelay")]
        public float VisibilityDelay { get; set; } = 0.2f;

        [JsonProperty("hiding_area_transparency")]
        public float HidingAreaTransparency { get; set; } = 0.45f;

        [JsonProperty("hiding_unit_transparency")]
        public float HidingUnitTransparency { get; set; } = 0.6f;

        /// <summary>Seconds for which a hidden vehicle is revealed after it shoots or is hit.</summary>
        [JsonProperty("force_visibility_period")]
        public float ForceVisibilityPeriod { get; set; } = 2.5f;

        [JsonProperty("view_radius_turret")]
        public float TurretViewRadius { get; set; } = 2.5f;

        [JsonProperty("view_radius_radar")]
        public float RadarViewRadius { get; set; } = 2.5f;

        [JsonProperty("view_radius_trackedmine")]
        public float TrackedMineViewRadius { get; set; } = 2.5f;
    }

    [Serializable]
    public sealed class AimAssistModel
    {
        /// <summary>Accepted, but unused.</summary>
        [JsonProperty("max_search_distance")]
        public float MaxSearchDistance { get; set; } = 22;

        /// <summary>Accepted, but unused.</summary>
        [JsonProperty("max_predict_time")]
        public float MaxPredictTime { get; set; }

        /// <summary>The maximum aim correction in degrees.</summary>
        [JsonProperty("max_snap_angle")]
        public float MaxSnapAngle { get; set; }

        [JsonProperty("direction_snap_power")]
        public float DirectionSnapPower { get; set; } = 1.4f;

        [JsonProperty("max_snap_distance")]
        public float MaxSnapDistance { get; set; }

        [JsonProperty("position_snap_power")]
        public float PositionSnapPower { get; set; } = 0.35f;
    }

    /// <summary>The factors by which bots estimate the strength of other units.</summary>
    [Serializable]
    public sealed class AdvantageFactorModel
    {
        /// <summary>Accepted, but unused.</summary>
        [JsonProperty("vehicle_upgrade")]
        public float VehicleUpgradeIncrement { get; set; } = 0.1f;

        [JsonProperty("turret_base")]
        public float TurretBase { get; set; } = 0.2f;

        [JsonProperty("turret_level_factor")]
        public float TurretLevelFactor { get; set; } = 0.05f;

        /// <summary>Accepted, but unused.</summary>
        [JsonProperty("turret_upgrade")]
        public float TurretUpgradeIncrement { get; set; } = 0.05f;

        [JsonProperty("tracked_mine_base")]
        public float TrackedMineBase { get; set; } = 0.2f;

        [JsonProperty("tracked_mine_level_factor")]
        public float TrackedMineFactor { get; set; } = 0.05f;

        /// <summary>Accepted, but unused.</summary>
        [JsonProperty("tracked_mine_upgrade")]
        public float TrackedMineUpgradeIncrement { get; set; } = 0.05f;
    }

    /// <summary>Speed compensation at low frame rates, so that vehicles drive as far on a slow machine as on a fast one.</summary>
    [Serializable]
    public sealed class GameSpeedModel
    {
        /// <summary>
        /// Speed factors by frame rate. The defaults make up for physics steps that are dropped below 30 frames a second. The engine
        /// drops none down to 10, so the shipped configuration has an empty list: otherwise slow machines would drive faster.
        /// </summary>
        [JsonProperty("game_speed_margins")]
        public List<GameSpeedMargin> GameSpeedMargins { get; set; } =
        [
            Margin(0, 10, 3.34f, 3.34f),
            Margin(10, 20, 1.67f, 3.34f),
            Margin(20, 30, 1.11f, 1.67f),
            Margin(30, 40, 1.02f, 1.11f),
            Margin(40, 50, 1.01f, 1.02f),
            Margin(50, 60, 1, 1.01f),
        ];

        [JsonProperty("game_speed_change_speed")]
        public float GameSpeedChangeSpeed { get; set; } = 1;

        [JsonProperty("delta_fps")]
        public float DeltaFps { get; set; } = 1;

        [JsonProperty("joystick_speed")]
        public float JoystickSpeed { get; set; } = 1;

        private static GameSpeedMargin Margin(float minFps, float maxFps, float maxFpsSpeed, float minFpsSpeed) =>
            new() { MinFps = minFps, MaxFps = maxFps, MaxFpsSpeed = maxFpsSpeed, MinFpsSpeed = minFpsSpeed };

        [Serializable]
        public sealed class GameSpeedMargin
        {
            [JsonProperty("min_fps")]
            public float MinFps { get; set; }

            [JsonProperty("max_fps")]
            public float MaxFps { get; set; }

            /// <summary>The speed factor at this range's highest frame rate.</summary>
            [JsonProperty("max_fps_speed")]
            public float MaxFpsSpeed { get; set; }

            [JsonProperty("min_fps_speed")]
            public float MinFpsSpeed { get; set; }
        }
    }

    /// <summary>Tolerances and extrapolation for the differences between client and server.</summary>
    [Serializable]
    public sealed class SynchronizationModel
    {
        [JsonProperty("client_max_lag_extrapolation")]
        public float ClientMaxLagExtrapolation { get; set; } = 0.2f;

        [JsonProperty("client_character_teleport_timeout")]
        public float ClientCharacterTeleportTimeout { get; set; } = 1.5f;

        [JsonProperty("client_slowdown_range")]
        public float ClientSlowdownRange { get; set; } = 3;

        [JsonProperty("client_extrapolation")]
        public float ClientExtrapolationForce { get; set; } = 1.5f;

        [JsonProperty("server_shoot_extrapolation_time")]
        public float ServerShootExtrapolationTime { get; set; } = 0.15f;

        [JsonProperty("server_move_extrapolation")]
        public float ServerMoveExtrapolation { get; set; } = 0.33f;

        [JsonProperty("server_max_move_prediction_duration")]
        public float ServerMaxMovePredictionDuration { get; set; } = 0.1f;

        /// <summary>The lower ping threshold for trusting a client's movement, in milliseconds like all pings.</summary>
        [JsonProperty("trust_ping_min")]
        public int TrustMinPing { get; set; } = 120;

        [JsonProperty("trust_ping_max")]
        public int TrustMaxPing { get; set; } = 160;

        [JsonProperty("master_ping_max")]
        public int MasterMaxPing { get; set; } = 150;
    }
}
