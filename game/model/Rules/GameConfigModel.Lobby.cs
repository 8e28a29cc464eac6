using Newtonsoft.Json;
using Vek.Core.Collections;

namespace Grimtread.Model.Rules;

/// <summary>The settings for the lobby, social features and operators.</summary>
public partial class GameConfigModel
{
    [Serializable]
    public sealed class PerformanceMeterModel
    {
        [JsonProperty("enabled")]
        public bool Enabled { get; set; }

        [JsonProperty("frame_size")]
        public int FrameSize { get; set; } = 5000;
    }

    [Serializable]
    public sealed class PartyModel
    {
        [JsonProperty("max_members")]
        public int MaxMembers { get; set; } = 3;
    }

    [Serializable]
    public sealed class CommonModel
    {
        [JsonProperty("proposed_friends_enabled")]
        public bool ProposedFriendsEnabled { get; set; } = true;

        /// <summary>Accepted, but unused.</summary>
        [JsonProperty("show_support_on_loading_error")]
        public bool ShowSupportOnLoadingError { get; set; } = true;

        /// <summary>Accepted, but unused.</summary>
        [JsonProperty("profile_activity_log_size")]
        public int ProfileActivityLogSize { get; set; } = 100;

        /// <summary>Accepted, but unused.</summary>
        [JsonProperty("is_google_play_enabled")]
        public bool IsGooglePlayEnabled { get; set; } = true;

        [JsonProperty("is_network_pool_enabled_client")]
        public bool IsNetworkPoolEnabledOnClient { get; set; } = true;
    }

    [Serializable]
    public sealed class DebugModel
    {
        [JsonProperty("server_log_level")]
        public int ServerLogLevel { get; set; }

        /// <summary>Accepted, but unused.</summary>
        [JsonProperty("client_log_level")]
        public int ClientLogLevel { get; set; }

        /// <summary>Whether players get everything unlocked at login.</summary>
        [JsonProperty("vehicle_max_progress")]
        public bool VehicleMaxProgress { get; set; }

        /// <summary>Whether a player's progress is reset at each login.</summary>
        [JsonProperty("reset_progress")]
        public bool ResetProgress { get; set; }

        /// <summary>Whether each battle is recorded, and written to the "logs" folder when its room closes.</summary>
        [JsonProperty("battle_record")]
        public bool BattleRecord { get; set; }
    }

    [Serializable]
    public sealed class ChatModel
    {
        [JsonProperty("messages_count")]
        public int MessagesCount { get; set; } = 50;
    }

    [Serializable]
    public sealed class SocialModel
    {
        [JsonProperty("friends_limit")]
        public int FriendsLimit { get; set; }

        [JsonProperty("out_invites_limit")]
        public int OutInvitesLimit { get; set; }

        [JsonProperty("in_invites_limit")]
        public int InInvitesLimit { get; set; }

        [JsonProperty("suggest_friends_limit")]
        public int SuggestFriendsLimit { get; set; }

        /// <summary>Milliseconds for which an invitation can be accepted.</summary>
        [JsonProperty("invitation_timestamp_limit")]
        public long InvitationTimestampLimit { get; set; }

        [JsonProperty("bots_in_friends_timestamp")]
        public Range<int>? BotsInFriendsTimestamp { get; set; }
    }

    [Serializable]
    public sealed class ChampionshipModel
    {
        /// <summary>Accepted, but unused.</summary>
        [JsonProperty("required_trophies")]
        public int RequiredTrophies { get; set; } = 100;

        [JsonProperty("max_score_gain_per_hour")]
        public int MaxScoreGainPerHour { get; set; } = 300;

        [JsonProperty("min_score_step")]
        public int MinScoreStep { get; set; } = 10;

        [JsonProperty("total_duration")]
        public long TotalDuration { get; set; } = 129_600_000;

        [JsonProperty("final_score_deviation")]
        public float FinalScoreDeviation { get; set; } = 0.2f;

        /// <summary>Accepted, but unused.</summary>
        [JsonProperty("win_stage_modifiers")]
        public float[] WinStageModifiers { get; set; } = [0.7f, 0.8f, 0.9f, 1.0f, 1.1f, 1.2f, 1.3f];

        /// <summary>Accepted, but unused.</summary>
        [JsonProperty("win_stage_amplitude")]
        public int WinStageAmplitude { get; set; } = 3;

        [JsonProperty("underdog_modifiers")]
        public RangeValueList<float, float> UnderdogModifiers { get; set; } = new();

        [JsonProperty("start_period")]
        public long StartPeriod { get; set; } = 43_200_000;
    }
}
