using Vek.Cloud.Players;

namespace Grimtread.Server.Players.Inventories;

/// <summary>Registers inventory items whose values live in the saved profile.</summary>
internal static class InventoryExtensions
{
    /// <summary>An item that only the server changes.</summary>
    public static InventoryItem<T> ServerItem<T>(
        this Inventory inventory, short id, DelegatedInventoryItem<T>.GetDelegate get, DelegatedInventoryItem<T>.SetDelegate set) =>
        new DelegatedInventoryItem<T>(inventory, id, get, set, Inventory.PropertyType.AlwaysHasChangesAfterSet);

    /// <summary>An item that the client may set too.</summary>
    public static InventoryItem<T> ClientItem<T>(
        this Inventory inventory, short id, DelegatedInventoryItem<T>.GetDelegate get, DelegatedInventoryItem<T>.SetDelegate set) =>
        new DelegatedInventoryItem<T>(inventory, id, get, set, Inventory.PropertyType.InstantSync);
}
