/*
 * Compares records with their expected wire bytes and then reads those bytes back. Each case in
 * Records holds a parameter, a filled record and hex text; the single test assigns the record,
 * checks the bytes and reads them into the same parameter. Most numbers are the field's position
 * in decimal, so a changed order or width shows up as a wrong number at a known place.
 */
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle;
using Grimtread.Model.Bots;
using Grimtread.Model.Equipment;
using Grimtread.Model.Maps;
using Grimtread.Model.MatchMaking;
using Grimtread.Model.Messages;
using Grimtread.Model.Social;
using Grimtread.Model.Vehicles;
using Vek.Core.Configuration;
using Vek.Core.Json;
using Vek.Network.TransmitProtocol;
using Vek.Testing;

namespace Grimtread.Model.Tests.Messages;

/// <summary>
/// Tests the exact wire bytes of records. Each field's value is its position in the record, so swapped fields are detected.
/// </summary>
public sealed class RecordBytesTests
{
    /// <summary>
    /// A length of 4 and the characters of null: the form of an unset field that is written as
    /// JSON.
    /// </summary>
    private const string Null = "04 6E 75 6C 6C";

    /// <summary>
    /// Positions are decimal here and hex in the expected bytes: BattleRotationIdentifier, 22,
    /// starts with 16. Text follows the same idea: U is the 21st letter, though its byte is 55, and
    /// # has character code 35. VehicleTalents repeats 11, so its position yields a count and two
    /// shorts. Positions 30 to 32 are left unset and appear as a zero byte and two JSON nulls. The
    /// empty mission lists at 33 and 34 leave only zero counts.
    /// </summary>
    private static readonly BattleOpponent Opponent = new()
    {
        UserId = 1,
        UserCategory = UserCategory.C,
        CurrentLeague = 3,
        TotalTrophies = 4,
        VehicleRank = 5,
        VehicleTrophies = 6,
        VehicleLevel = 7,
        VehicleExp = 8,
        VehicleIdentifier = (VehicleConfig.Identifier)9,
        VehicleSkinId = 10,
        VehicleTalents = [11, 11],
        BodyGearIdentifier = (GearConfig.Identifier)12,
        CannonGearIdentifier = (GearConfig.Identifier)13,
        EngineGearIdentifier = (GearConfig.Identifier)14,
        CommanderIdentifier = (CommanderConfig.Identifier)15,
        BodyGearLevel = 16,
        CannonGearLevel = 17,
        EngineGearLevel = 18,
        CommanderLevel = 19,
        TeamIndex = 20,
        PlayerName = "U",
        BattleRotationIdentifier = 22,
        BotDifficulty = (BotConfig.BotDifficulty.Level)23,
        MapIdentifier = (MapConfig.Identifier)24,
        GameMode = (GameMode)25,
        GameModifier = (GameModifier)26,
        TeamMode = (TeamMode)27,
        TotalBattlesPlayed = 28,
        IsForceSingle = true,
        DailyMissions = [],
        WeeklyMissions = [],
        LobbyServerChannel = "#",
        PartyRole = (PartyRole)36,
        PartyToken = 37,
        WinStreak = 38,
        LoseStreak = 39,
        RestrictionMask = 40,
        GameModeGameIndex = 41,
    };

    /// <summary>
    /// A boolean can't carry its position, so neighbours differ instead: positions 18 to 21 are
    /// written as 01 00 01 00, where a swap of adjacent fields shows. Position 21 is unset and
    /// takes its default, which is why EnemyVehicleDamaged has 22. A field added in the middle
    /// would shift the later numbers.
    /// </summary>
    private static readonly OpponentResult Result = new()
    {
        UserId = 1,
        Points = 2,
        Kills = 3,
        Deaths = 4,
        Assists = 5,
        MaxKillStreak = 6,
        EnemyBaseDamaged = 7,
        HoldedCollecatableCount = 8,
        TotalCollectedCount = 9,
        TrophyChanged = 10,
        ExperienceChange = 11,
        TotalDamageDealed = 12,
        TotalDamageTaken = 13,
        GainedRegularTokens = 14,
        IsRankUp = true,
        RoundGold = 16,
        Place = 17,
        NeedValidation = true,
        FinishAsBot = false,
        IsWinner = true,
        EnemyVehicleDamaged = 22,
        AbilityEnemyVehicleDamaged = 23,
        AbilityEnemyBaseDamaged = 24,
        AbilityKills = 25,
        TotalShotsCount = 26,
        AbilityChargeCount = 27,
        AbilityLoadedCount = 28,
        AbilityUsageCount = 29,
        HitTargetShotsCount = 30,
        IsLeagueChanged = true,
        ControlPointsScore = 32,
        ControlPointsPercentScore = 33,
    };

