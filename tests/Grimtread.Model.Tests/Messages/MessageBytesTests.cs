/*
 * Fixes the bytes of messages whose layout a round trip alone would not pin down. Bodies pairs
 * messages with their expected hex text, and Body produces the actual text by serializing into a
 * fresh writer. The other tests cover the tags of mixed values, fields absent on reading, a
 * rejected JSON type and length limits. Parameter types must be registered before a UniversalParam
 * is written.
 */
using Grimtread.Model.Abilities;
using Grimtread.Model.Messages;
using Grimtread.Model.Missions;
using Grimtread.Model.Popups;
using Grimtread.Model.Rewards;
using Grimtread.Model.Social;
using Newtonsoft.Json;
using Vek.Core.Geometry;
using Vek.Core.Json;
using Vek.Network;
using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;
using Vek.Testing;

namespace Grimtread.Model.Tests.Messages;

/// <summary>Tests the exact bytes of messages with omitted, narrowed or unusually ordered fields.</summary>
public sealed class MessageBytesTests
{
    /// <summary>
    /// Numbers are written low byte first. The first byte of ScoreEvent tells which scores follow:
    /// 02 for the hero's, 08 for the characters' and 10 for the teams'. The team case continues
    /// with count 01, team 02 and score 1E 00, or 30. Setting an empty list differs from leaving it
    /// unset: it marks the field and writes a zero count, as in 08 00. The dash shows coordinates
    /// narrowed to shorts: 350 becomes 7FFF and -350 becomes 8000, the ends of the range.
    /// </summary>
    public static TheoryData<string, INetworkOperation, string> Bodies { get; } = new()
    {
        {
            "a device without accounts logs in",
            new AuthorizationRequest
            {
                TemporaryIdentifier = 1, DeviceId = { Value = "d" }, Platform = { Value = 3 }, SessionId = { Value = 4 },
                SkipRejoin = { Value = true }, TestId = { Value = 5 }, CategoryId = { Value = 6 }, CategoryIndex = { Value = 7 },
            },
            "00 01 01 64 03 04 00 00 00 01 05 00 00 00 06 00 00 00 07 00 00 00"
        },
        {
            "a busy server",
            new AuthorizationResponse { TemporaryIdentifier = 1, IsAuthorized = { Value = false }, Queued = { Value = true } },
            "00 00 01 00 01"
        },
        {
            "another mission",
            new ReplaceMissionResponse
            {
                TemporaryIdentifier = 1, IsSuccessful = { Value = true }, MissionType = { Value = MissionType.Weekly },
            },
            "00 01 01 02 00 00 00"
        },
        {
            "a dash",
            new ActivateAbilityRequest
            {
                TemporaryIdentifier = 1, VehicleId = { Value = 2 }, AbilityId = { Value = AbilityConfig.Identifier.Dash },
                Aim = { Value = new Vector2(350, -350) },
            },
            "01 02 00 00 00 04 FF 7F 00 80"
        },
        {
            "a vehicle rams another",
            new VehicleCollisionRequest
            {
                TemporaryIdentifier = 1, FirstCharacterId = { Value = 2 }, FirstVehicleDamageModifier = { Value = 3 },
                SecondCharacterId = { Value = 4 }, SecondVehicleDamageModifier = { Value = 0 }, CollisionDirection = { Value = Vector2.Up },
            },
            "01 02 00 00 00 FF 04 00 00 00 00 FF FF"
        },
        { "a wave ends", new BattleIOWaveEvent { WaveIndex = { Value = 5 }, IsWaveEnd = { Value = true } }, "04 05 00 01" },
        { "no clock runs", new TimerEvent(), "00" },
        { "only the hero's score", new ScoreEvent { HeroScore = { Value = 9 } }, "02 09 00" },
        {
            "a team's score",
            Filled(new ScoreEvent(), m => m.TeamsScore.Add(new TeamScoreParam { TeamIndex = { Value = 2 }, Score = { Value = 30 } })),
            "10 01 02 1E 00"
        },
        { "nobody has a score any more", Filled(new ScoreEvent(), m => m.CharactersScore.Set([])), "08 00" },
        { "friends are not known", new GetFriendsResponse { TemporaryIdentifier = 1, IsServiceAvailable = { Value = false } }, "00 01 00" },
        {
            "there are no friends",
            Filled(new GetFriendsResponse { TemporaryIdentifier = 1, IsServiceAvailable = { Value = true } }, m => m.Friends.Set([])),
            "02 01 01 00 00"
        },
    };

