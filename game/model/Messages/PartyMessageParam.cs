/*
 * Converts a party message between its record and a set of mostly optional wire fields. ContentOf
 * maps a message's type, and for ActivityChanged also its activity, to flags for the fields in
 * use; the setter and the getter both follow it, so writing and reading stay in step. The setter
 * clears the old fields and fills the flagged ones, while the getter restores type and activity
 * first, because the flags depend on them, and then copies the rest. ParamRegistrator registers
 * the class for PartyMessage, which lets PartyMessageRequest put a message in its general payload.
 */
using Grimtread.Model.MatchMaking;
using Grimtread.Model.Social;
using Vek.Core.Logging;
using Vek.Network.TransmitProtocol;
using Activity = Grimtread.Model.Social.PartyMemberInfo.Activity;
using MessageType = Grimtread.Model.Social.PartyMessage.MessageType;

namespace Grimtread.Model.Messages;

/// <summary>Carries a <see cref="PartyMessage"/>, with only the fields that its type uses.</summary>
public sealed class PartyMessageParam : RecordParam<PartyMessage>
{
    /// <summary>
    /// Fields go out in declaration order, so moving or inserting one changes the format for both
    /// ends.
    /// </summary>
    private readonly IntParam _authorUserId = new();
    /// <summary>
    /// Required, unlike most fields, because without the type the reader can't tell which others
    /// apply.
    /// </summary>
    private readonly PartyMessageTypeParam _messageType = new();
    private readonly PartyMemberActivityParam _memberActivity = new(isOptional: true);
    private readonly StringParam _userText = new(isOptional: true);
    private readonly ByteParam _predefinedPhraseId = new(isOptional: true);
    private readonly VehicleConfigIdParam _vehicleConfigId = new(isOptional: true);
    private readonly ByteParam _vehicleLevel = new(isOptional: true);
    private readonly IntParam _vehicleTrophies = new(isOptional: true);
    private readonly IntParam _playerTrophies = new(isOptional: true);
    private readonly ByteParam _playerLeague = new(isOptional: true);
    /// <summary>
    /// Holds at most 255 entries. As an ArrayParam it is sent even for types that don't use it,
    /// then as an empty list.
    /// </summary>
    private readonly ArrayParam<VehicleInfoParam> _playerVehicles = new(byte.MaxValue);
    private readonly BattleOpponentParam _battleOpponent = new() { IsOptional = true };
    private readonly GameModeParam _gameModeParam = new(isOptional: true);
    private readonly LongParam _sendedTime = new(isOptional: true);
    private readonly IntParam _targetUserId = new(isOptional: true);
    private readonly ArrayParam<BattleRotationInfoParam> _battleRotations = new(byte.MaxValue);
    private readonly BattleRotationInfoParam _selectedBattleRotation = new() { IsOptional = true };

    /// <summary>
    /// Groups of fields that travel together. The flags are worked out separately at each end and
    /// never sent, so their numbers may change as long as each stays a distinct power of two.
    /// </summary>
    [Flags]
    private enum Content
    {
        /// <summary>
        /// HasFlag returns true for zero on every value, so this member can't be tested that way.
        /// </summary>
        Nothing = 0,
        Text = 1,
        Phrase = 2,
        Activity = 4,
        Vehicle = 8,
        /// <summary>
        /// Separate from Vehicle because SuggestVehicle names a vehicle without its level and
        /// trophies.
        /// </summary>
        VehicleProgress = 16,
        Player = 32,
        Opponent = 64,
        Mode = 128,
        Target = 256,
        ChosenRotation = 512,
        Rotations = 1024,
    }

