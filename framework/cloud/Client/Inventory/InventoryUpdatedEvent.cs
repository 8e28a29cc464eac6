using Vek.Core.Events;

namespace Vek.Cloud.Client.Inventory;

/// <summary>All items of one inventory event from the server have been applied.</summary>
public sealed class InventoryUpdatedEvent : Event;
