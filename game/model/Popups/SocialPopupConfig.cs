using System.Runtime.Serialization;
using Grimtread.Model.Rewards;
using Newtonsoft.Json;
using Vek.Core.Configuration;
using Vek.Core.Json;

namespace Grimtread.Model.Popups;

/// <summary>A popup that asks the player to do something for the game's community, and its reward.</summary>
[Serializable]
public sealed class SocialPopupConfig
{
    [JsonConverter(typeof(EnumNameConverter))]
    public enum SocialPopupWindowType
    {
        [EnumMember(Value = "undefined")]
        Undefined = 0,

        [EnumMember(Value = "connect_facebook")]
        ConnectFacebook = 1,

        [EnumMember(Value = "join_group")]
        JoinGroup = 2,

        [EnumMember(Value = "quiz")]
        Quiz = 3,
    }

    /// <summary>The popup's triggers. The values are bit flags: a schedule may combine several.</summary>
    [JsonConverter(typeof(EnumNameConverter))]
    public enum ConditionType
    {
        [EnumMember(Value = "none")]
        None = 0,

        [EnumMember(Value = "win")]
        Win = 1,

        [EnumMember(Value = "battle")]
        Battle = 2,

        [EnumMember(Value = "day")]
        Day = 4,
    }

    [DictionaryKey]
    public SocialPopupWindowType WindowTypeId { get; set; }

    [JsonProperty("is_available")]
    public bool IsAvailable { get; set; }

    [JsonProperty("link")]
    public string? Link { get; set; }

    [JsonProperty("banner_id")]
    public string? BannerImage { get; set; }

    [JsonProperty("icon_id")]
    public string? Icon { get; set; }

    [JsonProperty("main_text")]
    public string? Description { get; set; }

    [JsonProperty("title_text")]
    public string? Title { get; set; }

    [JsonProperty("button_text")]
    public string? ButtonLabel { get; set; }

    [JsonProperty("popup_schedules")]
    public List<SocialPopupSchedule> PopupSchedules { get; set; } = [];

    [JsonProperty("reward")]
    public GameRewardItem.Base? Reward { get; set; }

    /// <summary>The conditions under which the popup is shown.</summary>
    [Serializable]
    public sealed class SocialPopupSchedule
    {
        [JsonProperty("schedule_id")]
        public int ScheduleId { get; set; }

        [JsonProperty("conditions")]
        public List<SocialPopupScheduleCondition> Conditions { get; set; } = [];

        /// <summary>Whether the schedule's conditions are exactly this set of flags.</summary>
        public bool IsCurCondition(ConditionType targetCondition) =>
            Conditions.Aggregate(ConditionType.None, (all, condition) => all | condition.Condition) == targetCondition;

        /// <summary>Returns a condition's parameter, or 0 if the schedule doesn't have that condition.</summary>
        public int GetConditionValue(ConditionType targetCondition) =>
            Conditions.Find(condition => condition.Condition == targetCondition)?.ConditionParam ?? 0;
    }

    [Serializable]
    public sealed class SocialPopupScheduleCondition
    {
        [JsonProperty("condition_type")]
        public ConditionType Condition { get; set; }

        [JsonProperty("condition_param")]
        public int ConditionParam { get; set; }
    }
}
