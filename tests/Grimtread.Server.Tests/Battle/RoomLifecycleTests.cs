/*
 * Follows a room from its first player to its end: who drives a vehicle while its player is away,
 * when an abandoned room closes, and who is listed in the saved result. The tests join and
 * disconnect players on the test server, let time pass, and then read the events a player received
 * or the results saved in the backend. Start begins a battle with its players present, while Issue
 * followed by Join leaves the test in control of who comes and when.
 */
using System.Runtime.CompilerServices;
using Grimtread.Model;
using Grimtread.Model.Messages;
using Grimtread.Server.Battle.Relays;
using Grimtread.Server.Battle.Room;
using Vek.Cloud.Messages.Game;
using Vek.Core.Geometry;
using Vek.Network;
using Vek.Simulation.Messages;

namespace Grimtread.Server.Tests.Battle;

public sealed class RoomLifecycleTests : IDisposable
{
    private readonly TestBattleServer _server = new();

    public void Dispose() => _server.Dispose();

    [Fact]
    public void A_bot_drives_for_a_player_who_is_late_drops_or_returns_past_a_hanging_connection()
    {
        _server.Issue(BattleSetups.Create(GameMode.TeamDeathmatch, (1, 1), (2, 2)));
        var host = _server.Join(1);
        // The two steps enclose the 5 seconds that the room waits for a missing player: there is
        // no start after 4.9 and exactly one after 5.2.
        _server.Pass(4900);
        Assert.Empty(host.All<BattleStartEvent>());
        _server.Pass(300);
        Assert.Single(host.All<BattleStartEvent>());
        AssertDrivenBy(host);

        var late = _server.Join(2);
        AssertDrivenBy(late);
        // The received events are filtered down to these four before the comparison, so others may
        // come between them but their order is fixed.
        Type[] welcome =
            [typeof(HeroJoinedRoomEvent), typeof(OwnerInfoEvent), typeof(BattleConfigurationEvent), typeof(ReadyForBattleEvent)];
        Assert.Equal(welcome, late.Received.Select(operation => operation.GetType()).Where(welcome.Contains));
        Assert.Equal(2, late.All<AbilitySetupEvent>().Count);

        // A client that sleeps is dropped within 1.6 seconds, after which the host must be driving
        // for it again.
        late.Request<PlayerSleepRequest>(request => request.IsSleep.Value = true);
        _server.Pass(1600);
        Assert.Equal(DisconnectCode.SleepTimeout, late.DisconnectCode);
        AssertDrivenBy(host);

        var hanging = _server.Join(2);
        // The presence must hold the new session before the second join, which uses the same
        // number. The older connection is then closed as a duplicate.
        _server.Backend.Presence[2].SessionId = 78; // the client was restarted
        var restarted = _server.Join(2, 78);
        AssertDrivenBy(restarted);
        Assert.Equal(DisconnectCode.DuplicateUser, hanging.DisconnectCode);

        // Moves vehicle 2 by one unit through the given client, which succeeds only if the server
        // accepts that client as its driver. The host is told of one bot while it drives for the
        // other player and of none otherwise. The 600 milliseconds leave time for the handover.
        void AssertDrivenBy(TestPlayer driver)
        {
            _server.Pass(600);
            var vehicle = _server.Vehicle(2);
            var target = vehicle.Position + Vector2.Right;
            _server.Move(driver, target, vehicle);
            Assert.InRange(Vector2.Distance(target, vehicle.Position), 0, 0.1f);
            Assert.Equal(driver == host ? 1 : 0, host.Last<BotInfoEvent>().Bots.Params.Count);
        }
    }

    [Fact]
    public void Statistics_sent_before_the_battle_starts_belong_to_the_player()
    {
        _server.Issue(BattleSetups.Create(GameMode.TeamDeathmatch, (1, 1), (2, 2)));
        var player = _server.Join(1);
        _server.Pass(1000);
        // Calls the update by hand, because the battle has not started after one second.
        _server.Rooms[0].RequireComponent<StatisticComponent>().Update();

        Assert.Equal(1, player.Last<BattleStatisticEvent>().BattleResult.Value.UserId);
    }

