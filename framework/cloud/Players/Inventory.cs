using Vek.Core.Logging;

namespace Vek.Cloud.Players;

/// <summary>What a player owns, as far as the client must know it. The server's values go to the client by themselves.</summary>
public sealed class Inventory(Actor actor)
{
    private readonly Dictionary<short, IInventoryItem> _items = [];

    /// <summary>How an item behaves.</summary>
    [Flags]
    public enum PropertyType
    {
        /// <summary>The client may set the item, and changes travel once a second.</summary>
        Default = 0,

        ReadOnlyForClient = 1,

        /// <summary>Changes travel within a tenth of a second.</summary>
        InstantSync = 2,

        /// <summary>Both, and setting an equal value counts as a change too.</summary>
        AlwaysHasChangesAfterSet = 3,
    }

    public IReadOnlyDictionary<short, IInventoryItem> Items => _items;

    /// <summary>The client wants to hear nothing for now.</summary>
    public bool IsSuspended { get; set; }

    public void RegisterItem(IInventoryItem item)
    {
        if (!_items.TryAdd(item.ItemId, item))
            Log.Error($"Inventory RegisterItem key = {item.ItemId} allready added");
    }

    /// <summary>Unregisters every item.</summary>
    public void Clear() => _items.Clear();

    /// <summary>Has the changes sent within a tenth of a second, or everything.</summary>
    public void SyncData(bool fullSync) => FindComponent()?.SyncData(actor, fullSync);

    /// <summary>Sends the changes now, or everything.</summary>
    public void InstantSyncData(bool fullSync) => FindComponent()?.InstantSyncData(actor, fullSync);

    /// <summary>Takes over a value from the client, unless the item isn't the client's to set.</summary>
    public void SetItemValue(short itemKey, object value)
    {
        if (!_items.TryGetValue(itemKey, out var item))
            Log.Error($"Cannot find inventory item with itemKey = {itemKey} to set value");
        else if (!item.IsReadOnlyForClient)
            item.Value = value;
    }

    // A player on the way into a group or a battle hears of the changes on the way back.
    private InventoryComponent? FindComponent()
    {
        var context = actor.Peer?.Context;
        var component = context?.GetComponent<InventoryComponent>();
        if (component == null)
            Log.Error("Cannot send inventory changes, no inventoryComponent in " + context);

        return component;
    }
}
