/*
 * Holds what the team modes share. The constructor builds the spawners, registers the effects of
 * supplies with the world and takes the respawn time from the map. OnBattleStart then sets up the
 * boosters and activates power-ups, and each battle update drives the booster spawner.
 */
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.PowerUps;
using Grimtread.Model.Battle.Vehicles;
using Grimtread.Model.Maps;
using Grimtread.Model.Play;
using Grimtread.Server.Battle.Room;
using Grimtread.Server.Battle.Spawning;
using Vek.Simulation.Rooms;

namespace Grimtread.Server.Battle.Modes;

/// <summary>Base of team deathmatch and control sectors: timed respawns, and supplies from booster points and wrecks.</summary>
public abstract class TeamBattleComponent : BaseGameModeComponent
{
    private readonly BoosterSpawner _boosterSpawner;

    protected TeamBattleComponent(RoomContext room)
        : base(room)
    {
        var rules = PlayConfigStorage.PlayConfig.Mode;
        ChestSpawner = new ChestSpawner(room);
        _boosterSpawner = new BoosterSpawner(room, rules.BoosterSpawnTime);
        World.AttachHandlers(new SupplyPickups(World, rules.HealthRestoreFactor));
        SpawnComponent.SetPlayerRespawnTime(Configurator.Map.RespawnTime);
    }

    protected ChestSpawner ChestSpawner { get; }

    /// <summary>
    /// A subclass that overrides this must call the base method, or the booster spawner is not set
    /// up.
    /// </summary>
    public override void OnBattleStart()
    {
        _boosterSpawner.Setup();
        World.RequireSystem<PowerUpSystem>().Activate();
    }

    /// <summary>
    /// Runs for a wreck of either team, whoever destroyed it, and asks for one health item and one
    /// booster at its position.
    /// </summary>
    [VehicleDestroyedHandler]
    public void DropSupplies(Vehicle wreck)
    {
        ChestSpawner.DropPowerUp(wreck.Position, CollectableType.Health);
        ChestSpawner.DropPowerUp(wreck.Position, CollectableType.Booster);
    }

    protected override void OnBattleUpdate(int delta) => _boosterSpawner.OnUpdate();
}
