using Grimtread.Model.Rewards;
using Newtonsoft.Json;
using Vek.Core.Collections;
using Vek.Core.Configuration;
using Vek.Core.Json;

namespace Grimtread.Model.Leagues;

/// <summary>Players with about as many trophies, and what reaching them opens.</summary>
[Serializable]
[JsonType("league_config")]
public sealed class LeagueConfig
{
    [DictionaryKey]
    public int League { get; set; }

    /// <summary>The key of its name.</summary>
    [JsonProperty("name")]
    public string Name { get; set; } = string.Empty;

    [JsonProperty("trophy")]
    public Range<int> TrophyRange { get; set; }

    [JsonProperty("unlocks")]
    public List<LeagueUnlock.Base> Unlocks { get; set; } = [];
}

/// <summary>Something to claim at so many trophies.</summary>
[Serializable]
[JsonType("league_reward_config")]
public sealed class LeagueRewardConfig
{
    [DictionaryKey]
    public int Identifier { get; set; }

    [JsonProperty("reward")]
    public GameRewardItem.Base? Reward { get; set; }

    [JsonProperty("trophies")]
    public int TrophiesRequired { get; set; }
}
