/*
 * Turns the server's collectable parameters into a list of items and two events. GameplayManager
 * passes each parameter to ParseCollectableParam, which creates an item on its first report and
 * removes it once a collector is named. Configs arrive in BattleConfigurationEvent and go to
 * CollectableManager, where CreateCollectableItem looks them up, so they have to be there before
 * the first item.
 */
using Vek.Core.Logging;
using Vek.Network.Client;
using Vek.Simulation.Collectables;
using Vek.Simulation.Messages;

namespace Vek.Simulation.Client;

/// <summary>Tracks the collectables reported by the server.</summary>
public sealed class CollectableNetworkObserver
{
    private readonly CollectableManager _collectableManager;
    private readonly List<CollectableItem> _items = [];

    public CollectableNetworkObserver(CollectableManager collectableManager)
    {
        _collectableManager = collectableManager;
        _ = new NetworkEventObserver<BattleConfigurationEvent>(OnBattleConfiguration);
    }

    /// <summary>Raised when the server first reports an item.</summary>
    public event Action<CollectableItem>? OnCollectableInstantiated;

    /// <summary>Raised when an item is picked up. The item identifies its collector.</summary>
    public event Action<CollectableItem>? OnCollectableDestroyed;

    /// <summary>The current items, in creation order.</summary>
    public List<CollectableItem> Items => _items;

    /// <summary>
    /// One parameter can cause both steps: an unknown item reported with collector character 12 is
    /// added and raises OnCollectableInstantiated, then is removed and raises
    /// OnCollectableDestroyed. A known item without a collector is left unchanged.
    /// </summary>
    public void ParseCollectableParam(CollectableInfoParam collectableInfoParam)
    {
        var collectableId = collectableInfoParam.CollectableId.Value;
        var item = _items.Find(known => known.CollectableId == collectableId);
        if (item == null)
        {
            item = CreateCollectableItem(collectableInfoParam);
            if (item == null)
                return;

            _items.Add(item);
            OnCollectableInstantiated?.Invoke(item);
        }

        var ownerId = collectableInfoParam.CollectorPlayerId.ValueOrDefault;
        var characterId = collectableInfoParam.CollectorCharacterId.ValueOrDefault;
        // Missing IDs read as 0, so the item counts as picked up if either ID is nonzero.
        if (ownerId == 0 && characterId == 0)
            return;

        // The item leaves the list and gets its collector before the event, so callbacks find both
        // already done.
        _items.RemoveAll(known => known.CollectableId == collectableId);
        item.CollectorOwnerId = ownerId;
        item.CollectorCharacterId = characterId;
        OnCollectableDestroyed?.Invoke(item);
    }

    /// <summary>
    /// Raises no OnCollectableDestroyed for the dropped items.
    /// </summary>
    public void Clear() => _items.Clear();

    private CollectableItem? CreateCollectableItem(CollectableInfoParam info)
    {
        // Without a config the item isn't stored, so a later parameter with the same ID tries
        // again.
        if (_collectableManager.GetConfig(info.ConfigId.ValueOrDefault) is not { } config)
        {
            Log.Error("collectable observer :: unknown collectable config id = " + info.ConfigId.ValueOrDefault);
            return null;
        }

        var item = new CollectableItem(info.CollectableId.Value, config)
        {
            Position = info.Position.ValueOrDefault,
            UserData = info.UserData.IsInitialized ? info.UserData.Value : null,
            CollectorOwnerId = info.CollectorPlayerId.ValueOrDefault,
            CollectorCharacterId = info.CollectorCharacterId.ValueOrDefault,
        };
        if (info.ExtendedUserData.IsInitialized)
            item.ExtendedUserData = info.ExtendedUserData.Value;

        return item;
    }

    private void OnBattleConfiguration(BattleConfigurationEvent e) =>
        _collectableManager.OnCollectableConfigReceived(e.CollectableConfigStorage.Value);
}
