/*
 * Runs a client against a FakeServer in the same process and moves its time by hand with Pass,
 * Frame and Time.Advance. The constructor brings the client into a room and then forgets the
 * messages this took, so a test finds only its own in _server.Received. Tests either let the
 * client act and look at those messages, or send something from the server and look at the state
 * of the client. The callback and inventory managers are singletons.
 */
using Vek.Cloud.Client.Callbacks;
using Vek.Cloud.Client.Inventory;
using Vek.Cloud.Messages;
using Vek.Cloud.Messages.Game;
using Vek.Core.Events;
using Vek.Core.Time;
using Vek.Network;
using Vek.Network.TransmitProtocol;
using Vek.Testing;

namespace Vek.Cloud.Tests.Client;

/// <summary>Tests the client inside a room: callbacks, inventory, pings and clock synchronisation.</summary>
public sealed class ClientSessionTests : IDisposable
{
    private readonly CloudClientLoop _client = new();
    private readonly FakeServer _server = new();
    private int _inventoryUpdates;

    public ClientSessionTests()
    {
        _client.Cloud.StartConnection(FakeServer.AsBattleServer);
        _client.Pass(300);
        // Tests count messages with Single and Empty, so those of the connection must not remain.
        _server.Received.Clear();
    }

    private static InventoryManager Inventory => InventoryManager.Instance;

    public void Dispose()
    {
        _client.Dispose();
        _server.Dispose();
    }

    [Fact]
    public void Targets_can_be_added_and_removed_during_a_callback_without_skipping_others()
    {
        var calls = new List<string>();
        // Creating a target is enough to register it, which is why the result is discarded.
        _ = new RoomTarget(self =>
        {
            calls.Add("leaving");
            self.Dispose();
        });
        _ = new RoomTarget(_ => calls.Add("staying"));
        _ = new RoomTarget(self =>
        {
            self.Dispose();
            _ = new RoomTarget(_ => calls.Add("added"));
        });

        CallbackManager.Instance.OnRoomLeft();
        CallbackManager.Instance.OnRoomLeft();
        // The first call reaches "staying" although the target before it has just gone, and also
        // the target that is added during the call. The second call finds those two.
        Assert.Equal(["leaving", "staying", "added", "staying", "added"], calls);
    }

    [Fact]
    public void Only_the_master_changes_the_room_and_one_frame_of_changes_is_one_request()
    {
        var room = _client.Cloud.GetCurrentRoom()!;
        // No frame passes between the two changes, so they must arrive together in the single
        // request below.
        Assert.True(room.ChangeProperty("a", 1) && room.ChangeProperty("b", 2));
        _client.Pass(50);
        Assert.Equal(2, _server.Received.OfType<ChangeRoomPropertiesRequest>().Single().Properties.Value.Count);

        // Any other identifier than the hero's will do: the client is then no longer the master,
        // and the next change is refused without asking the server.
        _server.Send(new MasterPlayerChangedEvent { Player = { PlayerIdentifier = { Value = FakeServer.HeroId + 1 } } });
        Assert.False(room.ChangeProperty("c", 3));
        Assert.EndsWith("You are not a master player", _client.Log.Errors.Last());
    }

    [Fact]
    public void A_sync_never_sends_the_default_of_an_item_that_was_not_received()
    {
        // Asking for an item creates it with the default 0. Sending that could overwrite the value
        // on the server.
        Inventory.GetInventoryItem<int>(1);
        Inventory.Sync();
        // This value is really set, but the isolated tutorial holds it back. It must not get lost
        // either, as the sync after the tutorial has to send it, without item 1.
        Inventory.GetInventoryItem<int>(2).Value = 7;
        Inventory.IsIsolatedTutorial = true;
        Inventory.Sync();
        Assert.Empty(_server.Received);

        Inventory.IsIsolatedTutorial = false;
        Inventory.Sync();
        var (code, value) = Assert.Single(_server.Received.OfType<InventorySyncRequest>().Single().Items.Params);
        Assert.Equal((2, 7), (code.Value, (int)value.Value!));
    }

