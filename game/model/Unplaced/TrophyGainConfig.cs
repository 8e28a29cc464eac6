using Newtonsoft.Json;
using Vek.Core.Collections;
using Vek.Core.Configuration;

namespace Grimtread.Model.Unplaced;

/// <summary>The trophies won or lost per battle, for players in a trophy range.</summary>
[Serializable]
public sealed class TrophyGainConfig
{
    [JsonProperty("trophy_range")]
    public Range<int> TrophiesCount { get; set; }

    [JsonProperty("trophy_gain_count")]
    public GameModeTrophyGain[] TrophyGainCount { get; set; } = [];

    [Serializable]
    public sealed class GameModeTrophyGain
    {
        [JsonProperty("game_mode")]
        public GameMode GameMode { get; set; }

        [JsonProperty("win")]
        public int WinTrophy { get; set; }

        [JsonProperty("loose")]
        public int LooseTrophy { get; set; }

        /// <summary>The trophies by final place, starting with the first.</summary>
        [JsonProperty("place")]
        public List<int> PlaceTrophy { get; set; } = [];
    }
}

[Serializable]
public sealed class TrophyRankConfig
{
    [DictionaryKey]
    public int Rank { get; set; }

    [JsonProperty("rank_category")]
    public int RankCategory { get; set; }

    [JsonProperty("trophy_range")]
    public Range<int> TrophyRange { get; set; }
}
