namespace Vek.Cloud.Players;

/// <summary>A value that is replicated to the player's client.</summary>
public interface IInventoryItem
{
    /// <summary>The ID of the item on both client and server.</summary>
    short ItemId { get; }

    bool IsReadOnlyForClient { get; }

    /// <summary>True if the client's copy is out of date.</summary>
    bool HasChanges { get; }

    object? Value { get; set; }

    void OnSync();
}
