namespace Vek.Cloud.Client;

/// <summary>The hero, or another member of the hero's room or group.</summary>
public interface IPlayer
{
    /// <summary>Raised on every write of the name, even of an equal one.</summary>
    event Action<IPlayer, string>? OnNameChanged;

    /// <summary>Raised on every write of the user id, even of an equal one.</summary>
    event Action<IPlayer, int>? OnUserIdChanged;

    /// <summary>Raised when the player has left permanently; all subscriptions to this object are dropped afterwards.</summary>
    event Action<IPlayer>? OnDisconnected;

    /// <summary>The identifier that the current server gave to the player's connection.</summary>
    int PlayerIdentifier { get; }

    /// <summary>The last reported ping in milliseconds, or -1 when unknown.</summary>
    int Ping { get; }

    bool Online { get; }

    bool IsMe { get; }

    /// <summary>Whether the player is the master of the current room.</summary>
    bool IsMaster { get; }

    string Name { get; }

    /// <summary>The game's own id of the player's account.</summary>
    int UserId { get; }
}
