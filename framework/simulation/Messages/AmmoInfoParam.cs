/*
 * Carries one ammo object's changes to the clients inside a GameInfoEvent. Only the ID is
 * mandatory; an optional field left unset means that nothing changed, not that the value is zero
 * or false. Vectors and timings are squeezed into the ranges of Converters, so larger values
 * arrive clamped.
 */
using Vek.Network.TransmitProtocol;

namespace Vek.Simulation.Messages;

public sealed class AmmoInfoParam : InfoParam
{
    public readonly ShortParam AmmoId = new();
    public readonly IntParam AmmoConfigId = new(isOptional: true);
    public readonly IntParam OwnerCharacterId = new(isOptional: true);
    public readonly ByteParam OwnerId = new(isOptional: true);
    public readonly BoolParam IsAlive = new(isOptional: true);
    /// <summary>
    /// Each component is limited to -350 to 350, so (400, 20) arrives as about (350, 20).
    /// </summary>
    public readonly ShortVector2Param AimPoint = Converters.Optional(Converters.PositionConverter);
    public readonly ShortVector2Param StartPosition = Converters.Optional(Converters.PositionConverter);
    public readonly ShortVector2Param FinishPosition = Converters.Optional(Converters.PositionConverter);
    /// <summary>
    /// Limited to -200 to 200 per component, so clamping one component of a faster shot also
    /// changes its direction.
    /// </summary>
    public readonly ShortVector2Param Velocity = Converters.Optional(Converters.Ammo.VelocityConverter);
    public readonly BoolParam IsTargetLocked = new(isOptional: true);
    public readonly BoolParam IsTargetPredicted = new(isOptional: true);
    public readonly BoolParam IsTargetDefined = new(isOptional: true);
    public readonly ShortParam TargetObstacleId = new(isOptional: true);
    public readonly IntParam TargetCharacterId = new(isOptional: true);
    public readonly LongParam CreationTimestamp = new(isOptional: true);
    public readonly LongParam HitTimestamp = new(isOptional: true);
    /// <summary>
    /// In seconds, from 0 to 30; a delay of 45 would arrive as 30.
    /// </summary>
    public readonly ShortFloatParam LandingAfter = new(Converters.Grenade.TimeConverter, isOptional: true);
    public readonly ShortFloatParam ExplosionAfter = new(Converters.Grenade.TimeConverter, isOptional: true);
    public readonly BoolParam Triggered = new(isOptional: true);
    public readonly ShortFloatParam FillRatio = new(Converters.ZeroOneConverter, isOptional: true);
    public readonly ByteParam ShotIndex = new(isOptional: true);
    public readonly StringParam UserData = new(isOptional: true);
    public readonly DataTableParam ExtendedUserData = new(isOptional: true);
}
