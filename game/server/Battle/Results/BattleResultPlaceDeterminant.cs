using Grimtread.Model;
using Grimtread.Model.Battle;

namespace Grimtread.Server.Battle.Results;

/// <summary>
/// The places of battle royal. Teams rank by when their last vehicle was destroyed, and all survivors share place 1. A player whose vehicle
/// was destroyed before a friend's gets the place that their team would have had at that moment.
/// </summary>
public static class BattleResultPlaceDeterminant
{
    /// <summary>Sets each opponent's place. Does nothing in modes without a ranking.</summary>
    public static void DetermineOpponentPlaces(List<OpponentResult> results, List<BattleOpponent> opponents, GameMode gameMode)
    {
        if (gameMode is GameMode.BattleRoyal or GameMode.BattleRoyalTutorial)
            DetermineForBattleRoyale(results, opponents);
    }

    public static void DetermineForBattleRoyale(List<OpponentResult> results, List<BattleOpponent> opponents)
    {
        var teams = opponents.JoinResults(results).GroupBy(player => player.Opponent.TeamIndex, player => player.Result).ToList();
        var eliminations = teams.Index()
            .Where(team => !team.Item.Any(IsAlive))
            .Select(team => (Timestamp: team.Item.Max(member => member.LastDeathTimestamp), team.Index))
            .ToList();
        foreach (var (index, team) in teams.Index())
        {
            foreach (var member in team)
            {
                var eliminatedBefore = eliminations.Count(other => other.CompareTo((member.LastDeathTimestamp, index)) < 0);
                member.Place = IsAlive(member) ? 1 : teams.Count - eliminatedBefore;
            }
        }
    }

    /// <summary>The entry of a per-place table, or 0 for a place that it doesn't list.</summary>
    public static int GetTokensForBattleRoyale(int place, List<int>? tokens) => tokens?.ElementAtOrDefault(place - 1) ?? 0;

    private static bool IsAlive(OpponentResult result) =>
        result.LastDeathTimestamp == 0 || result.LastDeathTimestamp < result.LastSpawnTimestamp;
}
