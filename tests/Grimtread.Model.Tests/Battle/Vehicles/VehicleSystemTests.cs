/*
 * Checks how the vehicle system announces vehicles and finds them by id or owner. The listener is
 * attached to the world before anything spawns and notes, for each event, whether the system
 * listed the vehicle at that moment.
 */
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Vehicles;
using Vek.Simulation.Characters;

namespace Grimtread.Model.Tests.Battle.Vehicles;

public sealed class VehicleSystemTests
{
    [Fact]
    public void Vehicles_are_announced_and_can_be_found_while_they_live()
    {
        using var battle = new TestBattle();
        var listener = new Listener(battle.System<VehicleSystem>());
        battle.World.AttachHandlers(listener);
        var player = battle.AddPlayer();

        var first = battle.Spawn(player);
        // A second vehicle for the same owner shows which one a lookup by owner returns: the first
        // while it lives, then the second.
        var second = battle.Spawn(player);
        // This character has the config id of a chest point and is no vehicle, so it must not
        // appear in the news.
        battle.World.CharacterSystem.CreateCharacter(new CharacterSystem.CharacterDesc
        {
            GenerateCharacterId = true,
            CharacterConfig = new CharacterConfig { ConfigId = OrvaneConfigurator.ChestPointConfigId() },
        });
        var system = battle.System<VehicleSystem>();
        Assert.Same(second, system.GetVehicleById(second.CharacterId));
        Assert.Same(first, system.GetVehicleByOwner(player.Owner.OwnerId));

        battle.Hurt(first, null, 1000);
        battle.Tick();

        // A vehicle is announced before it joins the list and reported destroyed before it leaves
        // it, so a handler for destruction can still look it up.
        Assert.Equal([(first, false), (second, false), (first, true)], listener.News);
        Assert.Same(second, system.GetVehicleByOwner(player.Owner.OwnerId));
        Assert.Null(system.GetVehicleById(first.CharacterId));
    }

    public sealed class Listener(VehicleSystem system)
    {
        /// <summary>The reported vehicles, each with whether the system listed it at that moment.</summary>
        public List<(Vehicle Vehicle, bool IsListed)> News { get; } = [];

        [VehicleCreatedHandler]
        public void OnCreated(Vehicle vehicle) => News.Add((vehicle, system.Vehicles.Contains(vehicle)));

        [VehicleDestroyedHandler]
        public void OnDestroyed(Vehicle vehicle) => News.Add((vehicle, system.Vehicles.Contains(vehicle)));
    }
}
