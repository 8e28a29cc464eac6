/*
 * Fills in parts of a ScoreEvent and returns the same event, so that calls can be chained.
 */
using Grimtread.Model.Messages;
using Vek.Network;

namespace Grimtread.Server.Battle.Modes;

public static class ScoreEventExtensions
{
    public static ScoreEvent WithHeroScore(this ScoreEvent scoreEvent, int score)
    {
        // A score outside the range of short is clamped, not wrapped: 40000 is sent as 32767.
        scoreEvent.HeroScore.Value = short.CreateSaturating(score);
        return scoreEvent;
    }

    public static ScoreEvent WithTeamScore(this ScoreEvent scoreEvent, byte teamIndex, int score)
    {
        var param = NetworkPool.GetParam<TeamScoreParam>();
        param.TeamIndex.Value = teamIndex;
        param.Score.Value = short.CreateSaturating(score);
        // Adds an entry on each call, so call it once per team.
        scoreEvent.TeamsScore.Add(param);
        return scoreEvent;
    }
}
