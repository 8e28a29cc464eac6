using Vek.Cloud.Messages;
using Vek.Core.Registry;
using Vek.Network;
using Vek.Network.Client;
using Vek.Network.TransmitProtocol;

namespace Vek.Cloud.Client.Inventory;

/// <summary>The client's copy of the player's server inventory. The server's values for unregistered items are dropped.</summary>
public sealed class InventoryManager : BaseManager<InventoryManager>
{
    private readonly Dictionary<short, IInventoryItem> _items = [];

    public InventoryManager() => _ = new NetworkEventObserver<InventorySyncEvent>(OnInventorySyncEvent);

    /// <summary>True while the first battle runs without a lobby server; <see cref="Sync"/> sends nothing then.</summary>
    public bool IsIsolatedTutorial { get; set; }

    /// <summary>Asks the server to hold back, or to resume, its inventory events.</summary>
    public bool IsSuspended
    {
        set => new SendRequestTask(new InventorySetupRequest { IsInventorySuspended = { Value = value } }).Launch();
    }

    /// <summary>Returns the item of this code and registers it on first use. Throws when it is registered with another type.</summary>
    public InventoryItem<T> GetInventoryItem<T>(short inventoryItemCode)
    {
        if (!_items.TryGetValue(inventoryItemCode, out var item))
            _items[inventoryItemCode] = item = new InventoryItem<T>();

        return (InventoryItem<T>)item;
    }

    /// <param name="handler">Receives the new and the old value.</param>
    public void Register<T>(short inventoryItemCode, Action<T, T> handler) => GetInventoryItem<T>(inventoryItemCode).OnChange += handler;

    public void Unregister<T>(short inventoryItemCode, Action<T, T> handler) => GetInventoryItem<T>(inventoryItemCode).OnChange -= handler;

    /// <summary>Sends every initialised item to the server, which accepts those that a client may write.</summary>
    public void Sync()
    {
        if (IsIsolatedTutorial)
            return;

        // The default value of an item that has not been received yet would overwrite the saved one.
        var items = _items.Where(pair => pair.Value is { IsInitialized: true, Value: not null }).ToList();
        if (items.Count == 0)
            return;

        var request = NetworkPool.GetOperation<InventorySyncRequest>();
        foreach (var (code, item) in items)
            request.Items.Add(new ShortParam { Value = code }, new UniversalParam { Value = item.Value });

        new SendRequestTask(request).Launch();
    }

    /// <summary>Applies the event's items in order. A value of the wrong type throws and leaves the remaining items unapplied.</summary>
    public void OnInventorySyncEvent(InventorySyncEvent e)
    {
        foreach (var (code, value) in e.Items.Params)
        {
            if (_items.TryGetValue(code.Value, out var item))
                item.Value = value.Value;
        }

        new InventoryUpdatedEvent().Launch();
    }
}
