using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Statistics;
using Grimtread.Model.Play;
using Grimtread.Server.Battle.Room;
using Vek.Core.Logging;
using Vek.Core.Time;
using Vek.Simulation.Rooms;

namespace Grimtread.Server.Battle.Results;

/// <summary>Builds a room's <see cref="BattleResult"/> from the world's statistics.</summary>
public sealed class BattleResultCollector(RoomContext room, RoomConfiguratorComponent configurator)
{
    public static OpponentResult? GetOpponentResultByUserId(int userId, List<OpponentResult> results)
    {
        var result = results.Find(result => result.UserId == userId);
        if (result == null)
            Log.Info("result collector :: No opponent result for user id " + userId);

        return result;
    }

    /// <summary>
    /// Builds the battle's result. It shares its records with the configuration and the statistics, so a mode can adjust them in place.
    /// </summary>
    /// <param name="isIntermediateResult">The battle is over only for <paramref name="targetUserId"/>.</param>
    public BattleResult GenerateResults(int victoryTeamIndex, bool isIntermediateResult, int targetUserId)
    {
        var statistics = room.GameWorldComponent.GameWorld.RequireSystem<StatisticsSystem>();
        var opponents = configurator.Opponents;
        var records = statistics.OpponentResult;
        var result = new BattleResult
        {
            PassportHash = room.Passport.Hash,
            VictoryTeamIndex = victoryTeamIndex,
            Opponents = opponents,
            OpponentsResult = records,
            MapIdentifier = configurator.MapIdentifier,
            GameMode = configurator.GameMode,
            GameModifier = configurator.GameModifier,
            StartTimestamp = statistics.BattleStartTimestamp,
            EndTimestamp = TimeInfo.GlobalTimestamp,
            BattleDuration = statistics.GetBattleDuration(),
            IsTimerUp = statistics.IsTimerUp,
            ControlPointTeamScore = [],
            CapturedControlPointsCountByTeam = [],
            MvpUserId = BestPlayerDeterminant.Determine(opponents, records, victoryTeamIndex, statistics.ControlPointsTeamScore),
        };
        if (result.GameMode is GameMode.ControlPoints or GameMode.ControlSectors or GameMode.ControlSectorsTutorial)
        {
            result.ControlPointTeamScore = ListByTeam(statistics.ControlPointsTeamScore);
            result.CapturedControlPointsCountByTeam = ListByTeam(statistics.CapturedControlPointsCount);
            foreach (var team in opponents.JoinResults(records).GroupBy(player => player.Opponent.TeamIndex, player => player.Result))
                SetControlPointShares([.. team]);
        }

        BattleResultPlaceDeterminant.DetermineOpponentPlaces(records, opponents, result.GameMode);
        foreach (var opponent in opponents)
        {
            if (GetOpponentResultByUserId(opponent.UserId, records) is not { } record)
                records.Add(record = new OpponentResult { UserId = opponent.UserId });

            record.HitTargetShotsCount = statistics.GetTargetHitAmmosCount(record.OwnerId);
            var endsNow = isIntermediateResult ? opponent.UserId == targetUserId : record.FinishAsBot == null;
            Complete(record, opponent, result, endsNow);
        }

        return result;
    }

    private static List<T> ListByTeam<T>(Dictionary<byte, T> values)
        where T : struct => [values.GetValueOrDefault(Teams.First), values.GetValueOrDefault(Teams.Second)];

    /// <summary>
    /// Sets each player's share of the captures as a truncated percentage. The remainder goes to the first scorers, so that a team that
    /// scored adds up to 100.
    /// </summary>
    private static void SetControlPointShares(List<OpponentResult> team)
    {
        var scorers = team.FindAll(record => record.ControlPointsScore > 0);
        var total = scorers.Sum(record => record.ControlPointsScore);
        foreach (var record in scorers)
            record.ControlPointsPercentScore = (short)(100 * record.ControlPointsScore / total);

        foreach (var record in scorers.Take(100 - scorers.Sum(record => record.ControlPointsPercentScore)))
            record.ControlPointsPercentScore++;
    }

    private void Complete(OpponentResult record, BattleOpponent opponent, BattleResult result, bool endsNow)
    {
        var isInBattle = configurator.IsPlayerInBattle(opponent.UserId);
        if (endsNow)
        {
            record.FinishAsBot = !isInBattle;
            opponent.TotalBattlesPlayed++;
        }

        var rewards = PlayConfigStorage.PlayConfig.Mode;
        record.IsWinner = opponent.TeamIndex == result.VictoryTeamIndex;
        record.ExperienceChange = rewards.ExpForBattle + (record.IsWinner ? rewards.ExpForBattleBonus : 0);
        if (!isInBattle)
            return;

        record.GainedRegularTokens = 0;
        record.IsRankUp = false;
        record.IsBestPlayer = opponent.UserId == result.MvpUserId;
    }
}
