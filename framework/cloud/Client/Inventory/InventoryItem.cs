using Vek.Core.Logging;

namespace Vek.Cloud.Client.Inventory;

/// <summary>The client's copy of one value of the player's server inventory.</summary>
public sealed class InventoryItem<T> : IInventoryItem
{
    private T _value = default!;

    /// <summary>Raised with the new and the old value on every write, even of an equal value.</summary>
    public event Action<T, T>? OnChange;

    /// <summary>True once the first write has completed, its handlers included.</summary>
    public bool IsInitialized { get; private set; }

    /// <summary>
    /// The item's value. Reading it before it is initialised logs an error. A local write reaches the server with the next sync.
    /// </summary>
    public T Value
    {
        get
        {
            Log.Assert(IsInitialized, "ERROR: trying to use non-initialized inventory item!");
            return _value;
        }
        set
        {
            var oldValue = _value;
            _value = value;
            OnChange?.Invoke(value, oldValue);
            IsInitialized = true;
        }
    }

    /// <summary>The value, or the default of T before it is initialised. Logs no error.</summary>
    public T? ValueOrDefault => _value;

    object? IInventoryItem.Value
    {
        get => Value;
        set => SetFromServer((T)value!);
    }

    private void SetFromServer(T value)
    {
        var oldValue = _value;
        _value = value;
        foreach (var handler in Delegate.EnumerateInvocationList(OnChange))
        {
            try
            {
                handler(value, oldValue);
            }
            catch (Exception exception)
            {
                Log.Error(exception);
            }
        }

        IsInitialized = true;
    }
}
