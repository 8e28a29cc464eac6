using Grimtread.Model.Messages;
using Newtonsoft.Json;
using Vek.Core.Logging;
using Vek.Core.Registry;
using Vek.Core.Scheduling;
using Vek.Core.Time;
using Vek.Engine.Storage;
using Vek.Network.Client;

namespace Grimtread.Client.Session.Statistics;

/// <summary>
/// Keeps the player's statistics of the newest battles and the sum of all earlier ones on this device, and flushes the stored settings to
/// disk now and then.
/// </summary>
public sealed class BattleStatisticManager : BaseManager<BattleStatisticManager>
{
    private const string PrefsKey = "battle_statistic";
    private const string EarlierPrefsKey = "battle_statistic_earlier";
    private const int SaveTimeSeconds = 30;

    // All of them are serialized again with each change.
    private const int MaxBattles = 1000;

    private readonly Stopwatch _saveTimer = Stopwatch.StartNew();
    private OrderedDictionary<string, BattleStatistic> _data = []; // oldest first
    private EarlierBattles _earlier = new();

    public BattleStatisticManager()
    {
        Load();
        _ = new NetworkEventObserver<BattleStatisticEvent>(OnBattleStatisticEvent);
        _ = new TimingUpdate(OnUpdate, instantStart: true);
    }

    /// <summary>The sums over all battles on this device, and their number as "battles_count".</summary>
    public Dictionary<string, object?> GetCumulativeParams()
    {
        var sum = new BattleStatistic();
        sum.Add(_earlier.Sum);
        foreach (var statistic in _data.Values.OfType<BattleStatistic>())
            sum.Add(statistic);

        var parameters = sum.GetParams();
        parameters["battles_count"] = _earlier.Count + _data.Count;
        return parameters;
    }

    public void AppendCumulativeParams(Dictionary<string, object?> data)
    {
        foreach (var (name, value) in GetCumulativeParams())
            data[name] = value;
    }

    public void Save()
    {
        SumUpOldest();
        StoredSettings.SetText(PrefsKey, JsonConvert.SerializeObject(_data));
        StoredSettings.SetText(EarlierPrefsKey, JsonConvert.SerializeObject(_earlier));
    }

    public void Load()
    {
        try
        {
            _data = Read<OrderedDictionary<string, BattleStatistic>>(PrefsKey);
            _earlier = Read<EarlierBattles>(EarlierPrefsKey);
            if (_data.Count > MaxBattles)
                Save();
        }
        catch (JsonException exception)
        {
            Log.Error("statistic loading error" + exception.Message);
            StoredSettings.Delete(PrefsKey);
            StoredSettings.Delete(EarlierPrefsKey);
            (_data, _earlier) = ([], new EarlierBattles());
        }
    }

    private static T Read<T>(string key) where T : new() => JsonConvert.DeserializeObject<T>(StoredSettings.GetText(key)) ?? new T();

    private void SumUpOldest()
    {
        var excess = _data.Count - MaxBattles;
        if (excess <= 0)
            return;

        foreach (var statistic in _data.Values.Take(excess).OfType<BattleStatistic>())
            _earlier.Sum.Add(statistic);

        _earlier.Count += excess;
        _data = new OrderedDictionary<string, BattleStatistic>(_data.Skip(excess));
    }

    // The room sends running totals, so the last event of a battle holds its final numbers.
    private void OnBattleStatisticEvent(BattleStatisticEvent e)
    {
        if (!e.BattleResult.IsInitialized)
            return;

        _data[e.BattleHash.Value] = new BattleStatistic(e.BattleResult.Value);
        Save();
    }

    private void OnUpdate(int deltaTimeInMs)
    {
        if (_saveTimer.ElapsedMilliseconds / 1000 <= SaveTimeSeconds)
            return;

        _saveTimer.Restart();
        StoredSettings.Save();
    }

    /// <summary>The battles that are no longer stored one by one. The property names are the stored JSON names.</summary>
    private sealed class EarlierBattles
    {
        public int Count { get; set; }

        public BattleStatistic Sum { get; } = new();
    }
}
