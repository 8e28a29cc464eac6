/*
 * Compares a character's current state with the state last reported and puts the differences into
 * one pooled message. GenerateInfo checks the fields in turn, and the first field to be written
 * makes the local helper Any rent the message. The helpers Reliable and Movement decide whether
 * the whole message needs reliable delivery. The remembered values live in this object, so a call
 * affects what later calls consider changed. With onlyChanges false, the multipliers, the speed
 * adder and the user data are written regardless of their old values.
 */
using Vek.Core.Collections;
using Vek.Core.Geometry;
using Vek.Simulation.Messages;

namespace Vek.Simulation.Characters;

/// <summary>
/// Builds delta updates of a character for the clients. Movement, aim and lag may be sent unreliably; everything else is reliable.
/// </summary>
public sealed class CharacterReporter(Character character)
{
    // Multipliers and speeds change gradually, and smaller changes aren't worth sending.
    private const float MinChange = 0.01f;

    // These two start at impossible values, so that the first update is never empty.
    private Reported<byte> _ownerId = new(255);
    /// <summary>
    /// Compared through HasMoved instead of Reported, because it has a tolerance. A first
    /// multiplier of 1 differs from -1 by 2, well over MinChange, so it is sent.
    /// </summary>
    private float _healthMultiplier = -1;

    /// <summary>
    /// These fields are used without being constructed, which works because Reported is a value
    /// type. Keep them non-readonly: a call on a readonly struct field acts on a copy, and whatever
    /// the check remembers would be lost.
    /// </summary>
    private Reported<byte> _teamIndex;
    private Reported<CharacterType> _characterType;
    private Reported<byte> _damagerOwnerId;
    private Reported<int> _damagerCharacterId;
    private Reported<byte> _receivedDamageType;
    private Reported<bool> _trust;
    private Reported<short> _lag;
    private Reported<Vector2> _aim;
    private Reported<bool> _isAiming;
    private Reported<Vector2> _direction;
    private Reported<Vector2> _position;
    private Reported<Vector2> _moveInput;
    private Reported<int> _health;
    private Reported<int> _healthAdder;
    private Reported<int> _level;
    /// <summary>
    /// Both speeds start at 0, so a delta update omits them until they are more than 0.01 away from
    /// 0. A multiplier of 1 therefore goes into the first update, while an adder of 0 doesn't.
    /// </summary>
    private float _speedAdder;
    private float _speedMultiplier;
    private Reported<int> _characterConfigId;
    private Reported<long> _immortalTillTimestamp;
    private DataTable _userData = [];

    public Character Character { get; } = character;

