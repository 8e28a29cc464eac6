using Vek.Network.TransmitProtocol;

namespace Vek.Cloud.Messages;

/// <summary>A player as the others see him.</summary>
public sealed class PlayerParam : ParamsCollection
{
    /// <summary>The id of the player's connection.</summary>
    public readonly IntParam PlayerIdentifier = new();

    /// <summary>In milliseconds.</summary>
    public readonly IntParam Ping = new(isOptional: true);
    public readonly StringParam Name = new(isOptional: true);
    public readonly IntParam UserId = new(isOptional: true);
}
