/*
 * Carries one collectable's changes to the clients inside a GameInfoEvent, where only the ID is
 * mandatory and unset fields mean no change.
 */
using Vek.Network.TransmitProtocol;

namespace Vek.Simulation.Messages;

public sealed class CollectableInfoParam : InfoParam
{
    public readonly ShortParam CollectableId = new();
    public readonly IntParam ConfigId = new(isOptional: true);
    /// <summary>
    /// Clamped to -350 to 350 per component.
    /// </summary>
    public readonly ShortVector2Param Position = Converters.Optional(Converters.PositionConverter);
    public readonly StringParam UserData = new(isOptional: true);
    public readonly IntParam CollectorPlayerId = new(isOptional: true);
    public readonly IntParam CollectorCharacterId = new(isOptional: true);
    public readonly DataTableParam ExtendedUserData = new(isOptional: true);
}
