namespace Vek.Cloud.Client.Inventory;

/// <summary>The untyped view of an inventory item, through which it is synchronised.</summary>
internal interface IInventoryItem
{
    /// <summary>
    /// The item's value. Writing one of another type throws before anything is stored; exceptions of change handlers are logged.
    /// </summary>
    object? Value { get; set; }

    bool IsInitialized { get; }
}
