namespace Vek.Cloud.Players;

/// <summary>One value that the player's client has a copy of.</summary>
public interface IInventoryItem
{
    /// <summary>Names the item on both ends.</summary>
    short ItemId { get; }

    bool IsReadOnlyForClient { get; }

    /// <summary>The client's copy is not up to date.</summary>
    bool HasChanges { get; }

    object? Value { get; set; }

    void OnSync();
}
