/*
 * Checks the byte format of battle messages and the rules for repeating, receiving and recycling
 * movement reports. Expected bytes are written as hexadecimal text and compared with what a
 * message or param writes into a BinaryCacheWriter. The movement tests build reports with Report,
 * and Receive passes them through bytes into a rented request. The static Clock is replaced by a
 * fake one for the length of each test, so timestamps are exact, and Dispose must reset it.
 */
using Microsoft.Extensions.Time.Testing;
using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Network;
using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;
using Vek.Simulation.Messages;
using Vek.Simulation.Obstacles;
using Vek.Simulation.Owners;
using Vek.Simulation.Unplaced;
using Vek.Testing;

namespace Vek.Simulation.Tests.Messages;

public sealed class BattleMessagesTests : IDisposable
{
    // Not used as theory data: formatting test names would read the messages' properties and create their lazy tables.
    private static readonly Dictionary<string, (INetworkOperation Message, string Body)> Messages = new()
    {
        ["a client is ready"] = (new NeedSyncRequest { TemporaryIdentifier = 5 }, "05"),
        ["nothing happened"] = (new GameInfoEvent { Timestamp = { Value = 1 } }, "00 00 00 00 00 00 00 00 01 00 00 00 00 00 00 00"),
        ["a vehicle moves"] = (MovementOf(2), "11 05 02 00 00 00 FF FF FF FF FF 7F FF 7F 07 00 00 00 00 00 00 00"),
        ["a shot"] = (
            new AmmoInstantiateRequest
            {
                TemporaryIdentifier = 5, CharacterId = { Value = 2 }, AmmoConfigId = { Value = 3 },
                Direction = { Value = new Vector2(0, 50) }, ShotIndex = { Value = 4 }, UserData = { Value = "a" },
            },
            "02 05 02 00 00 00 03 00 00 00 FF FF FF 7F 04 01 61"),
        ["a volley"] = (Volley(), "0B 05 02 00 00 00 03 00 00 00 01 01 01 FF 7F 00 80 01 FF FF FF FF 01 00 00 00 3F 01 01 61"),
        ["a change by hand"] = (
            new CharacterSetPropertyRequest
            {
                TemporaryIdentifier = 5, CharacterId = { Value = 2 }, DamageAdder = { Value = 3 }, OwnerId = { Value = 4 },
            },
            "40 02 05 02 00 00 00 03 00 00 00 04"),
    };

    /// <summary>
    /// Time stands still until a test calls Advance, so a report's timestamp can be compared to the
    /// millisecond.
    /// </summary>
    private readonly FakeTimeProvider _time = new(DateTimeOffset.FromUnixTimeMilliseconds(0x0102030405));

    public BattleMessagesTests() => Clock.Replace(_time);

    /// <summary>
    /// Static initializers run in textual order, so this must stay below Messages, whose keys it
    /// copies. The theory gets only names and looks the message up when it runs.
    /// </summary>
    public static TheoryData<string> Names { get; } = new(Messages.Keys);

    public void Dispose() => Clock.Reset();

    [Theory]
    [MemberData(nameof(Names))]
    public void Messages_serialize_to_the_expected_bytes(string name)
    {
        var (message, body) = Messages[name];
        var writer = new BinaryCacheWriter(NetworkConfig.MessageMaxSize);
        // The message is asked directly, without NetworkOperationFactory, so the expected text
        // covers only what the message writes itself.
        message.Serialize(writer);
        Assert.Equal(body, Wire.Text(writer.Written));
    }

