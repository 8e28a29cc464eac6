using Grimtread.Model.Championships;
using Grimtread.Model.Chance;
using Grimtread.Model.Rewards;
using Newtonsoft.Json;
using Vek.Core.Collections;
using Vek.Core.Json;

namespace Grimtread.Model.Unplaced;

/// <summary>A championship's simulated opponents and its rewards.</summary>
[Serializable]
[JsonType("championship_config")]
public sealed class ChampionshipConfig
{
    /// <summary>The simulated participants.</summary>
    [JsonProperty("participants")]
    public List<ParticipantConfig> Participants { get; set; } = [];

    /// <summary>The number of winning places below the champions.</summary>
    [JsonProperty("winners_amount")]
    public int WinnerPlacesAmount { get; set; } = 2;

    [JsonProperty("champions_amount")]
    public int ChampionPlacesAmount { get; set; } = 1;

    /// <summary>Rewards that can be bought with tokens while the championship runs.</summary>
    [JsonProperty("intermediate_rewards")]
    public List<ParticipantConfig.IntermediateReward>? IntermediateRewards { get; set; }

    [JsonProperty("complete_championship_rewards")]
    public Dictionary<Participant.Status, List<GameRewardItem.Base>> CompleteChampionshipRewards { get; set; } = [];

    /// <summary>Returns the final rewards for a status, or null.</summary>
    public List<GameRewardItem.Base>? GetGroupRewards(Participant.Status status) => CompleteChampionshipRewards.GetValueOrDefault(status);

    [Serializable]
    public sealed class ParticipantConfig
    {
        [JsonProperty("score")]
        public List<ScoreDistributionStep> ScoreDistribution { get; set; } = [];

        /// <summary>Returns a random final score; 0 without a distribution.</summary>
        public int GetScore() =>
            ScoreDistribution.Draw(step => step.ProbabilityWeight) is { } drawn ? Random.Instance.Range(drawn.ScoreRange) : 0;

        [Serializable]
        public sealed class ScoreDistributionStep
        {
            /// <summary>The score range, excluding its maximum.</summary>
            [JsonProperty("range")]
            public Range<int> ScoreRange { get; set; }

            [JsonProperty("weight")]
            public float ProbabilityWeight { get; set; }
        }

        [Serializable]
        public sealed class IntermediateReward
        {
            [JsonProperty("reward_item")]
            public GameRewardItem.Base? RewardItem { get; set; }

            [JsonProperty("token_cost")]
            public int TokenCost { get; set; }
        }
    }
}
