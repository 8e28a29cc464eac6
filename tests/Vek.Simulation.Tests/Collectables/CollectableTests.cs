/*
 * Covers how vehicles collect items and how items are reported to clients. The battle tests drop
 * an item at the origin, put vehicles on it and tick a world long enough, or just not long enough,
 * for a pickup. The report test changes an item by hand and asks its reporter without ticking. The
 * test framework makes a new instance per test, so each has its own world and abilities.
 */
using Vek.Core.Geometry;
using Vek.Simulation.Collectables;
using Vek.Simulation.Tests.World;

namespace Vek.Simulation.Tests.Collectables;

public sealed class CollectableTests : IDisposable
{
    private const int Resource = 1;
    private const int Health = 2;
    private const int Booster = 3;

    private readonly Battlefield _battle = new();
    private readonly Abilities _abilities = new();

    public CollectableTests() => _battle.World.AddSystems([_abilities]);

    public void Dispose() => _battle.Dispose();

    [Fact]
    public void A_vehicle_that_stays_long_enough_collects_the_item_which_is_removed_next_tick()
    {
        var trace = new List<string>();
        _battle.World.CollectableSystem.OnCollectableCollected += item => trace.Add("collected " + item.CollectableId);
        _battle.World.CollectableSystem.OnCollectableDestroyed += item => trace.Add("destroyed " + item.CollectableId);
        var item = Drop(Resource);
        var vehicle = _battle.AddVehicle(Vector2.Zero, ownerId: 6);
        var control = _battle.World.CharacterSystem.GetCharacterControl(vehicle.CharacterId)!;

        _battle.Tick(10, milliseconds: 100);
        // The point lies far outside the item's radius of 1. Were progress kept, the time from
        // before and after this trip would add up and the item would be gone at the check below.
        control.TargetMovePoint = new Vector2(50, 0); // leaving for one tick resets the progress
        _battle.Tick();
        control.TargetMovePoint = Vector2.Zero;
        _battle.Tick();
        _battle.Tick(10, milliseconds: 100); // the first one only sees the vehicle arrive
        Assert.False(item.IsCollected);

        // Nine of the ten ticks above counted, which makes 900 ms; 101 more give 1001, just past a
        // second.
        _battle.Tick(milliseconds: 101);
        Assert.Equal((6, vehicle.CharacterId), (item.CollectorOwnerId, item.CollectorCharacterId));
        // The collector is set in the tick of the pickup, but the events and the removal wait for
        // the next.
        Assert.Empty(trace);

        _battle.Tick();
        Assert.Equal(["collected 1", "destroyed 1"], trace);
        Assert.Empty(_battle.World.CollectableSystem.Collectables);
    }

    [Fact]
    public void Of_two_simultaneous_pickups_the_later_vehicle_wins()
    {
        var item = Drop(Resource);
        _battle.AddVehicle(Vector2.Zero);
        var second = _battle.AddVehicle(Vector2.Zero);

        _battle.Tick(12, milliseconds: 100);

        // Both vehicles arrive together and finish in the same tick, so the collector left at the
        // end is that of the vehicle added last.
        Assert.Equal(second.CharacterId, item.CollectorCharacterId);
    }

    /// <summary>
    /// In these rows a resource needs only permission, health needs a vehicle below 100, and a
    /// booster needs an uncharged ability.
    /// </summary>
    [Theory]
    [InlineData(Resource, 100, true, true, true)]
    [InlineData(Resource, 100, true, false, false)]
    [InlineData(Health, 100, false, true, false)]
    [InlineData(Health, 99, true, true, true)]
    [InlineData(Booster, 100, true, true, false)]
    [InlineData(Booster, 100, false, true, true)]
    public void Only_vehicles_that_need_an_item_pick_it_up(int configId, int health, bool isCharged, bool canPickUp, bool expected)
    {
        var item = Drop(configId);
        var vehicle = _battle.AddVehicle(Vector2.Zero);
        vehicle.Config.CanPickupCollectables = canPickUp;
        vehicle.Health = health;
        _abilities.IsCharged = isCharged;

        // The first tick only notices the vehicle, the other eleven count 1100 ms. That is enough
        // for a pickup, so an item left lying was refused and not merely late.
        _battle.Tick(12, milliseconds: 100);

        Assert.Equal(expected, item.IsCollected);
    }

    [Fact]
    public void An_item_is_reported_when_it_appears_and_when_it_is_taken_and_never_lost()
    {
        var item = Drop(Resource);
        var reporter = new CollectableReporter(item);

        // The first report is complete although only changes are asked for; the collector stays
        // unset because nobody has taken the item. Asking again without a change gives null.
        var first = reporter.GenerateInfo(onlyChanges: true)!;
        Assert.True(first.NeedReliable);
        Assert.Equal((1, Resource, "from a chest"), (first.CollectableId.Value, first.ConfigId.Value, first.UserData.Value));
        Assert.False(first.CollectorCharacterId.IsInitialized);
        Assert.Null(reporter.GenerateInfo(onlyChanges: true));

        item.CollectorCharacterId = 9;
        item.ExtendedUserData[(byte)1] = true;
        var taken = reporter.GenerateInfo(onlyChanges: true)!;
        Assert.Equal(9, taken.CollectorCharacterId.Value);
        // The report must hold a copy, or later changes to the item would alter a report already
        // made.
        Assert.NotSame(item.ExtendedUserData, taken.ExtendedUserData.Value);
        Assert.True((bool)taken.ExtendedUserData.Value[(byte)1]);
        Assert.Null(reporter.GenerateInfo(onlyChanges: true));
    }

    private CollectableItem Drop(int configId) => _battle.World.CollectableSystem.CreateCollectable(
        Vector2.Zero, new CollectableConfig { ConfigId = configId, Radius = 1 }, "from a chest");
}