    [Fact]
    public void Every_message_arrives_as_the_class_that_was_sent()
    {
        // The factory has to know the assembly's messages before it can serialize or deserialize
        // one below.
        NetworkOperationFactory.Init(typeof(GameInfoEvent).Assembly);
        // Finds the messages by namespace and interface and creates each through its parameterless
        // constructor. A new message in that namespace therefore needs such a constructor, and the
        // expected count must be raised.
        var messages = typeof(GameInfoEvent).Assembly.GetTypes()
            .Where(type => type.Namespace == typeof(GameInfoEvent).Namespace && type.IsAssignableTo(typeof(INetworkOperation)))
            .Select(type => (INetworkOperation)Activator.CreateInstance(type)!)
            .ToList();

        Assert.Equal(12, messages.Count);
        // Just these two operation codes may be sent unreliably; they are sorted because
        // reflection promises no useful order.
        Assert.Equal([62, 66], messages.Where(message => !message.IsReliable).Select(message => (int)message.OperationCode).Order());
        Assert.All(messages, message => Assert.True(message.IsOrdered));
        // The factory is given nothing but the bytes, so the class of the result shows that the
        // message type travels with them.
        INetworkOperation[] others = [new NeedSyncRequest { TemporaryIdentifier = 1 }, MovementOf(2), new OwnerInfoEvent()];
        foreach (var message in others)
        {
            var writer = new BinaryCacheWriter(NetworkConfig.MessageMaxSize);
            NetworkOperationFactory.Serialize(writer, message);
            Assert.IsType(message.GetType(), NetworkOperationFactory.Deserialize(new BinaryCacheReader(writer.Data!)));
        }
    }

    [Fact]
    public void A_client_repeats_character_changes_until_they_have_surely_arrived()
    {
        var data = new CharacterMovementData { IsAiming = true };
        data.Position.Value = new Vector2(3, 4);
        data.Position.Value = new Vector2(3, 4); // a second frame before the report must not discard the first one's changes
        data.Direction.Value = Vector2.Right;

        // Sixteen reports, 0 to 240 ms after the change, must all repeat the position and
        // direction that were set only once. This way a lost report does no harm.
        for (var passed = 0; passed <= 240; passed += 16)
        {
            var report = Report(data);
            Assert.Equal((9, 0x0102030405 + passed, true), (report.CharacterId.Value, report.Timestamp.Value, report.IsAiming.Value));
            Assert.Equal(new Vector2(3, 4), report.Position.Value);
            Assert.True(report.Direction.IsInitialized);
            Assert.False(report.MoveInput.IsInitialized | report.Aim.IsInitialized | report.UserData.IsInitialized);
            _time.Advance(TimeSpan.FromMilliseconds(16));
        }

        data.Aim.Value = Vector2.Up;
        data.UserData.Value = 6;
        // The clock is now at 256 ms, so the old position and direction have dropped out, while
        // the values just set appear at once and are repeated in the next report.
        var last = Report(data);
        Assert.False(last.Position.IsInitialized | last.Direction.IsInitialized);
        Assert.Equal((Vector2.Up, 6), (last.Aim.Value, last.UserData.Value));
        Assert.True(Report(data).Aim.IsInitialized);

        _time.Advance(TimeSpan.FromMilliseconds(500)); // a longer gap in the connection
        // The position was not set again, yet it returns: after such a pause between reports the
        // client can no longer rely on the earlier ones having arrived.
        Assert.Equal(new Vector2(3, 4), Report(data).Position.Value);
    }

    [Fact]
    public void A_server_recycles_movement_reports_that_nobody_holds_without_their_old_values()
    {
        var data = new CharacterMovementData { Position = { Value = new Vector2(3, 4) } };
        var first = Receive(Report(data));
        // Two holders are simulated. After one Release the request is still held, so its content
        // must be intact.
        first.Retain();
        first.Retain();
        first.Release();
        Assert.True(first.Data.Params.Single().Position.IsInitialized);

        first.Release();
        // None of these requests is released, so the recycled instance can turn up only once among
        // them. The new reports carry no position, so an initialized one would be left over from
        // its earlier use.
        var later = Enumerable.Range(0, 3000).Select(_ => Receive(Report(new CharacterMovementData()))).ToList();
        Assert.Single(later, first);
        Assert.All(later, report => Assert.False(report.Data.Params.Single().Position.IsInitialized));
    }

    [Fact]
    public void An_owner_is_serialized_with_its_game_data()
    {
        var owner = new Owner(3) { TeamIndex = 2 };
        owner.SetUserData(1, 77);
        Assert.Equal("03 02 01 01 00 00 00 03 4D 00 00 00", new OwnerParam { Value = owner }.Bytes());

        // Reading starts from the same text that writing must produce, so both directions are tied
        // to one format rather than merely to each other.
        var received = new OwnerParam().ReadFrom("03 02 01 01 00 00 00 03 4D 00 00 00").Value;
        Assert.Equal((3, 2, 77), (received.OwnerId, received.TeamIndex, received.GetUserData<int>(1)));
    }

