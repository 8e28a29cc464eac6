using Grimtread.Model.Rewards;
using Newtonsoft.Json;
using Vek.Core.Collections;
using Vek.Core.Configuration;
using Vek.Core.Json;

namespace Grimtread.Model.Missions;

/// <summary>What missions can pay, in groups.</summary>
[Serializable]
[JsonType("mission_reward_group_config")]
public sealed class MissionRewardGroupConfig
{
    [DictionaryKey]
    public string? ConfigId { get; set; }

    [JsonProperty("default_reward")]
    public List<Item> DefaultReward { get; set; } = [];

    [JsonProperty("rewards")]
    public List<List<Item>> Rewards { get; set; } = [];

    [Serializable]
    public sealed class Item
    {
        [JsonProperty("reward")]
        public GameRewardItem.Base? Reward { get; set; }

        [JsonProperty("range")]
        public Range<int> ValueRange { get; set; }
    }
}

/// <summary>The rewards that a league sells for the tokens of finished missions, one after the other.</summary>
[Serializable]
[JsonType("mission_road_config")]
public sealed class MissionRoadConfig
{
    [DictionaryKey]
    public int MissionRoadId { get; set; }

    [JsonProperty("league")]
    public int League { get; set; }

    [JsonProperty("rewards")]
    public List<MissionRoadReward> Rewards { get; set; } = [];

    [Serializable]
    public sealed class MissionRoadReward
    {
        [JsonProperty("reward_item")]
        public GameRewardItem.Base? RewardItem { get; set; }

        [JsonProperty("premium_token_cost")]
        public int PremiumTokenCost { get; set; }
    }
}
