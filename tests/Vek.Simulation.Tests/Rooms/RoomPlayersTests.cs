/*
 * Tests how a room treats the players in it: who is the master, what they learn of each other, who
 * may change the room's properties, how slots are counted and when the room ends. Peers come in
 * through TestRoom.Join, and their requests go through Request, which returns after the room has
 * handled them. Results are read from the messages the peers recorded or from the room itself.
 * Master, IdOf and Change shorten these steps.
 */
using Vek.Cloud.Messages;
using Vek.Cloud.Messages.Game;
using Vek.Cloud.Players;
using Vek.Core.Collections;
using Vek.Network;
using Vek.Testing;

namespace Vek.Simulation.Tests.Rooms;

public sealed class RoomPlayersTests : IDisposable
{
    private readonly TestRoom _room = new();

    public void Dispose() => _room.Dispose();

    [Fact]
    public void The_first_player_is_the_master_and_all_players_learn_of_each_other()
    {
        var first = _room.Join();
        Assert.Equal(
            [typeof(MasterPlayerChangedEvent), typeof(HeroJoinedRoomEvent)], first.Received.Take(2).Select(message => message.GetType()));
        var room = first.Take<HeroJoinedRoomEvent>()[0].RoomInfo;
        Assert.Equal(IdOf(first), room.MasterPlayer.PlayerIdentifier.Value);
        Assert.Equal(IdOf(first), Assert.Single(room.Players.Params).PlayerIdentifier.Value);
        Assert.Equal((_room.Room.Passport.Hash, "arena"), (room.Hash.Value, room.RoomName.Value));

        var second = _room.Join();
        Assert.Equal(2, second.Take<HeroJoinedRoomEvent>()[0].RoomInfo.Players.Params.Count);
        Assert.Equal(IdOf(second), first.Take<PlayerJoinedRoomEvent>()[0].Player.PlayerIdentifier.Value);

        // A client can't change what the server knows about it.
        second.Ping = 40;
        // Drops earlier reports, so that the one caused by the request below is counted alone.
        second.Take<PlayerInfoEvent>();
        _room.Request(second, new PlayerInfoRequest { Name = { Value = "admin" }, UserId = { Value = 1 }, Ping = { Value = 70 } });
        var reported = Assert.Single(first.Take<PlayerInfoEvent>()).Player;
        // The name comes from the peer's actor and the ping from the peer itself, so the requested
        // "admin" and 70 have no effect.
        Assert.Equal(("player", 40), (reported.Name.Value, reported.Ping.Value));
        Assert.Same(reported, Assert.Single(second.Take<PlayerInfoEvent>()).Player);
    }

    [Fact]
    public void The_master_has_the_smallest_ping_that_is_known()
    {
        var slow = _room.Join(ping: 120);
        var silent = _room.Join();
        // A ping of 0 means that it is not known yet, so the silent peer does not beat 120.
        Assert.Same(slow, Master);
        var fast = _room.Join(ping: 80);
        Assert.Same(fast, Master);

        _room.Request(slow, new ChangeMasterPlayerRequest { PlayerId = { Value = IdOf(slow) } });
        Assert.Equal(Cloud.ErrorCode.NotMaster, Assert.Single(slow.Take<ServerErrorEvent>()).Error.Value.Code);
        // A master may hand over to any player, even to one without a known ping.
        _room.Request(fast, new ChangeMasterPlayerRequest { PlayerId = { Value = IdOf(silent) } });
        Assert.Same(silent, Master);

        slow.Take<MasterPlayerChangedEvent>();
        // Player id 0 gives the choice back to the ping rule, which picks 80 over 120 and skips
        // the unknown ping.
        _room.Request(silent, new ChangeMasterPlayerRequest { PlayerId = { Value = 0 } });
        Assert.Equal(IdOf(fast), Assert.Single(slow.Take<MasterPlayerChangedEvent>()).Player.PlayerIdentifier.Value);
    }

    [Fact]
    public void Only_the_master_changes_the_room()
    {
        var master = _room.Join();
        var other = _room.Join();
        Change(master, new DataTable { ["map"] = 1, ["mode"] = 2 });
        Change(master, new DataTable { ["map"] = 3 });
        Change(other, new DataTable { ["map"] = 4 });
        // Changes are merged by key: "map" is replaced by 3 and "mode" stays 2. The other player's
        // 4 was refused with an error.
        Assert.Equal(new DataTable { ["map"] = 3, ["mode"] = 2 }, other.Take<RoomInfoChangedEvent>()[^1].Param.Properties.Value);
        Assert.Single(other.Take<ServerErrorEvent>());

        // An empty table does not merge but clears all properties.
        Change(master, []);
        Assert.Empty(Assert.Single(other.Take<RoomInfoChangedEvent>()).Param.Properties.Value);

        // All properties must fit into the message for a joining player.
        for (var key = 0; key < 20; key++)
            Change(master, new DataTable { [key] = new string('x', 10_000) });

        // Twenty values of 10,000 characters are offered. Those beyond the size limit are refused,
        // and the range leaves room for the overhead of the encoding.
        Assert.InRange(other.Take<RoomInfoChangedEvent>()[^1].Param.Properties.Value.Count, 10, 13);
    }

    [Fact]
    public void Slots_are_reserved_for_joining_players_and_freed_if_they_disconnect()
    {
        var room = _room.Room;
        var arriving = Enumerable.Range(0, 8).Select(_ => new TestPeer()).ToArray();
        // A reserved slot counts like a player, so eight reservations fill the room before anyone
        // has joined.
        Array.ForEach(arriving, room.ReserveSlot);
        Assert.False(room.CanJoin);

        // The flag alone frees the slot; the room is not told separately.
        arriving[0].Destroying = true;
        Assert.True(room.CanJoin);
        Assert.Equal(arriving[1..], room.GetAllPeers());

        // The disconnecting peer gets no slot back. The second peer turns its reservation into a
        // seat, which leaves one joined and six reserved, seven in all.
        room.ReserveSlot(arriving[0]);
        room.Join(arriving[1], null, null);
        _room.Pass(0);
        _room.Pass(0);
        Assert.Equal((1, 7), (room.PeersAmount, room.GetAllPeers().Count)); // no peer is counted twice
    }

    [Fact]
    public void The_game_decides_when_a_room_ends()
    {
        var peer = _room.Join();
        var isOver = false;
        _room.Room.PlayersComponent.NeedDestroyRoomHandler = _ => isOver;
        _room.Pass(6000);
        Assert.False(peer.Destroying);

        isOver = true;
        // Advance is used because Pass waits for the room's fiber, which stops running work once
        // the room has ended, and that wait would fail. The loop gives up after 6000 ms of room
        // time.
        for (var i = 0; i < 6000 && !peer.Destroying; i += 33)
            _room.Advance(33);

        Assert.True(_room.Room.WaitForEnd(SlowMachine.Timeout));
        Assert.Equal(DisconnectCode.ContextTerminate, peer.DisconnectCode);
        Assert.Empty(_room.Room.ContextStorage!.GetContextList());
    }

    private TestPeer Master => (TestPeer)_room.Room.MasterPlayerComponent.Master!.Peer!;

    private static int IdOf(TestPeer peer) => peer.GetActor()!.PlayerId;

    /// <summary>
    /// Sends a property change as a client would, so the room's checks apply and a refusal reaches
    /// the peer as an error event.
    /// </summary>
    private void Change(TestPeer peer, DataTable properties)
    {
        var request = new ChangeRoomPropertiesRequest();
        request.Properties.Value = properties;
        _room.Request(peer, request);
    }
}