    [Fact]
    public void An_obstacle_is_serialized_with_the_fields_of_its_shape()
    {
        var circle = new ObstacleConfig { ObstacleId = 5, ShapeType = ShapeType.Circle, CircleRadius = 0.5f, IgnoreShooting = true };
        Assert.Equal("01 02 05 00 00 00 00 3F 00 00 00 00 00 00 00 00 01", new ObstacleConfigParam { Value = circle }.Bytes());

        var rectangle =
            new ObstacleConfig { ShapeType = ShapeType.Rectangle, RectSize = new Vector2(2, 3), RectUpDirection = Vector2.Down };
        var received = new ObstacleConfigParam().ReadFrom(new ObstacleConfigParam { Value = rectangle }.Bytes()).Value;
        Assert.Equal((ShapeType.Rectangle, new Vector2(2, 3)), (received.ShapeType, received.RectSize));
        // The direction is compared as an angle with a tolerance, not for equality, unlike the
        // size above.
        Assert.Equal(0, Vector2.Angle(Vector2.Down, received.RectUpDirection), 0.01);

        // Nothing is serialized here: a polygon is refused as soon as it is assigned to Value.
        Assert.Throws<NotImplementedException>(
            () => new ObstacleConfigParam { Value = new ObstacleConfig { ShapeType = ShapeType.Polygon } });
        Assert.Throws<ArgumentOutOfRangeException>(
            () => new ObstacleConfigParam().ReadFrom("00 09 00 00 00 00 00 00 00 00 00 00 01").Value);
    }

    /// <summary>
    /// Sends a report through bytes as a server would get it. The result comes from Rent, so it
    /// shares no objects with the sent request and stays out of circulation until its holders
    /// release it.
    /// </summary>
    private static CharacterBatchMovementRequest Receive(CharacterMovementParam report)
    {
        var sent = new CharacterBatchMovementRequest { TemporaryIdentifier = 5, Data = { Params = { report } } };
        var writer = new BinaryCacheWriter(NetworkConfig.MessageMaxSize);
        sent.Serialize(writer);
        var received = CharacterBatchMovementRequest.Rent();
        received.Deserialize(new BinaryCacheReader(writer.Data!));
        return received;
    }

    /// <summary>
    /// Set takes the pending changes from the data and the time from Clock, so calling this at
    /// another moment can give a different report for the same data.
    /// </summary>
    private static CharacterMovementParam Report(CharacterMovementData data)
    {
        var report = new CharacterMovementParam();
        report.Set(9, data);
        return report;
    }

    /// <summary>
    /// The nested braces have no "new": they fill the params that the request already owns. Params
    /// not named here, such as the aim, stay uninitialized.
    /// </summary>
    private static CharacterMovementRequest MovementOf(int characterId) => new()
    {
        TemporaryIdentifier = 5,
        Movement =
        {
            CharacterId = { Value = characterId },
            Position = { Value = Vector2.Zero },
            MoveInput = { Value = Vector2.One },
            Timestamp = { Value = 7 },
        },
    };

    /// <summary>
    /// Describes a volley of a single bullet, so each list gets exactly one entry; a second bullet
    /// would need one more in all of them.
    /// </summary>
    private static AmmoGroupInstantiateRequest Volley()
    {
        var volley = new AmmoGroupInstantiateRequest
        {
            TemporaryIdentifier = 5, CharacterId = { Value = 2 }, BulletConfigId = { Value = 3 }, ShotIndexes = { Value = [1] },
            UserData = { Value = ["a"] },
        };
        Add(volley.AimPositions, new Vector2(350, -350));
        Add(volley.ShootOffsets, Vector2.Zero);
        volley.Delays.Add(new FloatParam { Value = 0.5f });
        return volley;

        // Asks the array for its item instead of constructing one, and sets the value before
        // adding it.
        static void Add(ArrayParam<ShortVector2Param> positions, Vector2 position)
        {
            var param = positions.CreateItem();
            param.Value = position;
            positions.Add(param);
        }
    }
}
