/*
 * Tests how a room keeps its owners, the bots made for them and the peers bound to them. Each test
 * drives a TestRoom: room components are called on the room's fiber through Do, Pass lets periodic
 * messages go out, and Take reads what a peer has recorded. AddOwner and BotsOf wrap the two steps
 * that recur. Owner ids count from 1 in a new room, and the expected values rest on that.
 */
using Vek.Cloud.Messages.Game;
using Vek.Simulation.Messages;
using Vek.Simulation.Owners;

namespace Vek.Simulation.Tests.Rooms;

public sealed class OwnerAndBotTests : IDisposable
{
    private readonly TestRoom _room = new();

    public void Dispose() => _room.Dispose();

    [Fact]
    public void Bots_transfer_to_the_next_master_when_theirs_leaves()
    {
        var first = _room.Join(ping: 20);
        var second = _room.Join(ping: 30);
        var bots = new[] { AddOwner(), AddOwner() };
        _room.Do(() => Array.ForEach(bots, _room.Room.BotComponent.CreateBot));
        _room.Pass(600);
        // The lower ping makes the first peer the master, so its list holds both bots while the
        // other peer receives an empty one.
        Assert.Equal([1, 2], BotsOf(first));
        Assert.Empty(BotsOf(second));
        Assert.Equal(2, _room.Room.BotsAmount);

        first.Disconnect(0);
        // No time passes here, so no periodic event can slip in behind the two events whose order
        // is checked.
        _room.Pass(0);
        Assert.Equal(
            [typeof(MasterPlayerChangedEvent), typeof(PlayerLeftRoomEvent)],
            second.Received.TakeLast(2).Select(message => message.GetType()));
        _room.Pass(600);
        Assert.Equal([1, 2], BotsOf(second));

        _room.Do(() => _room.Room.BotComponent.DestroyBot(bots[0]));
        _room.Pass(600);
        Assert.Equal([2], BotsOf(second));
    }

    [Fact]
    public void An_owner_has_at_most_one_bot_and_loses_it_when_its_player_returns()
    {
        var owner = AddOwner();
        _room.Do(() =>
        {
            _room.Room.BotComponent.CreateBot(owner);
            _room.Room.BotComponent.CreateBot(owner);
            // A null owner is accepted and adds no bot, just as the repeated owner adds none.
            _room.Room.BotComponent.CreateBot(null);
        });
        Assert.Equal(1, _room.Room.BotsAmount);

        _room.Do(() =>
        {
            _room.Room.BotComponent.DestroyBot(owner);
            _room.Room.BotComponent.CreateBot(owner);
            _room.Room.BotComponent.DestroyBot(owner);
        });
        Assert.Equal(0, _room.Room.BotsAmount);
    }

    [Fact]
    public void Players_receive_the_list_of_participants()
    {
        Assert.Empty(_room.Join().Take<OwnerInfoEvent>());

        var owner = AddOwner();
        owner.TeamIndex = 4;
        owner.SetUserData(1, 77);
        var peer = _room.Join();
        var reported = Assert.Single(Assert.Single(peer.Take<OwnerInfoEvent>()).Owners.Params).Value;
        Assert.Equal((1, 4, 77), (reported.OwnerId, reported.TeamIndex, reported.GetUserData<int>(1)));

        _room.Do(() => _room.Room.OwnerComponent.Bind(peer, owner));
        Assert.Same(peer, _room.Room.OwnerComponent.GetPeer(1));
        Assert.Same(owner, _room.Room.OwnerComponent.GetOwner(peer));
        _room.Do(() => _room.Room.OwnerComponent.Unbind(peer));
        Assert.Null(_room.Room.OwnerComponent.GetPeer(owner));
    }

    /// <summary>
    /// Take removes what it returns, so let time pass before asking the same peer again: without a
    /// new BotInfoEvent the index [^1] throws. The last event holds the current list.
    /// </summary>
    private static int[] BotsOf(TestPeer peer) => [.. peer.Take<BotInfoEvent>()[^1].Bots.Params.Select(bot => bot.OwnerId.Value)];

    private Owner AddOwner()
    {
        Owner owner = null!;
        _room.Do(() => owner = _room.World.OwnerSystem.CreateOwner());
        return owner;
    }
}
