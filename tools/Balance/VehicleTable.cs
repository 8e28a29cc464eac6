using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Vehicles;

namespace Grimtread.Tools.Balance;

/// <summary>Sums up the results of bots by mode and vehicle.</summary>
public sealed class VehicleTable
{
    private readonly List<Entry> _entries = [];

    public void Add(BattleResult battle)
    {
        var bots = battle.Opponents!.FindAll(opponent => opponent.IsBot);
        var results = bots.ConvertAll(bot => battle.OpponentsResult!.First(result => result.UserId == bot.UserId));
        foreach (var (bot, result) in bots.Zip(results))
        {
            var score = battle.GameMode == GameMode.BattleRoyal
                ? results.Count(other => other.Place > result.Place) / (results.Count - 1.0)
                : battle.IsDraw ? 0.5 : battle.VictoryTeamIndex == bot.TeamIndex ? 1 : 0;
            _entries.Add(new Entry(battle.GameMode, bot.VehicleIdentifier, score, result));
        }
    }

    /// <summary>
    /// Prints averages per battle. A draw counts as half a win. In battle royal, a vehicle's wins are the share of its opponents that it
    /// outlived.
    /// </summary>
    public void Print(TextWriter output)
    {
        output.WriteLine(
            $"{"mode",-16}{"vehicle",-16}{"battles",8}{"won %",8}{"kills",8}{"deaths",8}{"damage",8}{"taken",8}{"ability",8}");
        foreach (var rows in _entries.GroupBy(entry => (entry.Mode, entry.Vehicle)).OrderBy(rows => rows.Key))
        {
            output.WriteLine(
                $"{rows.Key.Mode,-16}{rows.Key.Vehicle,-16}{rows.Count(),8}{rows.Average(row => row.Score) * 100,8:F1}" +
                $"{Mean(result => result.Kills),8:F2}{Mean(result => result.Deaths),8:F2}" +
                $"{Mean(result => result.TotalDamageDealed),8:F0}{Mean(result => result.TotalDamageTaken),8:F0}" +
                $"{Mean(result => result.AbilityUsageCount),8:F2}");

            double Mean(Func<OpponentResult, int> value) => rows.Average(row => value(row.Result));
        }
    }

    private sealed record Entry(GameMode Mode, VehicleConfig.Identifier Vehicle, double Score, OpponentResult Result);
}
