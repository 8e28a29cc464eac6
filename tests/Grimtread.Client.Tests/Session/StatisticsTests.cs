using Grimtread.Client.Session.Statistics;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Vek.Engine.Storage;

namespace Grimtread.Client.Tests.Session;

public sealed class StatisticsTests : IDisposable
{
    private readonly TestClient _client = new();

    public void Dispose() => _client.Dispose();

    [Theory]
    [InlineData(1, 1, 1, 1)]
    [InlineData(10, 6, 10, 10)]
    [InlineData(150, 101, 146, 150)]
    public void Percentiles_cover_the_last_hundred_samples(int count, long median, long worstFive, long worstOne)
    {
        var stats = NetworkStatsManager.Instance;
        for (var sample = 1; sample <= count; sample++)
            stats.UpdateRtt(sample);

        Assert.Equal((count, median, worstFive, worstOne), (stats.RttCurrent, stats.Rtt50, stats.Rtt5, stats.Rtt1));
    }

    [Theory]
    [InlineData("""{"a": {"Kills": 2}, "b": {"Kills": 3, "Deaths": 1}}""", 5, 2, 0)]
    [InlineData("{ damaged", 0, 0, 1)]
    public void Stored_battles_add_up_and_damaged_ones_are_dropped_once(string stored, long kills, int battles, int errorLines)
    {
        StoredSettings.SetText("battle_statistic", stored);
        BattleStatisticManager.Instance.Load();
        BattleStatisticManager.Instance.Load();

        var sums = BattleStatisticManager.Instance.GetCumulativeParams();
        Assert.Equal((kills, battles, errorLines), ((long)sums["Kills"]!, (int)sums["battles_count"]!, _client.Log.Errors.Count()));
    }

    [Fact]
    public void Only_the_newest_battles_are_stored_one_by_one_and_the_totals_stay()
    {
        var battles = Enumerable.Range(0, 10_000).ToDictionary(i => $"battle {i}", _ => new BattleStatistic { Kills = 2 });
        StoredSettings.SetText("battle_statistic", JsonConvert.SerializeObject(battles));
        BattleStatisticManager.Instance.Load();
        BattleStatisticManager.Instance.Load();

        var stored = JObject.Parse(StoredSettings.GetText("battle_statistic")).Properties().Select(battle => battle.Name);
        Assert.Equal(battles.Keys.TakeLast(1000), stored);
        var sums = BattleStatisticManager.Instance.GetCumulativeParams();
        Assert.Equal((20_000L, 10_000), ((long)sums["Kills"]!, (int)sums["battles_count"]!));
    }
}
