using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Rules;

namespace Grimtread.Server.Battle.Results;

/// <summary>Finds the most valuable player of the winning team, by combat efficiency and share in the mode's objective.</summary>
public static class BestPlayerDeterminant
{
    public const int NoBestPlayer = -1;

    /// <summary>Returns the best player's user id. Among equal ratings the first opponent wins; some modes have no best player.</summary>
    public static int Determine(
        List<BattleOpponent> opponents, List<OpponentResult> results, int victoryTeamIndex, IReadOnlyDictionary<byte, short> teamScores)
    {
        if (opponents.Count == 0)
            return NoBestPlayer;

        var mode = opponents[0].GameMode;
        var config = Application.Get<GameConfigStorage>().GetGameMode(mode);
        var players = opponents.JoinResults(results).ToList();
        var candidates = players.Where(player => player.Opponent.TeamIndex == victoryTeamIndex).Select(player => player.Result).ToList();
        Func<OpponentResult, float>? getObjectiveShare = (mode, config) switch
        {
            (GameMode.ResourceHunting, _) =>
                result => Share(result.HoldedCollecatableCount, candidates.Sum(candidate => candidate.HoldedCollecatableCount)),
            (GameMode.BaseDestroy, GameConfigModel.BaseDestroyModel baseDestroy) =>
                result => Share(result.EnemyBaseDamaged, baseDestroy.RadarHealth),
            (GameMode.ControlPoints, _) =>
                result => Share(result.ControlPointsScore, teamScores.GetValueOrDefault((byte)victoryTeamIndex)),
            (GameMode.TeamDeathmatch, GameConfigModel.TeamDeathmatchModel { KillCoefMvpParam: var perKill }) =>
                result => Share(perKill * result.Kills, players.Sum(player => (int)(perKill * player.Result.Kills))),
            _ => null,
        };
        if (getObjectiveShare == null)
            return NoBestPlayer;

        var (bestUserId, bestRating) = (NoBestPlayer, float.MinValue);
        foreach (var result in candidates)
        {
            var rating = GetEfficiency(result, config) * (config.AdditiveParam + getObjectiveShare(result) * config.MainTargetScoreGain);
            if (rating > bestRating)
                (bestUserId, bestRating) = (result.UserId, rating);
        }

        return bestUserId;
    }

    private static float Share(float part, int total) => total == 0 ? 0 : part / total;

    private static float GetEfficiency(OpponentResult result, GameConfigModel.GameModeModelBase config)
    {
        var kills = result.Kills == 0 ? config.NoKillsMvpParam : result.Kills;
        var assists = result.Assists == 0 ? config.NoAssistsMvpParam : result.Assists;
        var deaths = result.Deaths == 0 ? config.NoDeathsMvpParam : result.Deaths;
        return (kills + assists / config.AssistDivider) / deaths;
    }
}
