namespace Vek.Cloud.Players;

/// <summary>
/// A typed inventory item, marked as changed when it is set to a different value. Lists compare by reference, so call
/// <see cref="MakeChanged"/> after modifying one in place.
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

    /// <summary>True if the client's copy is out of date, including before the first sync.</summary>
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

    /// <summary>The boxed value. The setter requires a T.</summary>
    object? IInventoryItem.Value
    {
        get => Value;
        set => Value = (T)value!;
    }

    protected abstract T StoredValue { get; set; }

    public void MakeChanged() => HasChanges = true;

    public void OnSync() => HasChanges = false;
}

/// <summary>An inventory item that stores its own value.</summary>
public sealed class SimpleInventoryItem<T>(Inventory inventory, short itemId, Inventory.PropertyType type = Inventory.PropertyType.Default)
    : InventoryItem<T>(inventory, itemId, type)
{
    protected override T StoredValue { get; set; } = default!;
}

/// <summary>An inventory item whose value is stored elsewhere, such as in the saved profile.</summary>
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
