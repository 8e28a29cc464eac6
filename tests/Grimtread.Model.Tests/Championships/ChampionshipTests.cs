using Grimtread.Model.Championships;
using Grimtread.Model.Rewards;
using Grimtread.Model.Unplaced;
using Newtonsoft.Json;
using Vek.Core.Json;

namespace Grimtread.Model.Tests.Championships;

public sealed class ChampionshipTests
{
    [Fact]
    public void Simulated_players_score_according_to_their_distribution()
    {
        var participant = JsonSettings.ReadContent<ChampionshipConfig.ParticipantConfig>(
            """{"score": [{"range": {"min": 10, "max": 20}, "weight": 1}, {"range": {"min": 50, "max": 60}, "weight": 3}]}""")!;

        var scores = Enumerable.Range(0, 4000).Select(_ => participant.GetScore()).ToList();

        Assert.All(scores, score => Assert.True(score is >= 10 and < 20 or >= 50 and < 60));
        Assert.InRange(scores.Count(score => score < 20), 850, 1150);
        Assert.Equal(0, new ChampionshipConfig.ParticipantConfig().GetScore());
    }

    [Fact]
    public void A_status_gets_its_configured_reward()
    {
        var championship = JsonSettings.ReadContent<ChampionshipConfig>(
            """{"complete_championship_rewards": {"champion": [{"__type": "referenced_box", "reward_box_type": "mega"}]}}""")!;

        Assert.Equal((2, 1), (championship.WinnerPlacesAmount, championship.ChampionPlacesAmount));
        Assert.IsType<GameRewardItem.ReferencedBox>(Assert.Single(championship.GetGroupRewards(Participant.Status.Champion)!));
        Assert.Null(championship.GetGroupRewards(Participant.Status.Attendee));
    }

    [Fact]
    public void A_participant_is_saved_without_derived_values() => Assert.Equal(
        """{"name":"Ada","user_id":0,"status":"winner","final_score":9,"place":2,"current_score":4}""",
        JsonConvert.SerializeObject(
            new Participant { Name = "Ada", CurrentStatus = Participant.Status.Winner, FinalScore = 9, Place = 2, CurrentScore = 4 },
            JsonSettings.AutoSettings));
}