    /// <summary>The message. Throws if its type is undefined or unknown.</summary>
    public override PartyMessage Value
    {
        get
        {
            // Activity must be set before ContentOf runs. For ActivityChanged with BattleReady the
            // flags are 4 + 512 + 1024 = 1540; with the activity still Undefined they would be 4,
            // and the rotations would be dropped.
            var message = new PartyMessage(_authorUserId.Value, _messageType.Value)
            {
                Activity = _memberActivity.IsInitialized ? _memberActivity.Value : Activity.Undefined,
            };
            var content = ContentOf(message);
            // The timestamp travels only with user text; a predefined phrase arrives without one.
            if (content.HasFlag(Content.Text))
                (message.UserText, message.SentTimestamp) = (_userText.Value, _sendedTime.Value);

            if (content.HasFlag(Content.Phrase))
                message.PredefinedPhraseId = _predefinedPhraseId.Value;

            if (content.HasFlag(Content.Vehicle))
                message.VehicleConfigId = _vehicleConfigId.Value;

            if (content.HasFlag(Content.VehicleProgress))
                (message.VehicleLevel, message.VehicleTrophies) = (_vehicleLevel.Value, _vehicleTrophies.Value);

            if (content.HasFlag(Content.Player))
            {
                (message.PlayerTrophies, message.PlayerLeague) = (_playerTrophies.Value, _playerLeague.Value);
                message.PlayerVehicles = _playerVehicles.Params.Values<VehicleInfo>();
            }

            // A ReportCurrentState without an opponent is normal and passes silently. For the
            // BattleOpponent type a missing one is logged, and the message is still returned.
            if (content.HasFlag(Content.Opponent) && _battleOpponent.IsInitialized)
                message.BattleOpponent = _battleOpponent.Value;
            else if (message.Type == MessageType.BattleOpponent)
                Log.Error("_battleOpponentData.Value cannot be null at  PartyMemberInfo.Activity.ReadyForBattle");

            if (content.HasFlag(Content.Mode))
                message.GameMode = _gameModeParam.Value;

            if (content.HasFlag(Content.Target))
                message.TargetUserId = _targetUserId.Value;

            if (content.HasFlag(Content.ChosenRotation) && _selectedBattleRotation.IsInitialized)
                message.SelectedBattleRotation = _selectedBattleRotation.Value;

            // The sender's null list arrives as an empty one, since SetValues writes no entries
            // for null.
            if (content.HasFlag(Content.Rotations))
                message.BattleRotations = _battleRotations.Params.Values<BattleRotationInfo>();

            return message;
        }

        set
        {
            // Runs before Cleanup, so a message of an unknown type throws while the previous
            // fields are still intact.
            var content = ContentOf(value);
            Cleanup(); // clears the previous message's fields
            (_authorUserId.Value, _messageType.Value) = (value.AuthorUserId, value.Type);
            if (content.HasFlag(Content.Activity))
                _memberActivity.Value = value.Activity;

            if (content.HasFlag(Content.Text))
                (_userText.Value, _sendedTime.Value) = (value.UserText, value.SentTimestamp);

            if (content.HasFlag(Content.Phrase))
                _predefinedPhraseId.Value = value.PredefinedPhraseId;

            if (content.HasFlag(Content.Vehicle))
                _vehicleConfigId.Value = value.VehicleConfigId;

            // The level is cut to a byte, so 300 would arrive as 44; trophies keep their full
            // integer.
            if (content.HasFlag(Content.VehicleProgress))
                (_vehicleLevel.Value, _vehicleTrophies.Value) = ((byte)value.VehicleLevel, value.VehicleTrophies);

            if (content.HasFlag(Content.Player))
            {
                (_playerTrophies.Value, _playerLeague.Value) = (value.PlayerTrophies, (byte)value.PlayerLeague);
                _playerVehicles.SetValues(value.PlayerVehicles);
            }

            // A null opponent leaves the field uninitialized, which the getter checks before
            // reading it.
            if (content.HasFlag(Content.Opponent) && value.BattleOpponent != null)
                _battleOpponent.Value = value.BattleOpponent;

            // Only SuggestMode sends the mode itself; GameModeChosen sends the selected rotation
            // instead.
            if (content.HasFlag(Content.Mode))
                _gameModeParam.Value = value.GameMode;

            if (content.HasFlag(Content.Target))
                _targetUserId.Value = value.TargetUserId;

            if (content.HasFlag(Content.ChosenRotation) && value.SelectedBattleRotation != null)
                _selectedBattleRotation.Value = value.SelectedBattleRotation;

            if (content.HasFlag(Content.Rotations))
                _battleRotations.SetValues(value.BattleRotations);
        }
    }

    /// <summary>
    /// A new message type needs an arm here, or both getting and setting throw. The BattleReady arm
    /// must precede the plain ActivityChanged arm, which matches every activity.
    /// </summary>
    private static Content ContentOf(PartyMessage message) => message.Type switch
    {
        MessageType.UserText => Content.Text,
        MessageType.PredefinedPhrase => Content.Phrase,
        MessageType.ActivityChanged when message.Activity == Activity.BattleReady =>
            Content.Activity | Content.ChosenRotation | Content.Rotations,
        MessageType.ActivityChanged => Content.Activity,
        MessageType.VehicleChosen => Content.Vehicle | Content.VehicleProgress,
        MessageType.BattleOpponent => Content.Opponent,
        MessageType.GameModeChosen => Content.ChosenRotation,
        MessageType.RequestCurrentState => Content.Nothing,
        MessageType.ReportCurrentState =>
            Content.Activity | Content.Vehicle | Content.VehicleProgress | Content.Player | Content.Opponent
            | Content.ChosenRotation | Content.Rotations,
        MessageType.SuggestMode => Content.Mode | Content.Target,
        MessageType.SuggestVehicle => Content.Vehicle | Content.Target,
        MessageType.SuggestMember or MessageType.CancelInvite => Content.Target,
        _ => throw new ArgumentOutOfRangeException(nameof(message), message.Type, "A party message has one of the known types."),
    };

    public sealed class PartyMessageTypeParam(bool isOptional = false)
        : GenericByteParam<MessageType>(MessageType.Undefined, isOptional);

    /// <summary>
    /// Optional in the field above, because only ActivityChanged and ReportCurrentState carry an
    /// activity; for other types the getter falls back to Undefined.
    /// </summary>
    public sealed class PartyMemberActivityParam(bool isOptional = false)
        : GenericByteParam<Activity>(Activity.Undefined, isOptional);
}
