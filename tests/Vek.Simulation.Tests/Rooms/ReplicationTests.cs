/*
 * Checks which world state the room sends to clients in GameInfoEvent, and whether it goes
 * reliably. Full states, hits and deaths are expected in reliable events, while plain changes such
 * as aim or movement go in unreliable ones. A test typically joins a peer, sends NeedSyncRequest
 * to start the stream, changes the world through Do, steps 33 ms and takes the events. Take
 * empties the peer's record, so earlier events are drained first and Assert.Single then counts
 * those of the last step alone.
 */
using Vek.Core.Geometry;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Collectables;
using Vek.Simulation.Messages;
using Vek.Simulation.Tests.Ammunition;
using Vek.Simulation.Tests.World;
using Vek.Testing;

namespace Vek.Simulation.Tests.Rooms;

public sealed class ReplicationTests : IDisposable
{
    private readonly TestRoom _room = new();

    public void Dispose() => _room.Dispose();

    [Fact]
    public void Ready_clients_get_the_full_state_and_then_deltas()
    {
        var (first, vehicle) = _room.JoinWithVehicle();
        _room.Pass(100);
        // Joining is not enough to be sent the world: the stream starts with the client's
        // NeedSyncRequest.
        Assert.Empty(first.Take<GameInfoEvent>());

        _room.Request(first, new NeedSyncRequest());
        _room.Pass(33);
        AssertFullState(Assert.Single(first.Take<GameInfoEvent>()), 1);

        _room.Pass(33 * 4);
        // The result is dropped on purpose, to clear the events of the four steps before the quiet
        // one is measured.
        first.Take<GameInfoEvent>();
        _room.Pass(33);
        var quiet = Assert.Single(first.Take<GameInfoEvent>());
        Assert.False(quiet.IsReliable);
        // A step without changes still produces an event, but with no characters in it and without
        // reliable delivery.
        Assert.Empty(quiet.Characters.Params);

        _room.Do(() => vehicle.Aim = Vector2.Left);
        _room.Pass(33);
        var change = Assert.Single(first.Take<GameInfoEvent>());
        Assert.False(change.IsReliable);
        Assert.Equal(Vector2.Left, Assert.Single(change.Characters.Params).Aim.Value);

        // When another client joins, all clients get the full state in the same event. A repeated request sends no duplicates.
        var (second, _) = _room.JoinWithVehicle();
        _room.Request(second, new NeedSyncRequest());
        _room.Request(second, new NeedSyncRequest());
        _room.Pass(33);
        var whole = Assert.Single(second.Take<GameInfoEvent>());
        AssertFullState(whole, 2);
        // Both peers hold the same event object, so the state is built once and shared rather than
        // made for each client.
        Assert.Same(whole, Assert.Single(first.Take<GameInfoEvent>()));
    }

    [Fact]
    public void Movement_does_not_wait_behind_the_reliable_events_of_a_fight()
    {
        var (peer, victim) = _room.JoinWithVehicle();
        var (_, bystander) = _room.JoinWithVehicle();
        _room.Request(peer, new NeedSyncRequest());
        _room.Pass(330);
        peer.Take<GameInfoEvent>();

        // Both changes fall into one step, yet they must travel in separate events. If the
        // movement shared the victim's reliable event, a lost packet would hold it up until it was
        // sent again.
        _room.Do(() =>
        {
            _room.World.DamageSystem.ProcessDamage(victim, null, 30, damageType: 2);
            bystander.MoveInput = Vector2.Left;
        });
        _room.Pass(33);

        Assert.Equal(
            [(true, victim.CharacterId), (false, bystander.CharacterId)],
            peer.Take<GameInfoEvent>().Select(e => (e.IsReliable, (int)Assert.Single(e.Characters.Params).CharacterId.Value)));
    }

