using Vek.Cloud.Client.Inventory;
using Vek.Core.Events;
using Vek.Engine.Objects;

namespace Grimtread.Client.Lobby;

/// <summary>Base of widgets that show profile data: while enabled they redraw after every inventory update.</summary>
public abstract class InventoryWidget : Component
{
    private readonly EventObserver<InventoryUpdatedEvent> _inventoryObserver = new();

    public abstract void UpdateWidget();

    protected override void OnEnabled() => _inventoryObserver.Subscribe(OnInventoryUpdated);

    protected override void OnDisabled() => _inventoryObserver.Unsubscribe();

    private void OnInventoryUpdated(InventoryUpdatedEvent e) => UpdateWidget();
}
