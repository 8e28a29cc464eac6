using Newtonsoft.Json;
using Vek.Core.Json;

namespace Grimtread.Model.Rewards;

/// <summary>The source of a reward.</summary>
[JsonConverter(typeof(EnumNameConverter))]
public enum RewardSource : byte
{
    Undefined = 0,
    DayStreakReward = 1,
    FacebookReward = 2,
    LeagueReward = 3,
    LobbyTokensBoxReward = 4,
    MissionReward = 5,
    ShopBox = 6,
    DailyDeals = 7,
    Championship = 8,
}

/// <summary>A reward that waits for the player to claim it.</summary>
[Serializable]
[JsonType("reward")]
public sealed class Reward
{
    public Reward()
    {
    }

    /// <summary>Creates a reward from a box; both share the same item list.</summary>
    public Reward(Box boxParam)
    {
        IsBox = true;
        BoxType = boxParam.BoxType;
        Rewards = boxParam.Items;
    }

    [JsonProperty("reward_source")]
    public RewardSource RewardSource { get; set; }

    /// <summary>The reward's id among those of the same source.</summary>
    [JsonProperty("reward_id")]
    public byte RewardId { get; set; }

    [JsonProperty("rewards")]
    public List<BoxItem> Rewards { get; set; } = [];

    [JsonProperty("is_box")]
    public bool IsBox { get; set; }

    [JsonProperty("box_type")]
    public BoxType BoxType { get; set; }

    [JsonProperty("is_free")]
    public bool IsFree { get; set; }

    public void Configurate(byte rewardId, RewardSource rewardSource)
    {
        RewardId = rewardId;
        RewardSource = rewardSource;
    }
}