    [Fact]
    public void A_death_is_sent_once_with_the_characters_full_state()
    {
        var (peer, vehicle) = _room.JoinWithVehicle();
        _room.Request(peer, new NeedSyncRequest());
        _room.Pass(330);
        peer.Take<GameInfoEvent>();

        _room.Do(() => _room.World.DamageSystem.ProcessDamage(vehicle, null, 0, damageType: 2));
        _room.Pass(33);
        Assert.True(Assert.Single(peer.Take<GameInfoEvent>()).IsReliable); // clients also show hits without damage

        _room.Do(() => _room.World.DamageSystem.ProcessDamage(vehicle, null, 30, damageType: 2));
        _room.Pass(33);
        var hit = Assert.Single(peer.Take<GameInfoEvent>());
        Assert.True(hit.IsReliable);
        AssertDamage(hit, vehicle.CharacterId, 30, isDeadly: false);

        _room.Do(() => _room.World.DamageSystem.ProcessDamage(vehicle, null, 90, damageType: 2));
        _room.Pass(33);
        // The vehicle has 100 health and lost 30 before, so the hit of 90 is reported as the 70
        // that were left.
        var death = Assert.Single(peer.Take<GameInfoEvent>());
        AssertDamage(death, vehicle.CharacterId, 70, isDeadly: true);
        AssertFullState(death, 1);
        Assert.Equal(vehicle.CharacterId, Assert.Single(peer.Take<CharacterDestroyedEvent>()).CharacterId.Value);

        _room.Pass(33);
        // The dead character was in the previous event, so the next one must not mention it again.
        Assert.Empty(Assert.Single(peer.Take<GameInfoEvent>()).Characters.Params);
    }

    [Fact]
    public void Damage_beyond_its_fields_range_is_clamped()
    {
        var (peer, vehicle) = _room.JoinWithVehicle();
        _room.Request(peer, new NeedSyncRequest());
        _room.Do(() =>
        {
            // The health is raised above the damage so that the hit leaves 1 and is not deadly.
            // The damage field holds a short, so 99,999 must arrive as 32,767 instead of wrapping
            // around.
            vehicle.Health = 100_000;
            _room.World.DamageSystem.ProcessDamage(vehicle, null, 99_999, damageType: 2);
        });
        _room.Pass(33);

        AssertDamage(Assert.Single(peer.Take<GameInfoEvent>()), vehicle.CharacterId, short.MaxValue, isDeadly: false);
    }

    [Fact]
    public void Game_specific_shots_are_not_replicated()
    {
        var (peer, vehicle) = _room.JoinWithVehicle();
        _room.Request(peer, new NeedSyncRequest());
        _room.Do(() =>
        {
            var ammo = _room.World.AmmoSystem;
            ammo.Factory.CustomAmmo = (id, config) => new Ammo(id, config);
            ammo.Factory.CustomAmmoControl = (world, shot) => new Still(world, shot);
            // Without this check, a shot that failed to be created would also leave the ammo list
            // empty and the test would prove nothing.
            Assert.NotNull(ammo.CreateAmmo(vehicle, vehicle.Position, Vector2.Zero, new CustomAmmoConfig()));
        });
        _room.Pass(33);

        Assert.Empty(Assert.Single(peer.Take<GameInfoEvent>()).Ammo.Params);
    }

    [Fact]
    public void A_late_joiner_receives_no_past_events()
    {
        _room.Do(() =>
        {
            var vehicle = _room.AddVehicle(1);
            _room.World.DamageSystem.ProcessDamage(vehicle, null, 100, damageType: 2);
        });
        // The steps in which the hit and the death would be sent pass before anyone joins.
        _room.Pass(66);

        var peer = _room.Join();
        _room.Request(peer, new NeedSyncRequest());
        _room.Pass(33);
        var info = Assert.Single(peer.Take<GameInfoEvent>());
        Assert.Equal((0, 0), (info.Characters.Params.Count, info.Damages.Params.Count));
    }

