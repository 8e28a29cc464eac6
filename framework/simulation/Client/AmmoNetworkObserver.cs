using Vek.Core.Collections;
using Vek.Core.Logging;
using Vek.Network.Client;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Messages;

namespace Vek.Simulation.Client;

/// <summary>Tracks the shots reported by the server, and keeps recently ended ones because their damage may arrive later.</summary>
public sealed class AmmoNetworkObserver
{
    private const int HistorySize = 30;

    private readonly AmmoManager _ammoManager;
    private readonly Dictionary<short, AmmoSynchronizer> _synchronizers = [];
    private readonly FixedSizeStack<Ammo> _ammoHistory = new(HistorySize);

    public AmmoNetworkObserver(AmmoManager ammoManager)
    {
        _ammoManager = ammoManager;
        _ = new NetworkEventObserver<BattleConfigurationEvent>(OnBattleConfigurationEvent);
    }

    public IEnumerable<Ammo> Ammo => _synchronizers.Values.Select(synchronizer => synchronizer.Ammo);

    public void ParseAmmoParam(AmmoInfoParam ammoParam)
    {
        var ammoId = ammoParam.AmmoId.Value;
        var isKnown = _synchronizers.TryGetValue(ammoId, out var synchronizer);
        if (!isKnown)
        {
            synchronizer = CreateAmmoSynchronizer(ammoParam);
            if (synchronizer == null)
                return;

            _synchronizers.Add(ammoId, synchronizer);
        }

        synchronizer!.UpdateInfo(ammoParam);
        if (!isKnown)
            new AmmoCreatedEvent(synchronizer.Ammo).Launch();

        // A shot that ended in the tick it was fired has no IsAlive field in its update, so check the state instead.
        if (synchronizer.Ammo.IsAlive)
            return;

        new AmmoDestroyedEvent(synchronizer.Ammo).Launch();
        _ammoHistory.Push(synchronizer.Ammo);
        _synchronizers.Remove(ammoId);
    }

    public Ammo? GetAmmo(short ammoId, bool searchInHistory)
    {
        if (_synchronizers.TryGetValue(ammoId, out var synchronizer))
            return synchronizer.Ammo;

        return searchInHistory ? _ammoHistory.GetEnumerable().FirstOrDefault(ammo => ammo.AmmoId == ammoId) : null;
    }

    /// <summary>
    /// Reads a new shot from an event that hasn't been applied yet. An instant hit arrives in the same event as its damage.
    /// </summary>
    public Ammo? ReadNewAmmo(GameInfoEvent e, short ammoId)
    {
        var info = e.Ammo.Params.Find(param => param.AmmoId.Value == ammoId);
        if (info == null || CreateAmmoSynchronizer(info) is not { } synchronizer)
            return null;

        synchronizer.UpdateInfo(info);
        return synchronizer.Ammo;
    }

    public void Clear()
    {
        _ammoHistory.Clear();
        _synchronizers.Clear();
    }

    private AmmoSynchronizer? CreateAmmoSynchronizer(AmmoInfoParam info)
    {
        if (!info.AmmoConfigId.IsInitialized)
            return null; // a delta for a shot that was rejected earlier

        if (_ammoManager.GetConfig(info.AmmoConfigId.Value) is not { } config)
        {
            Log.Error("Ammo network observer recieved unsupported configId = " + info.AmmoConfigId.Value);
            return null;
        }

        var synchronizer = AmmoFactory.CreateAmmoSynchronizer(info.AmmoId.Value, config);
        if (synchronizer == null)
            Log.Error("Ammo network observer can not create synchronizer for config = " + config.GetType().Name);

        return synchronizer;
    }

    private void OnBattleConfigurationEvent(BattleConfigurationEvent e) => _ammoManager.OnAmmoConfigReceived(e.AmmoConfigStorage.Value);
}
