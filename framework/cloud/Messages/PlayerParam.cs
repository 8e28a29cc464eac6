using Vek.Network.TransmitProtocol;

namespace Vek.Cloud.Messages;

/// <summary>The player information that is visible to other players.</summary>
public sealed class PlayerParam : ParamsCollection
{
    /// <summary>The ID of the player's connection.</summary>
    public readonly IntParam PlayerIdentifier = new();

    /// <summary>Ping in milliseconds.</summary>
    public readonly IntParam Ping = new(isOptional: true);
    public readonly StringParam Name = new(isOptional: true);
    public readonly IntParam UserId = new(isOptional: true);
}
