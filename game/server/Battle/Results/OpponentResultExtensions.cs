using Grimtread.Model.Battle;

namespace Grimtread.Server.Battle.Results;

internal static class OpponentResultExtensions
{
    /// <summary>Pairs the opponents with their result records, in opponent order. Opponents without a record are skipped.</summary>
    public static IEnumerable<(BattleOpponent Opponent, OpponentResult Result)> JoinResults(
        this IEnumerable<BattleOpponent> opponents, List<OpponentResult> results) =>
        from opponent in opponents
        let result = results.Find(result => result.UserId == opponent.UserId)
        where result != null
        select (opponent, result);
}