    [Theory]
    [InlineData(GameMode.TeamDeathmatch, 190, 1)]
    [InlineData(GameMode.BattleIO, 66, 0)]
    public void An_abandoned_room_ends(GameMode mode, int seconds, int results)
    {
        _server.Start(mode, (1, 1), (-1, 2))[0].Disconnect(DisconnectCode.Timeout);
        _server.Pass(50_000);
        Assert.Single(_server.Rooms);

        // The limit counts from the disconnection, of which 50 seconds are already over: 190
        // leaves 140 more and 66 leaves 16.
        _server.RunUntil(() => _server.Rooms.Count == 0, seconds - 50);
        Assert.Equal(results, _server.Backend.Saved.Count);
        // Where no result is saved, the list is empty and this check passes by itself. Otherwise
        // the absent player must be marked as having finished as a bot.
        Assert.All(_server.Backend.Saved, saved => Assert.True(saved.Result.OpponentsResult![0].FinishAsBot));
    }

    [Fact]
    public void Only_those_who_took_part_in_a_battle_get_its_result()
    {
        _server.Issue(BattleSetups.Create(GameMode.TeamDeathmatch, (1, 1), (2, 1), (3, 2), (4, 2), (5, 2), (-1, 2)));
        TestPlayer[] players = [_server.Join(1), _server.Join(2), _server.Join(3)];
        _server.Pass(10_000);
        players[0].Disconnect(DisconnectCode.ClientLeaveServer);
        players[1].Disconnect(DisconnectCode.Timeout);
        _server.Pass(30_000);
        _server.Join(2);
        _server.Pass(80_000);
        players[2].Disconnect(DisconnectCode.ClientLeaveServer);
        _server.Join(4);

        _server.RunUntil(() => _server.Backend.Saved.Count > 0, 120);
        // Player 1 left early and never returned, and player 5 never came, so both are missing.
        // Player 2 lost the connection but rejoined, player 3 left only after two minutes, and
        // player 4 joined late, yet all three count, as does the bot.
        Assert.Equal([2, 3, 4, -1], Assert.Single(_server.Backend.Saved).Mask!);
    }

    [Fact]
    public void A_player_who_is_out_of_a_wave_battle_may_leave_it()
    {
        var players = _server.Start(GameMode.BattleIO, (1, 1), (2, 1), (-1, 2));
        _server.World.HealthSystem.SetHealth(_server.Vehicle(1), 0);
        _server.Pass(100);
        players[0].Disconnect(DisconnectCode.ClientLeaveServer);
        _server.Pass(60_000);
        _server.World.HealthSystem.SetHealth(_server.Vehicle(2), 0);
        _server.Pass(500);

        var (result, mask) = Assert.Single(_server.Backend.Saved);
        // Leaving after being destroyed doesn't cost player 1 the result, unlike leaving a battle
        // early.
        Assert.Equal([1, 2, -1], mask!);
        // The times are in milliseconds. Player 2 is destroyed 60.1 seconds after player 1, hence
        // 3 and 63 whole seconds.
        Assert.Equal([3, 63], result.OpponentsResult!.Take(2).Select(record => record.TimeInBattle / 1000));
    }

    [Fact]
    public void A_room_whose_configuration_has_expired_ends_at_once()
    {
        _server.ExpectedError = "temporary storage model loading error";
        _server.Issue(BattleSetups.Create(GameMode.TeamDeathmatch, (1, 1)));
        var player = _server.Join(1);
        // The configuration vanishes after the join but before time passes, so the room finds
        // nothing when it loads it.
        _server.Backend.Configurations.Clear();
        _server.Pass(300);

        Assert.Empty(_server.Rooms);
        Assert.Equal(DisconnectCode.ContextTerminate, player.DisconnectCode);
    }

    [Fact]
    public void A_room_that_has_ended_is_collected()
    {
        var room = PlayAndLeave();
        PlayAndLeave(); // the debug drawer keeps the latest world
        GC.Collect();

        Assert.False(room.IsAlive);
    }

    /// <summary>
    /// Kept out of line so that no local of this method, such as the player, can keep the world
    /// alive in the caller while the collector runs. Only the weak reference leaves it, and only
    /// once the room has gone.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private WeakReference PlayAndLeave()
    {
        var player = _server.Start(GameMode.BattleRoyal, (1, 1), (-1, 2))[0];
        // With its only enemy destroyed the battle is decided, so the room can end soon after the
        // player leaves.
        _server.Destroy(player, _server.Vehicle(-1));
        player.Disconnect(DisconnectCode.ClientLeaveServer);
        var world = new WeakReference(_server.World);
        _server.RunUntil(() => _server.Rooms.Count == 0);
        return world;
    }
}