    [Theory]
    [MemberData(nameof(Bodies))]
    public void Messages_serialize_to_the_expected_bytes(string message, INetworkOperation operation, string body)
    {
        // The label only tells the cases apart in the test results; it has no part in the bytes.
        Assert.NotEmpty(message);
        Assert.Equal(body, Body(operation));
    }

    [Fact]
    public void Pending_items_after_login_are_identified_by_their_tags()
    {
        ParamRegistrator.Register();
        var popups = new ShowPopupsEvent();
        popups.PopupsToShow.SetValues<UniversalParam, object>([new DayStreakPopupData { DayStreakConfigId = 3 }, new List<Reward>()]);

        // Tag 0x19, or 25, is followed by length 0x37, or 55, and 55 characters of JSON. The empty
        // reward list then has tag 0x20, length 2 and a pair of brackets.
        var streak = Wire.Text("\u0019\u0037{\"$type\":\"day_streak_popup_data\",\"DayStreakConfigId\":3}"u8);
        Assert.Equal($"00 02 {streak} 20 02 5B 5D", Body(popups));
    }

    [Fact]
    public void An_omitted_score_keeps_the_previous_value()
    {
        var score = new ScoreEvent();
        // 08 marks only the characters' scores, and 00 is their count. TeamsScore stays
        // uninitialized, so a receiver can tell an absent score from an emptied one.
        score.Deserialize(Wire.Reader("08 00"));
        Assert.True(score.CharactersScore.IsInitialized);
        Assert.False(score.TeamsScore.IsInitialized);
    }

    [Fact]
    public void A_mission_from_a_peer_deserializes_only_condition_types()
    {
        var mission = new JsonParam<Mission>(JsonSettings.AutoSettings);
        mission.ReadFrom(new StringParam { Value = """{"conditions":[{"$type":"mission"}]}""" }.Bytes());
        // ReadFrom accepts the text without complaint; the type is rejected only when Value is
        // read, so the exception is expected here.
        Assert.Throws<JsonSerializationException>(() => mission.Value);
    }

    [Fact]
    public void Long_requests_are_within_their_limits()
    {
        var message = new PartyMessageRequest { PartyId = { Value = 1 }, Data = { Value = [new string('x', 32_700)] } };
        var contacts = new IdentityFriendsRequest();
        // 255 is the largest count that fits in a byte. The identifiers alone take 255 × 44 =
        // 11,220 bytes, above the lower limit checked below.
        for (var i = 0; i < byte.MaxValue; i++)
            contacts.Friends.Add(new FriendIdentityParam { Value = new FriendIdentity { AppleId = new string('x', 44) } });

        Assert.All<INetworkRequest>([message, contacts], request =>
        {
            var writer = new BinaryCacheWriter(NetworkConfig.MessageMaxSize);
            request.Serialize(writer);
            // The lower limit proves that the samples really are long; MaxLength must cover all
            // that Serialize wrote.
            Assert.InRange(writer.Written.Length, 10_000, request.MaxLength);
        });
    }

    private static string Body(INetworkOperation operation)
    {
        var writer = new BinaryCacheWriter(NetworkConfig.MessageMaxSize);
        operation.Serialize(writer);
        return Wire.Text(writer.Written);
    }

    /// <summary>
    /// Allows method calls such as Set([]) inside a collection initializer, and returns the same
    /// instance that it filled.
    /// </summary>
    private static T Filled<T>(T message, Action<T> fill) where T : INetworkOperation
    {
        fill(message);
        return message;
    }
}
