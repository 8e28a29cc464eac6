using Vek.Core.Logging;

namespace Vek.Cloud.Players;

/// <summary>A player's replicated values. Changes on the server are sent to the client automatically.</summary>
public sealed class Inventory(Actor actor)
{
    private readonly Dictionary<short, IInventoryItem> _items = [];

    /// <summary>Replication options of an inventory item.</summary>
    [Flags]
    public enum PropertyType
    {
        /// <summary>The client may set the item, and changes are sent once per second.</summary>
        Default = 0,

        ReadOnlyForClient = 1,

        /// <summary>Changes are sent within 100 ms.</summary>
        InstantSync = 2,

        /// <summary>
        /// Combines <see cref="ReadOnlyForClient"/> and <see cref="InstantSync"/>, and treats setting an equal value as a change.
        /// </summary>
        AlwaysHasChangesAfterSet = 3,
    }

    public IReadOnlyDictionary<short, IInventoryItem> Items => _items;

    /// <summary>True while the client has paused inventory updates.</summary>
    public bool IsSuspended { get; set; }

    public void RegisterItem(IInventoryItem item)
    {
        if (!_items.TryAdd(item.ItemId, item))
            Log.Error($"Inventory RegisterItem key = {item.ItemId} allready added");
    }

    /// <summary>Unregisters every item.</summary>
    public void Clear() => _items.Clear();

    /// <summary>
    /// Schedules a sync within 100 ms: of all items if <paramref name="fullSync"/> is set, otherwise of the changed ones.
    /// </summary>
    public void SyncData(bool fullSync) => FindComponent()?.SyncData(actor, fullSync);

    /// <summary>Syncs immediately: all items if <paramref name="fullSync"/> is set, otherwise the changed ones.</summary>
    public void InstantSyncData(bool fullSync) => FindComponent()?.InstantSyncData(actor, fullSync);

    /// <summary>Applies a value from the client, unless the item is read-only for it.</summary>
    public void SetItemValue(short itemKey, object value)
    {
        if (!_items.TryGetValue(itemKey, out var item))
            Log.PeerError($"Cannot find inventory item with itemKey = {itemKey} to set value");
        else if (!item.IsReadOnlyForClient)
            item.Value = value;
    }

    // A player who is moving to a group or battle receives the changes after returning.
    private InventoryComponent? FindComponent()
    {
        var context = actor.Peer?.Context;
        var component = context?.GetComponent<InventoryComponent>();
        if (component == null)
            Log.Error("Cannot send inventory changes, no inventoryComponent in " + context);

        return component;
    }
}
