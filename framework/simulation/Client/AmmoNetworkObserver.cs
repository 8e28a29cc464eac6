using Vek.Core.Collections;
using Vek.Core.Logging;
using Vek.Network.Client;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Messages;

namespace Vek.Simulation.Client;

/// <summary>The shots under way, as the server tells them, and those that ended last: their damage may be told later.</summary>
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
            // Without its configuration an info is but a change of a shot that was refused before.
            synchronizer = ammoParam.AmmoConfigId.IsInitialized ? CreateAmmoSynchronizer(ammoId, ammoParam.AmmoConfigId.Value) : null;
            if (synchronizer == null)
                return;

            _synchronizers.Add(ammoId, synchronizer);
        }

        synchronizer!.UpdateInfo(ammoParam);
        if (!isKnown)
            new AmmoCreatedEvent(synchronizer.Ammo).Launch();

        if (ammoParam.IsAlive.ValueOr(true))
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

    public void Clear()
    {
        _ammoHistory.Clear();
        _synchronizers.Clear();
    }

    private AmmoSynchronizer? CreateAmmoSynchronizer(short ammoId, int configId)
    {
        if (_ammoManager.GetConfig(configId) is not { } config)
        {
            Log.Error("Ammo network observer recieved unsupported configId = " + configId);
            return null;
        }

        var synchronizer = AmmoFactory.CreateAmmoSynchronizer(ammoId, config);
        if (synchronizer == null)
            Log.Error("Ammo network observer can not create synchronizer for config = " + config.GetType().Name);

        return synchronizer;
    }

    private void OnBattleConfigurationEvent(BattleConfigurationEvent e) => _ammoManager.OnAmmoConfigReceived(e.AmmoConfigStorage.Value);
}
