namespace Vek.Cloud.Players;

/// <summary>
/// A typed item. Setting another value than the current one marks it changed. Two lists are different values even when they hold the same:
/// for what changes in place there is <see cref="MakeChanged"/>.
/// </summary>
public abstract class InventoryItem<T> : IInventoryItem
{
    private readonly Inventory _inventory;
    private readonly bool _isInstantSync;
    private readonly bool _isAlwaysHasChangesAfterSet;

    protected InventoryItem(Inventory inventory, short itemId, Inventory.PropertyType type)
    {
        _inventory = inventory;
        ItemId = itemId;
        IsReadOnlyForClient = type.HasFlag(Inventory.PropertyType.ReadOnlyForClient);
        _isInstantSync = type.HasFlag(Inventory.PropertyType.InstantSync);
        _isAlwaysHasChangesAfterSet = type.HasFlag(Inventory.PropertyType.AlwaysHasChangesAfterSet);
        inventory.RegisterItem(this);
    }

    public short ItemId { get; }

    public bool IsReadOnlyForClient { get; }

    /// <summary>Also before the first sync: the client does not know the item yet.</summary>
    public bool HasChanges { get; private set; } = true;

    public T Value
    {
        get => StoredValue;
        set
        {
            if (!EqualityComparer<T>.Default.Equals(StoredValue, value))
            {
                StoredValue = value;
                HasChanges = true;
            }

            HasChanges |= _isAlwaysHasChangesAfterSet;
            if (HasChanges && _isInstantSync)
                _inventory.SyncData(false);
        }
    }

    /// <summary>Takes only a T.</summary>
    object? IInventoryItem.Value
    {
        get => Value;
        set => Value = (T)value!;
    }

    protected abstract T StoredValue { get; set; }

    public void MakeChanged() => HasChanges = true;

    public void OnSync() => HasChanges = false;
}

/// <summary>An item that keeps its value itself.</summary>
public sealed class SimpleInventoryItem<T>(Inventory inventory, short itemId, Inventory.PropertyType type = Inventory.PropertyType.Default)
    : InventoryItem<T>(inventory, itemId, type)
{
    protected override T StoredValue { get; set; } = default!;
}

/// <summary>An item whose value lives elsewhere, such as in the saved profile.</summary>
public sealed class DelegatedInventoryItem<T>(
    Inventory inventory,
    short itemId,
    DelegatedInventoryItem<T>.GetDelegate getValue,
    DelegatedInventoryItem<T>.SetDelegate setValue,
    Inventory.PropertyType type = Inventory.PropertyType.Default)
    : InventoryItem<T>(inventory, itemId, type)
{
    public delegate T GetDelegate();

    public delegate void SetDelegate(T value);

    protected override T StoredValue
    {
        get => getValue();
        set => setValue(value);
    }
}
