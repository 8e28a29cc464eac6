using Grimtread.Model.Rewards;
using Newtonsoft.Json;
using Vek.Core.Collections;
using Vek.Core.Configuration;
using Vek.Core.Json;

namespace Grimtread.Model.Leagues;

/// <summary>A league: a trophy range, and what reaching it unlocks.</summary>
[Serializable]
[JsonType("league_config")]
public sealed class LeagueConfig
{
    [DictionaryKey]
    public int League { get; set; }

    /// <summary>Localization key of the league's name.</summary>
    [JsonProperty("name")]
    public string Name { get; set; } = string.Empty;

    [JsonProperty("trophy")]
    public Range<int> TrophyRange { get; set; }

    [JsonProperty("unlocks")]
    public List<LeagueUnlock.Base> Unlocks { get; set; } = [];
}

/// <summary>A reward that can be claimed at a trophy count.</summary>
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
