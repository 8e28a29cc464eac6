/*
 * Carries one dynamic obstacle's changes to the clients inside a GameInfoEvent; apart from the ID,
 * unset fields mean no change.
 */
using Vek.Network.TransmitProtocol;

namespace Vek.Simulation.Messages;

public sealed class DynamicObstacleInfoParam : InfoParam
{
    public readonly ShortParam ObstacleId = new();
    public readonly ShortVector2Param Position = Converters.Optional(Converters.PositionConverter);
    public readonly ShortDirectionParam Direction = new(isOptional: true);
    public readonly ByteParam ControlledOwnerId = new(isOptional: true);
}
