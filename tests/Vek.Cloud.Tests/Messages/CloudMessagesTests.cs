using Vek.Cloud.Messages;
using Vek.Cloud.Messages.Lobby;
using Vek.Cloud.Rooms;
using Vek.Core.Collections;
using Vek.Core.Geometry;
using Vek.Network;
using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;
using Vek.Testing;

namespace Vek.Cloud.Tests.Messages;

public class CloudMessagesTests
{
    public CloudMessagesTests()
    {
        ParamRegistrator.Register();
        NetworkOperationFactory.Init(typeof(AuthRequest).Assembly);
    }

    public static TheoryData<string, INetworkOperation, string> Bodies { get; } = new()
    {
        { "a player is taken in", Filled(new AuthEvent(), m => m.PlayerId.Value = 7), "00 07 00 00 00" },
        { "a player is refused", Filled(new AuthEvent(), Refuse), "02 07 00 00 00 09" },
        { "a question without content", new TimeSyncRequest { TemporaryIdentifier = 9 }, "09" },
        { "a ping", Filled(new PlayerInfoRequest { TemporaryIdentifier = 1 }, m => m.Ping.Value = 40), "04 01 28 00" },
        { "an item", Filled(new InventorySyncEvent(), m => m.Items.Add(new() { Value = 5 }, new() { Value = true })), "02 01 05 00 01 01" },
        { "a player's name", Filled(new PlayerInfoEvent(), m => Name(m.Player)), "00 02 07 00 00 00 02 61 62" },
        { "no rooms", new RoomListEvent(), "00 00 00" },
    };

    [Theory]
    [MemberData(nameof(Bodies))]
    public void Messages_serialize_to_the_expected_bytes(string message, INetworkOperation operation, string body)
    {
        Assert.NotEmpty(message);
        var writer = new BinaryCacheWriter(NetworkConfig.MessageMaxSize);
        operation.Serialize(writer);
        Assert.Equal(body, Wire.Text(writer.Written));
    }

    [Fact]
    public void Message_codes_are_unique_per_operation_type()
    {
        MessageCodes.AssertUnique(typeof(AuthRequest), typeof(MessageCodes), typeof(CloudMessagesTests));

        var messages = typeof(AuthRequest).Assembly.GetTypes()
            .Where(type => type.IsAssignableTo(typeof(INetworkOperation)) && !type.IsAbstract)
            .Select(type => (INetworkOperation)Activator.CreateInstance(type)!)
            .ToList();

        Assert.All(messages.OfType<INetworkRequest>(), request => Assert.True(
            request is InventorySetupRequest || NetworkOperationFactory.CreateResponse(request) != null));
        Assert.Equal([typeof(TimeSyncEvent)], messages.Where(m => !m.IsReliable || !m.IsOrdered).Select(m => m.GetType()));
    }

    [Fact]
    public void Room_and_group_settings_keep_their_order_on_the_wire()
    {
        var room = new RoomConfigParam { Value = new RoomConfig { IsOpen = false, MaxPlayers = 3 } };
        Assert.Equal("01 00 03 00 00 00 01", room.Bytes());

        var group = new GroupConfigParam { Value = new GroupConfig { IsAutoJoin = true, IsAutoMerge = false } };
        Assert.Equal("01 01 08 00 00 00 01 00", group.Bytes());
        Assert.Equal(group.Value.ToString(), new GroupConfigParam().ReadFrom(group.Bytes()).Value.ToString());
    }

    [Fact]
    public void Omitted_fields_read_as_defaults()
    {
        var group = new GroupParam().ReadFrom("00 07 00 00 00");
        Assert.Equal("{ visible = True, open = True, max players = 8, automerge = True }", group.GroupConfig.Value.ToString());
        Assert.Empty(group.Players.Params);

        var response = new JoinGroupResponse();
        response.Deserialize(Wire.Reader("00 05"));
        Assert.True(response.Error.Value == false);
        response.Deserialize(Wire.Reader("02 05 06"));
        Assert.Equal("code = RoomIsFull message = ", response.Error.Value.ToString());
    }

    [Fact]
    public void A_filter_round_trips_in_a_table()
    {
        var filter = new DataTable { ["lvl"] = FilterPredicate.Create(FilterOperator.Less, 10), ["at"] = new Vector2(1.5f, 0) };
        var sent = new DataTableParam { Value = filter }.Bytes();

        // The entry count, then length, tag and data of each key and each value.
        Assert.Equal("02 00 05 00 08 03 6C 76 6C 07 00 0F 02 03 0A 00 00 00 04 00 08 02 61 74 09 00 11 00 00 C0 3F 00 00 00 00", sent);
        var received = new DataTableParam().ReadFrom(sent).Value;
        Assert.Equal("value = 10 operator = Less", received["lvl"].ToString());
        Assert.Equal(new Vector2(1.5f, 0), received["at"]);

        // An operator that the value's type does not support is rejected.
        Assert.ThrowsAny<Exception>(() => new DataTableParam().ReadFrom(sent.Replace("0F 02", "0F 09")));
    }

    [Fact]
    public void A_player_event_carries_only_the_last_player()
    {
        var message = new PlayerInfoEvent();
        Assert.Throws<ArgumentException>(() => message.SetPlayer(new PlayerParam { IsOptional = true }));

        var player = new PlayerParam();
        player.PlayerIdentifier.Value = 9;
        message.SetPlayer(player);
        var writer = new BinaryCacheWriter(64);
        message.Serialize(writer);
        Assert.Equal("00 00 09 00 00 00", Wire.Text(writer.Written));
    }

    private static void Refuse(AuthEvent message) => (message.PlayerId.Value, message.Error.Code) = (7, ErrorCode.InvalidPassport);

    private static void Name(PlayerParam player) => (player.PlayerIdentifier.Value, player.Name.Value) = (7, "ab");

    private static T Filled<T>(T message, Action<T> fill)
    {
        fill(message);
        return message;
    }
}
