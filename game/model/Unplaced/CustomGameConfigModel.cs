/*
 * Groups game tuning into three sections, each a nested class with its own defaults. The sections
 * are created together with the model, so code can read a setting without first building its
 * section. Numbers without an initializer start at 0, lists start empty, and the price tables and
 * the reserve item start at null.
 */
using Grimtread.Model.Equipment;
using Grimtread.Model.Rewards;
using Grimtread.Model.Vehicles;
using Newtonsoft.Json;
using Vek.Core.Collections;

namespace Grimtread.Model.Unplaced;

/// <summary>Tuning of missions, tokens and daily deals. No file holds it, so the defaults apply.</summary>
[Serializable]
public sealed class CustomGameConfigModel
{
    /// <summary>
    /// Starts as a new section, so it is null only if something sets it to null, such as an
    /// explicit null in JSON.
    /// </summary>
    [JsonProperty("mission")]
    public MissionModel Mission { get; set; } = new();

    [JsonProperty("token_reward")]
    public TokenRewardModel TokenReward { get; set; } = new();

    [JsonProperty("daily_deals")]
    public DailyDealsModel DailyDeals { get; set; } = new();

    /// <summary>
    /// Apart from its lists, which start empty, this section has no initializers: its numbers are 0
    /// and its debug mode is off until they are set.
    /// </summary>
    [Serializable]
    public sealed class MissionModel
    {
        /// <summary>The period between two missions, in milliseconds.</summary>
        [JsonProperty("give_out_period")]
        public long GiveOutPeriod { get; set; }

        [JsonProperty("max_amount")]
        public int MaxCount { get; set; }

        [JsonProperty("min_league_count")]
        public int MinLeagueCount { get; set; }

        /// <summary>The first missions of every player, in their order.</summary>
        [JsonProperty("predefined_daily_missions")]
        public List<PredefinedMissionIdPair> PredefinedDailyIdPairs { get; set; } = [];

        [JsonProperty("predefined_weekly_missions")]
        public List<PredefinedMissionIdPair> PredefinedWeeklyIdPairs { get; set; } = [];

        /// <summary>
        /// Unlike the give-out period this is an int, which in milliseconds would hold less than 25
        /// days.
        /// </summary>
        [JsonProperty("weekly_mission_duration")]
        public int WeeklyMissionDuration { get; set; }

        [JsonProperty("predefined_mission_roads")]
        public List<int> PredefinedMissionRoadIds { get; set; } = [];

        [JsonProperty("debug_mode")]
        public bool DebugMode { get; set; }

        /// <summary>
        /// The JSON name ties this cost to daily missions, which the property's name leaves out.
        /// </summary>
        [JsonProperty("daily_mission_replace_cost")]
        public int MissionReplaceCost { get; set; }

        /// <summary>
        /// Pairs a mission's config with one integer argument. Both start at 0.
        /// </summary>
        [Serializable]
        public sealed class PredefinedMissionIdPair
        {
            [JsonProperty("mission_config_id")]
            public int MissionConfigId { get; set; }

            [JsonProperty("arg_id")]
            public int ArgId { get; set; }
        }
    }

    /// <summary>
    /// Combines flat amounts with multipliers. By default a victory has 20 and a defeat 10, with
    /// another 20 for the best player.
    /// </summary>
    [Serializable]
    public sealed class TokenRewardModel
    {
        [JsonProperty("take_victory_amount")]
        public int TakeVictoryAmount { get; set; } = 20;

        [JsonProperty("take_defeat_amount")]
        public int TakeDefeatAmount { get; set; } = 10;

        [JsonProperty("take_best_player_amount")]
        public int TakeBestPlayerAmount { get; set; } = 20;

        /// <summary>
        /// The factors from here on default to 1, which leaves a multiplied amount unchanged; 0
        /// would cancel it. Their JSON names say multiplier where the properties say modifier, so
        /// renaming a property must not touch its JSON name.
        /// </summary>
        [JsonProperty("kill_multiplier")]
        public float KillsModifier { get; set; } = 1;

        [JsonProperty("assist_multiplier")]
        public float AssistModifier { get; set; } = 1;

        [JsonProperty("killstreak_multiplier")]
        public float KillStreakModifier { get; set; } = 1;

        [JsonProperty("victory_multiplier")]
        public float VictoryModifier { get; set; } = 1;

        [JsonProperty("defeat_multiplier")]
        public float DefeatModifier { get; set; } = 1;
    }

    [Serializable]
    public sealed class DailyDealsModel
    {
        [JsonProperty("min_trophy_level")]
        public int MinTrophyLevel { get; set; }

        /// <summary>
        /// Keep this no greater than the maximum count; the defaults span 1 to 6. The setters
        /// accept whatever they are given.
        /// </summary>
        [JsonProperty("min_count")]
        public int MinCount { get; set; } = 1;

        [JsonProperty("max_count")]
        public int MaxCount { get; set; } = 6;

        [JsonProperty("debug_mode")]
        public bool DebugMode { get; set; }

        /// <summary>
        /// The two currency ratios are stored independently: changing one doesn't update the other,
        /// and both start at 0.
        /// </summary>
        [JsonProperty("hard_to_soft_currency_ratio")]
        public float HardToSoftCurrencyRatio { get; set; }

        [JsonProperty("soft_to_hard_currency_ratio")]
        public float SoftToHardCurrencyRatio { get; set; }

        /// <summary>
        /// Null until it is set, and a rarity may have no entry, so a reader has to handle both
        /// cases.
        /// </summary>
        [JsonProperty("gear_part_ratio_price_by_rarity")]
        public Dictionary<GearConfig.RarityType, float>? GearPartRatioPriceByRarity { get; set; }

        [JsonProperty("vehicle_part_ratio_price_by_rarity")]
        public Dictionary<VehicleConfig.RarityType, float>? VehiclePartRatioPriceByRarity { get; set; }

        /// <summary>The fallback item when a deal has nothing else to offer.</summary>
        [JsonProperty("reserve_reward_item")]
        public ReserveItem? ReserveRewardItem { get; set; }

        /// <summary>
        /// Names a kind of item and a range for its amount, not a fixed amount.
        /// </summary>
        [Serializable]
        public sealed class ReserveItem
        {
            [JsonProperty("item_type")]
            public BoxItemType ItemType { get; set; }

            [JsonProperty("amount_range")]
            public Range<int> AmountRange { get; set; }
        }
    }
}
