using Grimtread.Model.Battle;
using Newtonsoft.Json.Linq;

namespace Grimtread.Client.Session.Statistics;

/// <summary>The player's own numbers of one battle, or their sum over several. The property names are the stored JSON names.</summary>
public sealed class BattleStatistic
{
    public BattleStatistic()
    {
    }

    public BattleStatistic(OpponentResult result)
    {
        Kills = result.Kills;
        AbilityKills = result.AbilityKills;
        MaxKillStreak = result.MaxKillStreak;
        Deaths = result.Deaths;
        Assists = result.Assists;
        TotalDamageDone = result.TotalDamageDealed;
        TotalDamageTaken = result.TotalDamageTaken;
        TotalCollectedCount = result.TotalCollectedCount;
        TotalShotsCount = result.TotalShotsCount;
        HitTargetShotsCount = result.HitTargetShotsCount;
        AbilityUsageCount = result.AbilityUsageCount;
        AbilityChargeCount = result.AbilityChargeCount;
        AbilityLoadedCount = result.AbilityLoadedCount;
        ControlPointsScore = result.ControlPointsScore;
    }

    public int Kills { get; set; }

    public int AbilityKills { get; set; }

    public int MaxKillStreak { get; set; }

    public int Deaths { get; set; }

    public int Assists { get; set; }

    public int TotalDamageDone { get; set; }

    public int TotalDamageTaken { get; set; }

    public int TotalCollectedCount { get; set; }

    public int TotalShotsCount { get; set; }

    public int HitTargetShotsCount { get; set; }

    public int AbilityUsageCount { get; set; }

    public int AbilityChargeCount { get; set; }

    public int AbilityLoadedCount { get; set; }

    public int ControlPointsScore { get; set; }

    public void Add(OpponentResult result) => Add(new BattleStatistic(result));

    public void Add(BattleStatistic other)
    {
        Kills += other.Kills;
        AbilityKills += other.AbilityKills;
        MaxKillStreak += other.MaxKillStreak;
        Deaths += other.Deaths;
        Assists += other.Assists;
        TotalDamageDone += other.TotalDamageDone;
        TotalDamageTaken += other.TotalDamageTaken;
        TotalCollectedCount += other.TotalCollectedCount;
        TotalShotsCount += other.TotalShotsCount;
        HitTargetShotsCount += other.HitTargetShotsCount;
        AbilityUsageCount += other.AbilityUsageCount;
        AbilityChargeCount += other.AbilityChargeCount;
        AbilityLoadedCount += other.AbilityLoadedCount;
        ControlPointsScore += other.ControlPointsScore;
    }

    /// <summary>The numbers by their names, as analytics parameters.</summary>
    public Dictionary<string, object?> GetParams() =>
        JObject.FromObject(this).Properties().ToDictionary(property => property.Name, object? (property) => (long)property.Value);
}
