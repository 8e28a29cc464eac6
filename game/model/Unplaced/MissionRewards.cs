/*
 * Describes what missions can pay out: groups of items with value ranges, and a road of rewards
 * with token prices per league. These are plain data classes whose lists start empty, so an entry
 * without rewards can be looped over safely, while single reward items may be null.
 */
using Grimtread.Model.Rewards;
using Newtonsoft.Json;
using Vek.Core.Collections;
using Vek.Core.Configuration;
using Vek.Core.Json;

namespace Grimtread.Model.Unplaced;

/// <summary>A group of possible mission rewards.</summary>
[Serializable]
[JsonType("mission_reward_group_config")]
public sealed class MissionRewardGroupConfig
{
    /// <summary>
    /// Has a dictionary key attribute where the other properties have a JSON name.
    /// </summary>
    [DictionaryKey]
    public string? ConfigId { get; set; }

    [JsonProperty("default_reward")]
    public List<Item> DefaultReward { get; set; } = [];

    /// <summary>
    /// A list of item lists, whereas the default reward is one flat list.
    /// </summary>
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

/// <summary>A league's sequence of rewards, bought with the tokens from completed missions.</summary>
[Serializable]
[JsonType("mission_road_config")]
public sealed class MissionRoadConfig
{
    [DictionaryKey]
    public int MissionRoadId { get; set; }

    [JsonProperty("league")]
    public int League { get; set; }

    /// <summary>
    /// The list's order is the order of the road.
    /// </summary>
    [JsonProperty("rewards")]
    public List<MissionRoadReward> Rewards { get; set; } = [];

    [Serializable]
    public sealed class MissionRoadReward
    {
        [JsonProperty("reward_item")]
        public GameRewardItem.Base? RewardItem { get; set; }

        /// <summary>
        /// Starts at 0 when no cost is given.
        /// </summary>
        [JsonProperty("premium_token_cost")]
        public int PremiumTokenCost { get; set; }
    }
}
