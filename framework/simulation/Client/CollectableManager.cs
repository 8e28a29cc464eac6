/*
 * Gives the game one access point for collectables by forwarding to two parts:
 * CollectableNetworkObserver, which holds the items and raises their events, and a config storage,
 * which the observer fills through OnCollectableConfigReceived and reads through GetConfig when it
 * creates an item.
 */
using Vek.Core.Registry;
using Vek.Simulation.Collectables;
using Vek.Simulation.Configurations;

namespace Vek.Simulation.Client;

/// <summary>The client's collectables.</summary>
public sealed class CollectableManager : BaseManager<CollectableManager>
{
    private readonly CollectableConfigStorage _configStorage = new();

    public CollectableManager() => NetworkObserver = new CollectableNetworkObserver(this);

    public CollectableNetworkObserver NetworkObserver { get; }

    /// <summary>Returns the live list of items, not a copy.</summary>
    public List<CollectableItem> GetCollectableItems() => NetworkObserver.Items;

    public void AddOnCollectableInstantiated(Action<CollectableItem> callback) => NetworkObserver.OnCollectableInstantiated += callback;

    public void RemoveOnCollectableInstantiated(Action<CollectableItem> callback) => NetworkObserver.OnCollectableInstantiated -= callback;

    public void AddOnCollectableDestroyed(Action<CollectableItem> callback) => NetworkObserver.OnCollectableDestroyed += callback;

    public void RemoveOnCollectableDestroyed(Action<CollectableItem> callback) => NetworkObserver.OnCollectableDestroyed -= callback;

    public CollectableConfig? GetConfig(int configId) => _configStorage.GetConfig(configId);

    public void ResetCollectableConfig() => _configStorage.Reset();

    public void OnCollectableConfigReceived(string json) => _configStorage.Deserialize(json);

    /// <summary>
    /// Drops the items but keeps the configs and the registered callbacks. ResetCollectableConfig
    /// resets the configs separately.
    /// </summary>
    public void Clear() => NetworkObserver.Clear();
}
