/*
 * Carries one character's changes to the clients inside a GameInfoEvent. Everything but the ID is
 * optional, so a reader must check that a field is set before using it and otherwise keep the
 * value it knows.
 */
using Vek.Network.TransmitProtocol;

namespace Vek.Simulation.Messages;

public sealed class CharacterInfoParam : InfoParam
{
    public readonly IntParam CharacterId = new();
    public readonly ByteParam OwnerId = new(isOptional: true);
    public readonly IntParam CharacterConfigId = new(isOptional: true);
    public readonly ByteParam CharacterType = new(isOptional: true);
    public readonly ByteParam TeamIndex = new(isOptional: true);
    /// <summary>
    /// Each component is clamped to -350 to 350, the same range that CharacterMovementParam uses
    /// for the client's reports.
    /// </summary>
    public readonly ShortVector2Param Position = Converters.Optional(Converters.PositionConverter);
    public readonly ShortDirectionParam Direction = new(isOptional: true);
    /// <summary>
    /// Clamped to -50 to 50 per component, a narrower range than the position's.
    /// </summary>
    public readonly ShortVector2Param Aim = Converters.Optional(Converters.AimConverter);
    /// <summary>
    /// Clamped to -1 to 1 per component.
    /// </summary>
    public readonly ShortVector2Param MoveInput = Converters.Optional(Converters.MoveInputConverter);
    public readonly BoolParam IsAiming = new(isOptional: true);
    /// <summary>
    /// A set value of 0 is a real health of zero, whereas an unset field leaves the known health as
    /// it was.
    /// </summary>
    public readonly IntParam Health = new(isOptional: true);
    public readonly BoolParam Trust = new(isOptional: true);
    public readonly ShortParam Lag = new(isOptional: true);
    public readonly IntParam DamagerCharacterId = new(isOptional: true);
    public readonly ByteParam DamagerOwnerId = new(isOptional: true);
    public readonly ByteParam ReceivedDamageType = new(isOptional: true);
    public readonly LongParam ImmortalTillTimestamp = new(isOptional: true);
    public readonly DataTableParam UserData = new(isOptional: true);
    public readonly FloatParam HealthMultiplier = new(isOptional: true);
    public readonly IntParam HealthAdder = new(isOptional: true);
    public readonly IntParam Level = new(isOptional: true);
    public readonly FloatParam SpeedMultiplier = new(isOptional: true);
    public readonly FloatParam SpeedAdder = new(isOptional: true);
}