    [Fact]
    public void Data_that_does_not_fit_one_event_is_sent_with_the_next()
    {
        _room.Do(() =>
        {
            for (var i = 0; i < 600; i++)
                _room.World.CollectableSystem.CreateCollectable(new Vector2(i / 10f, 50), new CollectableConfig { ConfigId = 1 }, null);
        });
        var peer = _room.Join();
        _room.Request(peer, new NeedSyncRequest());
        _room.Pass(33);

        var events = peer.Take<GameInfoEvent>();
        // A list holds at most 255 items, so 600 collectables are split into 255 + 255 + 90. The
        // three events arrive within one step.
        Assert.Equal([255, 255, 90], events.Select(info => info.Collectables.Params.Count));
        Assert.All(events, info => Assert.True(info.IsReliable));
        // Counting distinct ids shows that no item was lost or repeated where the list was split.
        Assert.Equal(600, events.SelectMany(info => info.Collectables.Params).DistinctBy(item => item.CollectableId.Value).Count());
    }

    [Fact]
    public void In_a_split_tick_the_killing_hit_never_comes_after_the_death()
    {
        var peer = _room.Join();
        _room.Request(peer, new NeedSyncRequest());
        _room.Do(() =>
        {
            var victim = _room.AddVehicle(1);
            // Hits 1 to 299 do no damage and the last one kills. The first event takes 255 hits
            // and the second the other 45, so the killing hit lands at index 1.
            for (var i = 0; i < 300; i++)
                _room.World.DamageSystem.ProcessDamage(victim, null, i < 299 ? 0 : 100, damageType: 2);
        });
        _room.Pass(33);

        var events = peer.Take<GameInfoEvent>().ToList();
        var hit = events.FindIndex(info => info.Damages.Params.Any(damage => damage.IsDeadly.Value));
        // The death must be at index 1 too: in the first event it would overtake the killing hit.
        // ValueOr(1) counts a character whose health was not sent as alive.
        Assert.Equal((1, 1), (hit, events.FindIndex(info => info.Characters.Params.Any(character => character.Health.ValueOr(1) <= 0))));
    }

    [Fact]
    public void The_world_goes_on_without_clients_and_ends_with_the_room()
    {
        var ticks = 0;
        var stops = 0;
        // The handler runs on the room's fiber, but Pass waits for that fiber, so the count can be
        // read right after it.
        _room.World.OnUpdate += _ => ticks++;
        _room.World.OnStop += () => stops++;
        _room.Pass(10 * Battlefield.TickMilliseconds);
        Assert.Equal(10, ticks);

        _room.Room.Terminate();
        // Terminating a second time must do no harm, and OnStop must still be raised once.
        _room.Room.Terminate();
        Assert.True(_room.Room.WaitForEnd(SlowMachine.Timeout));
        Assert.Equal(1, stops);
    }

    private static void AssertFullState(GameInfoEvent info, int characters)
    {
        Assert.True(info.IsReliable);
        Assert.Equal(characters, info.Characters.Params.Count);
        // A full state is recognised by its fields: a delta leaves unchanged ones uninitialized,
        // so one missing field fails here.
        Assert.All(info.Characters.Params, character => Assert.All(character.Params, param => Assert.True(param.IsInitialized)));
    }

    /// <summary>
    /// Expects a single hit of damage type 2 without a known source. Since the tests pass null as
    /// the damager, the ids of ammo and damager must be left out instead of being sent as some
    /// default.
    /// </summary>
    private static void AssertDamage(GameInfoEvent info, int victim, int damage, bool isDeadly)
    {
        var sent = Assert.Single(info.Damages.Params);
        Assert.Equal(
            (victim, damage, isDeadly, 2),
            (sent.VictimCharacterId.Value, sent.Damage.Value, sent.IsDeadly.Value, sent.DamageType.Value));
        Assert.False(sent.AmmoId.IsInitialized | sent.DamagerCharacterId.IsInitialized);
    }
}