    /// <summary>
    /// Text starts with its length and a list with its count, in one byte (02 for party members) or
    /// two (02 00 for vehicle talents). Width depends on the record, not only on the type: a map
    /// identifier takes one byte in BattleConfiguration, 07, but two in BattleOpponent, 18 00. In
    /// BattleResult, captured points are single bytes, 0A 0B, while team scores are shorts, 0C 00
    /// 0D 00. RadarHealthModifier 1.5 is the float 3FC00000, low byte first. The dotted server host
    /// becomes four bytes instead of text.
    /// </summary>
    public static TheoryData<IObjectParam, object, string> Records { get; } = new()
    {
        {
            new BattleOpponentParam(), Opponent,
            $"""
            01 00 00 00  02 00 00 00  03  04 00 00 00  05 00  06 00 00 00  07  08 00  09  0A  02 00 0B 00 0B 00  0C 0D 0E 0F  10 11 12 13
            14  01 55  16 00 00 00 00 00 00 00  17  18 00  19 1A 1B  1C 00 00 00  01 00  {Null} {Null}  00 00  01 23
            24  25 00 00 00 00 00 00 00  26 00 00 00  27 00 00 00  28 00  29 00 00 00
            """
        },
        {
            new GroupOpponentResultParam(), Result,
            """
            01 00 00 00  02 00 00 00  03 00  04 00  05 00  06  07 00 00 00  08 00  09 00  0A 00  0B 00  0C 00 00 00  0D 00 00 00  0E 00  01
            10 11  01 00 01 00  16 00 00 00  17 00 00 00  18 00 00 00  19 00  1A 00  1B 00  1C 00  1D 00  1E 00  01  20 00  21 00
            """
        },
        {
            new BattleConfigurationParam(),
            new BattleConfiguration
            {
                MapIdentifier = MapConfig.Identifier.Trial,
                GameMode = GameMode.BattleIO,
                GameModifier = GameModifier.ItemRage,
                TeamMode = TeamMode.Triple,
                IsSinglePlay = true,
                BattleOpponents = [],
                BattleAbilities = [new BattleAbility { AbilityIdentifier = AbilityConfig.Identifier.ChainLightning }],
                BattleModifiers = new BattleModifiers { RadarHealthModifier = 1.5f },
            },
            $"07 0F 14 04 01  00  01 11 {Null} {Null} {Null}  00 00 C0 3F"
        },
        {
            new BattleResultParam(),
            new BattleResult
            {
                VictoryTeamIndex = 1,
                MvpUserId = 2,
                StartTimestamp = 3,
                EndTimestamp = 4,
                Opponents = [],
                OpponentsResult = [],
                BattleDuration = 5,
                PassportHash = "6",
                GameMode = GameMode.ControlPoints,
                GameModifier = GameModifier.NpcBoss,
                MapIdentifier = MapConfig.Identifier.Undefined,
                CapturedControlPointsCountByTeam = [10, 11],
                ControlPointTeamScore = [12, 13],
                IsTimerUp = true,
            },
            """
            01  02 00 00 00  03 00 00 00 00 00 00 00  04 00 00 00 00 00 00 00  00 00  05 00 00 00 00 00 00 00  01 36  07 00  02 00  FF FF
            02 0A 0B  02 0C 00 0D 00  01
            """
        },
        {
            new PendingOpponentParam(),
            new PendingOpponent
            {
                UserId = -1, VehicleRank = 2, VehicleExp = 3, VehicleTrophies = 4, VehicleLevel = 5, VehicleTalents = [6],
                VehicleIdentifier = VehicleConfig.Identifier.TankFire, TeamIndex = 8, PlayerName = "9",
            },
            "FF FF FF FF  02 00  03 00  04 00  05  01 00 06 00  07  08  01 39"
        },
        {
            new FriendParam(),
            new Friend
            {
                FriendUserId = 1, InitiatorUserId = 2, FriendName = "3", Relationship = FriendRelationship.Removed, RelationshipTime = 5,
                Status = new UserStatus
                {
                    UserId = 6, Timestamp = 7, SessionId = 8, OnlineStatus = OnlineStatus.BattleFinished, ServerHost = "10.0.0.1",
                    ChannelName = "a", Name = "b", Trophies = 13, PartySize = 14, CurrentVehicleId = VehicleConfig.Identifier.Undefined,
                    CurrentVehicleLevel = 16, IsPartyDnD = true, PassportToken = "c", PassportTimestamp = 19,
                },
            },
            """
            01 00 00 00  02 00 00 00  01 33  FF  05 00 00 00 00 00 00 00
            FF 1F  06 00 00 00  07 00 00 00 00 00 00 00  08 00 00 00  05  0A 00 00 01  01 61  01 62  0D 00 00 00  0E  FF FF FF FF
            10 00 00 00  01  01 63  13 00 00 00 00 00 00 00
            """
        },
        {
            new PartyParam(),
            new Party { PartyId = 1, LeaderUserId = 2, ChangeIndex = 3, MaxSize = 4, Members = [5, 6] },
            "01 00 00 00 00 00 00 00  02 00 00 00  03 00 00 00  04  02 05 00 00 00 06 00 00 00  00"
        },
    };

    [Theory]
    [MemberData(nameof(Records))]
    public void A_record_serializes_to_the_expected_bytes_and_round_trips(IObjectParam param, object record, string bytes)
    {
        // The expected text groups bytes by field with double spaces and line breaks. Splitting
        // and joining leaves single spaces, as in the text that Bytes returns.
        bytes = string.Join(' ', bytes.Split((char[])[' ', '\n'], StringSplitOptions.RemoveEmptyEntries));
        param.Value = record;
        // Fixes the written form first: a mistake made alike in writing and reading would pass the
        // round trip below.
        Assert.Equal(bytes, ((IParam)param).Bytes());

        // Read into a reused parameter: nothing of the previous record may remain.
        ((IParam)param).ReadFrom(bytes);
        // Comparing as JSON covers the fields without relying on the records' own equality. A
        // reader that added to existing lists would fail here, since two vehicle talents would
        // become four.
        Assert.Equal(record.ToJsonString(false), param.Value.ToJsonString(false));
    }
}