    [Fact]
    public void An_inventory_event_survives_a_failing_handler_and_stops_at_a_wrong_type()
    {
        var observer = new EventObserver<InventoryUpdatedEvent>(OnInventoryUpdated);
        var changes = new List<(int New, int Old)>();
        // The handler that throws is registered first, so the second one shows that the others are
        // still called.
        Inventory.Register<int>(1, (_, _) => throw new InvalidOperationException());
        Inventory.Register<int>(1, (value, old) => changes.Add((value, old)));
        var flag = Inventory.GetInventoryItem<bool>(2);

        // Nothing is registered for code 99, which must not keep the items after it from being
        // applied.
        SendInventory((99, "unknown"), (1, 10), (2, true));
        Assert.True(flag.Value);
        // The repeated 10 is reported as a change from 10 to 10. The text for the bool then ends
        // the event, so 30 isn't applied and InventoryUpdatedEvent isn't raised: the count stays
        // at 1.
        SendInventory((1, 10), (2, "wrong"), (1, 30));

        Assert.Equal([(10, 0), (10, 10)], changes);
        Assert.Equal(1, _inventoryUpdates);
        observer.Unsubscribe();
    }

    [Fact]
    public void Pinging_resumes_after_a_ping_that_was_never_answered()
    {
        _server.Ignored = typeof(PingOperation);
        _client.Pass(5000);
        // The client waits for an answer before it pings again, so five seconds bring a single
        // ping.
        Assert.Single(_server.Received.OfType<PingOperation>());

        _server.Ignored = null;
        _client.Pass(1000);
        // A request with a ping value in it shows that a later ping was sent and answered.
        Assert.Contains(_server.Received, operation => operation is PlayerInfoRequest { Ping.IsInitialized: true });
    }

    [Fact]
    public void The_clock_offset_allows_for_the_delay_of_the_route()
    {
        const long ServerLead = 3900;
        const int Delay = 100;
        // Small steps stop the clock close to the moment of the request, from which the times
        // below are counted.
        while (_server.Received.LastOrDefault() is not TimeSyncRequest)
            _client.Frame(10);

        var request = (TimeSyncRequest)_server.Received[^1];
        // If the request leaves at local time 0, it arrives at 100, when the clock of the server
        // shows 100 + 3900 = 4000.
        var receivedAt = TimeInfo.LocalTimestamp + Delay + ServerLead;
        _server.Send(Stamp(new TimeSyncResponse { TemporaryIdentifier = request.TemporaryIdentifier }, e => e.ServerTimestamp, receivedAt));

        // The server writes its broadcast 100 ms after the request has arrived.
        _client.Time.Advance(TimeSpan.FromMilliseconds(Delay + 100 + Delay));
        _server.Send(Stamp(new TimeSyncEvent(), e => e.ServerTimestamp, receivedAt + 100));
        // The broadcast is stamped 4100 and arrives at local time 300. Of these 300 ms the server
        // spent 100, so each way took 100. The server's clock is then at 4100 + 100 = 4200, and
        // 4200 - 300 = 3900.
        Assert.Equal(ServerLead, TimeInfo.TimeOffset);

        // A broadcast that waited out a stall would drag the offset down.
        _client.Time.Advance(TimeSpan.FromSeconds(1.5));
        // Stamped 4200 but arriving at 1800, this broadcast would give 4200 + 100 - 1800 = 2500 if
        // it were believed.
        _server.Send(Stamp(new TimeSyncEvent(), e => e.ServerTimestamp, receivedAt + 200));
        Assert.Equal(ServerLead, TimeInfo.TimeOffset);
    }

    private static T Stamp<T>(T message, Func<T, TimestampParam> param, long timestamp)
    {
        // Fills the parameter as if it came from the network, from the eight bytes of the
        // timestamp.
        param(message).Read(DataReader.GetBinaryReader(BitConverter.GetBytes(timestamp)));
        return message;
    }

    private void SendInventory(params (short Code, object Value)[] items)
    {
        var sync = new InventorySyncEvent();
        // Keeps the order and repeated codes, on which the test with the wrong type depends.
        foreach (var (code, value) in items)
            sync.Items.Add(new ShortParam { Value = code }, new UniversalParam { Value = value });

        _server.Send(sync);
    }

    private void OnInventoryUpdated(InventoryUpdatedEvent e) => _inventoryUpdates++;

    /// <summary>
    /// Hands itself to the action, so a lambda can dispose of the target without a variable for it.
    /// </summary>
    private sealed class RoomTarget(Action<RoomTarget> onRoomLeft) : RoomCallbacks
    {
        public override void OnRoomLeft() => onRoomLeft(this);
    }
}
