using Grimtread.Model.Messages;
using Newtonsoft.Json;
using Vek.Core.Logging;
using Vek.Core.Registry;
using Vek.Core.Scheduling;
using Vek.Core.Time;
using Vek.Engine.Storage;
using Vek.Network.Client;

namespace Grimtread.Client.Session.Statistics;

/// <summary>Keeps the player's statistics of every battle on this device, and flushes the stored settings to disk now and then.</summary>
public sealed class BattleStatisticManager : BaseManager<BattleStatisticManager>
{
    private const string PrefsKey = "battle_statistic";
    private const int SaveTimeSeconds = 30;

    private readonly Stopwatch _saveTimer = Stopwatch.StartNew();
    private Dictionary<string, BattleStatistic> _data = [];

    public BattleStatisticManager()
    {
        Load();
        _ = new NetworkEventObserver<BattleStatisticEvent>(OnBattleStatisticEvent);
        _ = new TimingUpdate(OnUpdate, instantStart: true);
    }

    /// <summary>The sums over all stored battles, and their number as "battles_count".</summary>
    public Dictionary<string, object?> GetCumulativeParams()
    {
        var sum = new BattleStatistic();
        foreach (var statistic in _data.Values.OfType<BattleStatistic>())
            sum.Add(statistic);

        var parameters = sum.GetParams();
        parameters["battles_count"] = _data.Count;
        return parameters;
    }

    public void AppendCumulativeParams(Dictionary<string, object?> data)
    {
        foreach (var (name, value) in GetCumulativeParams())
            data[name] = value;
    }

    public void Save() => StoredSettings.SetText(PrefsKey, JsonConvert.SerializeObject(_data));

    public void Load()
    {
        try
        {
            _data = JsonConvert.DeserializeObject<Dictionary<string, BattleStatistic>>(StoredSettings.GetText(PrefsKey)) ?? [];
        }
        catch (JsonException exception)
        {
            Log.Error("statistic loading error" + exception.Message);
            StoredSettings.Delete(PrefsKey);
            _data = [];
        }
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
}