    /// <summary>Builds the update. Returns null if <paramref name="onlyChanges"/> is set and nothing changed.</summary>
    public CharacterInfoParam? GenerateInfo(bool onlyChanges)
    {
        // Stays null until a check below writes a field, so an unchanged character costs no pooled
        // message.
        CharacterInfoParam? param = null;
        // Converted once, so that the value compared is exactly the value sent. The cast wraps
        // instead of throwing: 40000 becomes -25536.
        var lag = unchecked((short)Character.Lag);

        if (_teamIndex.HasChanged(Character.TeamIndex, onlyChanges))
            Reliable().TeamIndex.Value = Character.TeamIndex;
        if (_characterType.HasChanged(Character.CharacterType, onlyChanges))
            Reliable().CharacterType.Value = (byte)Character.CharacterType;
        if (_damagerOwnerId.HasChanged(Character.DamagerOwnerId, onlyChanges))
            Reliable().DamagerOwnerId.Value = Character.DamagerOwnerId;
        if (_damagerCharacterId.HasChanged(Character.DamagerCharacterId, onlyChanges))
            Reliable().DamagerCharacterId.Value = Character.DamagerCharacterId;
        if (_receivedDamageType.HasChanged(Character.ReceivedDamageType, onlyChanges))
            Reliable().ReceivedDamageType.Value = Character.ReceivedDamageType;
        if (_trust.HasChanged(Character.Trust, onlyChanges))
            Reliable().Trust.Value = Character.Trust;
        if (_lag.HasChanged(lag, onlyChanges))
            Any().Lag.Value = lag;
        // HasSettled is read only after HasChangedLately has run for the current value. When it is
        // true, this field makes the whole update reliable.
        if (_aim.HasChangedLately(Character.Aim, onlyChanges))
            Movement(_aim.HasSettled).Aim.Value = Character.Aim;
        if (_isAiming.HasChangedLately(Character.IsAiming, onlyChanges))
            Movement(_isAiming.HasSettled).IsAiming.Value = Character.IsAiming;
        if (_direction.HasChangedLately(Character.Direction, onlyChanges))
            Movement(_direction.HasSettled).Direction.Value = Character.Direction;
        if (_position.HasChangedLately(Character.Position, onlyChanges))
            Movement(_position.HasSettled).Position.Value = Character.Position;
        if (_health.HasChanged(Character.Health, onlyChanges))
            Reliable().Health.Value = Character.Health;
        if (_healthAdder.HasChanged(Character.HealthAdder, onlyChanges))
            Reliable().HealthAdder.Value = Character.HealthAdder;
        // The ref argument lets HasMoved store the new value in the field, but only when that
        // value is being sent.
        if (HasMoved(ref _healthMultiplier, Character.HealthMultiplier))
            Reliable().HealthMultiplier.Value = Character.HealthMultiplier;
        if (_level.HasChanged(Character.Level, onlyChanges))
            Reliable().Level.Value = Character.Level;
        if (HasMoved(ref _speedAdder, Character.SpeedAdder))
            Reliable().SpeedAdder.Value = Character.SpeedAdder;
        if (HasMoved(ref _speedMultiplier, Character.SpeedMultiplier))
            Reliable().SpeedMultiplier.Value = Character.SpeedMultiplier;
        if (_characterConfigId.HasChanged(Character.Config.ConfigId, onlyChanges))
            Reliable().CharacterConfigId.Value = Character.Config.ConfigId;
        if (_ownerId.HasChanged(Character.OwnerId, onlyChanges))
            Reliable().OwnerId.Value = Character.OwnerId;
        if (_moveInput.HasChangedLately(Character.MoveInput, onlyChanges))
            Movement(_moveInput.HasSettled).MoveInput.Value = Character.MoveInput;
        if (_immortalTillTimestamp.HasChanged(Character.ImmortalTillTimestamp, onlyChanges))
            Reliable().ImmortalTillTimestamp.Value = Character.ImmortalTillTimestamp;
        // A full update includes the table even when it equals the last one.
        if (!onlyChanges || !DataTable.Equals(_userData, Character.UserData))
        {
            // The comparison needs a separate snapshot. Keeping a reference to the character's own
            // table would make later edits in place look unchanged, because the table would be
            // compared with itself.
            _userData = Character.UserData.Clone();
            Reliable().UserData.Value = Character.UserData;
        }

        return param;

        // Returns the same message on each call within one GenerateInfo run. The character ID is
        // written here, so a message can't leave without it, whichever field was the first to
        // change.
        CharacterInfoParam Any()
        {
            if (param == null)
            {
                param = InfoPool.Rent<CharacterInfoParam>();
                param.CharacterId.Value = Character.CharacterId;
            }

            return param;
        }

        // Reliability belongs to the message, not to a field. If position and health change
        // together, the position travels reliably too, and no later step resets the flag.
        CharacterInfoParam Reliable()
        {
            Any().NeedReliable = true;
            return param!;
        }

        // A client skips the movement of a character whose initial state is still being resent, so the final value must be reliable.
        CharacterInfoParam Movement(bool hasSettled) => hasSettled ? Reliable() : Any();

        // Compares with the last value sent, not the last one seen, so slow drift still gets
        // through. After 1.000 was sent, 1.006 is skipped, but 1.012 is sent because the
        // difference has reached 0.012.
        bool HasMoved(ref float lastSent, float value)
        {
            if (onlyChanges && MathF.Abs(lastSent - value) <= MinChange)
                return false;

            lastSent = value;
            return true;
        }
    }
}
