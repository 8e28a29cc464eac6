using Grimtread.Model.Chance;
using Grimtread.Model.Rewards;
using Newtonsoft.Json;
using Vek.Core.Collections;
using Vek.Core.Json;

namespace Grimtread.Model.Championships;

/// <summary>Against whom a player competes in a championship, and for what.</summary>
[Serializable]
[JsonType("championship_config")]
public sealed class ChampionshipConfig
{
    /// <summary>The simulated ones.</summary>
    [JsonProperty("participants")]
    public List<ParticipantConfig> Participants { get; set; } = [];

    /// <summary>Places below the champions that still win.</summary>
    [JsonProperty("winners_amount")]
    public int WinnerPlacesAmount { get; set; } = 2;

    [JsonProperty("champions_amount")]
    public int ChampionPlacesAmount { get; set; } = 1;

    /// <summary>Bought with tokens while it runs.</summary>
    [JsonProperty("intermediate_rewards")]
    public List<ParticipantConfig.IntermediateReward>? IntermediateRewards { get; set; }

    [JsonProperty("complete_championship_rewards")]
    public Dictionary<Participant.Status, List<GameRewardItem.Base>> CompleteChampionshipRewards { get; set; } = [];

    /// <summary>What a status earns at the end, or none.</summary>
    public List<GameRewardItem.Base>? GetGroupRewards(Participant.Status status) => CompleteChampionshipRewards.GetValueOrDefault(status);

    [Serializable]
    public sealed class ParticipantConfig
    {
        [JsonProperty("score")]
        public List<ScoreDistributionStep> ScoreDistribution { get; set; } = [];

        /// <summary>A final score by chance; 0 without a distribution.</summary>
        public int GetScore() =>
            ScoreDistribution.Draw(step => step.ProbabilityWeight) is { } drawn ? Random.Instance.Range(drawn.ScoreRange) : 0;

        [Serializable]
        public sealed class ScoreDistributionStep
        {
            /// <summary>Without its maximum.</summary>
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
