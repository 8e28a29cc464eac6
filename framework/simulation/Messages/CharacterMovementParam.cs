/*
 * Takes a snapshot of a CharacterMovementData for sending, leaving out values that are not due, to
 * keep the frequent unreliable requests small.
 */
using Vek.Core.Time;
using Vek.Network.TransmitProtocol;

namespace Vek.Simulation.Messages;

/// <summary>A character's movement as reported by its client: the recently changed values, and the aim.</summary>
public sealed class CharacterMovementParam : InfoParam
{
    public readonly IntParam CharacterId = new();
    public readonly ShortVector2Param Position = Converters.Optional(Converters.PositionConverter);
    public readonly ShortDirectionParam Direction = new(isOptional: true);
    public readonly ShortVector2Param Aim = Converters.Optional(Converters.AimConverter);
    public readonly BoolParam IsAiming = new(isOptional: true);
    public readonly ShortVector2Param MoveInput = Converters.Optional(Converters.MoveInputConverter);

    /// <summary>The client's estimate of the server time, in milliseconds.</summary>
    public readonly LongParam Timestamp = new();

    /// <summary>Game-specific data.</summary>
    public readonly ByteParam UserData = new(isOptional: true);

    /// <summary>
    /// Only sets fields and never clears them, so the instance must be empty beforehand. Each
    /// TrySetParam also records the send: a change at 0 ms goes out on every call until 250 ms,
    /// then again about 500 ms after the last send.
    /// </summary>
    public void Set(int characterId, CharacterMovementData movementData)
    {
        CharacterId.Value = characterId;
        Timestamp.Value = TimeInfo.GlobalTimestamp;
        movementData.Position.TrySetParam(Position);
        movementData.Direction.TrySetParam(Direction);
        // Aim skips the repeat logic: a nonzero aim goes into every report, and a zero aim is left
        // out.
        if (!movementData.Aim.Value.IsZero)
            Aim.Value = movementData.Aim.Value;

        IsAiming.Value = movementData.IsAiming;
        movementData.MoveInput.TrySetParam(MoveInput);
        movementData.UserData.TrySetParam(UserData);
    }
}
