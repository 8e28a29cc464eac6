using System.Runtime.Serialization;
using Newtonsoft.Json;
using Vek.Core.Configuration;
using Vek.Core.Json;

namespace Grimtread.Model.Popups;

/// <summary>When a player is asked to rate the game, and with which windows.</summary>
[Serializable]
public sealed class RateGameScheduleConfig
{
    [Flags]
    [JsonConverter(typeof(EnumNameConverter))]
    public enum ConditionType
    {
        [EnumMember(Value = "none")]
        None = 1,

        [EnumMember(Value = "mvp")]
        Mvp = 2,

        [EnumMember(Value = "new_league")]
        NewLeague = 4,

        [EnumMember(Value = "vehicle_upgrade")]
        VehicleUpgrade = 8,

        [EnumMember(Value = "win")]
        Win = 16,
    }

    [DictionaryKey]
    public int RateGameScheduleConditionId { get; set; }

    [JsonProperty("condition_type")]
    public ConditionType Condition { get; set; }

    [JsonProperty("condition_param")]
    public int ConditionParam { get; set; }

    [JsonProperty("min_battle_count")]
    public int MinBattleCount { get; set; }

    [JsonProperty("start_window_config_id")]
    public int StartWindowConfigId { get; set; }

    [JsonProperty("positive_window_config_id")]
    public int PositiveWindowConfigId { get; set; }

    [JsonProperty("negative_window_config_id")]
    public int NegativeWindowConfigId { get; set; }

    [JsonProperty("priority")]
    public int Priority { get; set; }

    [JsonProperty("min_rating")]
    public int MinRating { get; set; }

    [JsonProperty("default_stars")]
    public int DefaultStars { get; set; }
}

/// <summary>One window of the rating dialog.</summary>
[Serializable]
public sealed class RateGameWindowConfig
{
    [DictionaryKey]
    public int RateUsWindowId { get; set; }

    [JsonProperty("is_close_button_active")]
    public bool IsCloseButtonActive { get; set; }

    [JsonProperty("is_continue_button_active")]
    public bool IsContinueButtonActive { get; set; }

    [JsonProperty("is_later_button_active")]
    public bool IsLaterButtonActive { get; set; }

    [JsonProperty("is_never_show_button_active")]
    public bool IsNeverShowButtonActive { get; set; }

    [JsonProperty("is_rate_us_button_active")]
    public bool IsRateUsButtonActive { get; set; }

    [JsonProperty("is_support_button_active")]
    public bool IsSupportButtonActive { get; set; }

    [JsonProperty("content_id")]
    public string? IconId { get; set; }

    [JsonProperty("main_text")]
    public string? MainText { get; set; }

    [JsonProperty("secondary_text")]
    public string? SecondaryText { get; set; }
}

/// <summary>The buttons of the rating windows.</summary>
[JsonConverter(typeof(EnumNameConverter))]
public enum RateGameWindowButtonType
{
    [EnumMember(Value = "close")]
    Close = 1,

    [EnumMember(Value = "continue")]
    Continue = 2,

    [EnumMember(Value = "newer_show_again")]
    NewerShowAgain = 3,

    [EnumMember(Value = "rate_us")]
    RateUs = 4,

    [EnumMember(Value = "support")]
    Support = 5,

    [EnumMember(Value = "later")]
    Later = 6,
}
