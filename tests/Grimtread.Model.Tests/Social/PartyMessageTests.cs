/*
 * Sends party messages through PartyMessageParam and checks what arrives. Each round trip assigns
 * a message to Value, turns the parameter into text bytes with Bytes, feeds them to a new
 * parameter with ReadFrom and reads Value back. Everything builds a message with its fields
 * filled, so whatever is missing at the receiving end was left out by the message type. Text turns
 * values into JSON so that lists and nested objects are compared by content.
 */
using Grimtread.Model.Battle;
using Grimtread.Model.Maps;
using Grimtread.Model.MatchMaking;
using Grimtread.Model.Messages;
using Grimtread.Model.Social;
using Grimtread.Model.Vehicles;
using Vek.Core.Json;
using Vek.Testing;
using Activity = Grimtread.Model.Social.PartyMemberInfo.Activity;
using MessageType = Grimtread.Model.Social.PartyMessage.MessageType;

namespace Grimtread.Model.Tests.Social;

public sealed class PartyMessageTests
{
    private static readonly BattleRotationInfo Rotation =
        new(GameMode.BattleRoyal, GameModifier.ItemRage, TeamMode.Couple, MapConfig.Identifier.BattleRoyal01);

    [Theory]
    [InlineData(MessageType.UserText, "UserText SentTimestamp")]
    [InlineData(MessageType.PredefinedPhrase, "PredefinedPhraseId")]
    [InlineData(MessageType.ActivityChanged, "Activity BattleRotations SelectedBattleRotation")]
    [InlineData(MessageType.VehicleChosen, "VehicleConfigId VehicleLevel VehicleTrophies")]
    [InlineData(MessageType.BattleOpponent, "BattleOpponent")]
    [InlineData(MessageType.GameModeChosen, "SelectedBattleRotation")]
    [InlineData(MessageType.RequestCurrentState, "")]
    [InlineData(
        MessageType.ReportCurrentState,
        "Activity VehicleConfigId VehicleLevel VehicleTrophies PlayerTrophies PlayerLeague BattleOpponent PlayerVehicles BattleRotations "
        + "SelectedBattleRotation")]
    [InlineData(MessageType.SuggestMode, "GameMode TargetUserId")]
    [InlineData(MessageType.SuggestVehicle, "VehicleConfigId TargetUserId")]
    [InlineData(MessageType.SuggestMember, "TargetUserId")]
    [InlineData(MessageType.CancelInvite, "TargetUserId")]
    public void A_message_contains_only_the_fields_of_its_type(MessageType type, string fields)
    {
        // The parameter first holds a full ReportCurrentState message and is then given the
        // message under test. A field left over from the first value would show up in the received
        // message and fail the comparison.
        var sent = Everything(type);
        var param = new PartyMessageParam { Value = Everything(MessageType.ReportCurrentState) };
        param.Value = sent;
        var received = new PartyMessageParam().ReadFrom(param.Bytes()).Value;

        // A message with the same sender and type but nothing else set serves as the baseline: a
        // writable property that differs from it after the trip must have been carried by the
        // bytes.
        var silent = new PartyMessage(5, type);
        var said = typeof(PartyMessage).GetProperties()
            .Where(field => field.CanWrite && Text(field.GetValue(received)) != Text(field.GetValue(silent)))
            .ToList();
        // The names are joined in the order reflection returns them, so the expected strings
        // follow the property order of PartyMessage. Reordering its properties can fail this line
        // with the wire format unchanged.
        Assert.Equal(fields, string.Join(' ', said.Select(field => field.Name)));
        Assert.All(said, field => Assert.Equal(Text(field.GetValue(sent)), Text(field.GetValue(received))));
    }

    [Fact]
    public void Only_a_ready_member_sends_its_available_battles()
    {
        // Everything sets BattleReady, for which the theory above expects both rotation fields to
        // arrive. With Idle the same message type arrives with an empty list and a null selection,
        // although the sender had filled both.
        var idle = Everything(MessageType.ActivityChanged);
        idle.Activity = Activity.Idle;
        var received = new PartyMessageParam().ReadFrom(new PartyMessageParam { Value = idle }.Bytes()).Value;
        Assert.Equal((Activity.Idle, 0, null), (received.Activity, received.BattleRotations.Count, received.SelectedBattleRotation));
    }

    [Fact]
    public void A_message_without_a_type_is_refused_on_both_ends()
    {
        // On the sending side the Value setter already refuses the type, before any bytes are
        // made.
        Assert.Throws<ArgumentOutOfRangeException>(() => new PartyMessageParam { Value = new PartyMessage(5, MessageType.Undefined) });

        var bytes = new PartyMessageParam { Value = new PartyMessage(5, MessageType.RequestCurrentState) }.Bytes();
        // The sender id 5 and the type 07 are visible in the bytes. Replacing 07 with 0D gives a
        // type that is not known; ReadFrom still accepts it, and the exception comes only when
        // Value is read.
        Assert.Equal("00 00 05 00 00 00 07 00 00", bytes);
        var unknown = new PartyMessageParam().ReadFrom(bytes.Replace("07", "0D"));
        Assert.Throws<ArgumentOutOfRangeException>(() => unknown.Value);
    }

    [Fact]
    public void A_member_may_have_no_place_in_a_battle_yet()
    {
        using var log = new LogCapture();
        var report = Everything(MessageType.ReportCurrentState);
        report.BattleOpponent = null;
        Assert.Null(new PartyMessageParam().ReadFrom(new PartyMessageParam { Value = report }.Bytes()).Value.BattleOpponent);
        Assert.Empty(log.Errors);

        // A null opponent is normal inside a full report, but in a BattleOpponent message it is
        // the whole content. That case logs one error and still yields null instead of throwing.
        var offer = new PartyMessageParam { Value = new PartyMessage(5, MessageType.BattleOpponent) };
        Assert.Null(offer.Value.BattleOpponent);
        Assert.EndsWith("cannot be null at  PartyMemberInfo.Activity.ReadyForBattle", Assert.Single(log.Errors));
    }

    private static string Text(object? value) => value.ToJsonString(writeTypes: false);

    /// <summary>
    /// Values must differ from the defaults of PartyMessage, or the field would look as if it had
    /// not been sent. The trophies of 70,000 and 80,000 exceed 65,535, so a 16-bit field could not
    /// carry them.
    /// </summary>
    private static PartyMessage Everything(MessageType type) => new(5, type)
    {
        Activity = Activity.BattleReady,
        VehicleConfigId = VehicleConfig.Identifier.Sniper,
        GameMode = GameMode.ControlSectors,
        VehicleLevel = 6,
        VehicleTrophies = 70_000,
        PlayerTrophies = 80_000,
        PlayerLeague = 9,
        BattleOpponent = new BattleOpponent { UserId = 5, DailyMissions = [], WeeklyMissions = [] },
        PlayerVehicles = [new VehicleInfo { VehicleId = VehicleConfig.Identifier.MLRS, Level = 10, Trophies = 11 }],
        BattleRotations = [Rotation, Rotation],
        SelectedBattleRotation = Rotation,
        PredefinedPhraseId = 12,
        UserText = "Forward!",
        SentTimestamp = 13,
        TargetUserId = 14,
    };
}
