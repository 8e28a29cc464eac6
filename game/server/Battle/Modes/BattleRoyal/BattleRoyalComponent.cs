/*
 * Sets up battle royal for a room and connects its parts. The constructor builds the spawners, the
 * score and the win conditions on the same world and turns respawning off. At battle start the
 * death area and the chests are created and the power-ups are activated; from then on the battle
 * update only drives the booster spawner, while score and win conditions react to world events
 * through their own handlers. A binding peer first gets the score, then the win conditions decide
 * whether it is still owed a result.
 */
using Grimtread.Model;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.DeathAreas;
using Grimtread.Model.Battle.PowerUps;
using Grimtread.Model.Battle.Regeneration;
using Grimtread.Model.Battle.Vehicles;
using Grimtread.Model.Play;
using Grimtread.Server.Battle.Room;
using Grimtread.Server.Battle.Spawning;
using Vek.Network.Server;
using Vek.Simulation.Rooms;

namespace Grimtread.Server.Battle.Modes.BattleRoyal;

/// <summary>Battle royal: no respawns, a shrinking safe area, and power-ups from chests and wrecks. The last team standing wins.</summary>
public sealed class BattleRoyalComponent : BaseGameModeComponent
{
    private readonly ChestSpawner _chestSpawner;
    private readonly BoosterSpawner _boosterSpawner;
    private readonly BattleRoyalScore _score;
    private readonly BattleRoyalWinConditions _conditions;

    public BattleRoyalComponent(RoomContext room)
        : base(room)
    {
        var rules = PlayConfigStorage.PlayConfig.Mode;
        _chestSpawner = new ChestSpawner(room);
        _boosterSpawner = new BoosterSpawner(room, rules.BoosterSpawnTime);
        World.AttachHandlers(new SupplyPickups(World, rules.HealthRestoreFactor));
        // The score drops its power-ups through the same spawner that places the chests at battle
        // start, so the spawner has to exist first.
        _score = new BattleRoyalScore(room, _chestSpawner);
        _conditions = new BattleRoyalWinConditions(room);
        SpawnComponent.SetSpawnRandom(Configurator.GameMode != GameMode.BattleRoyalTutorial);
        SpawnComponent.SetNoRespawn(true);
    }

    public override IWinConditions Conditions => _conditions;

    public override void OnBattleStart()
    {
        _boosterSpawner.Setup();
        World.EntitySystem.CreateEntity(new DeathAreaConfig());
        _chestSpawner.SpawnChests(restore: false);
        World.RequireSystem<PowerUpSystem>().Activate();
    }

    public override void OnPeerBind(IClientPeer peer)
    {
        _score.SendScore(peer);
        // A peer without an owner has no vehicle to look up, so it gets only the score.
        if (Configurator.GetOwnerForPeer(peer) is { } owner)
            _conditions.OnOwnerReturned(peer, owner.OwnerId);
    }

    [VehicleCreatedHandler]
    public void OnVehicleCreated(Vehicle vehicle) => World.RequireSystem<HealthRegenerationSystem>().EnableHeal(vehicle.CharacterId);

    protected override void OnBattleUpdate(int delta) => _boosterSpawner.OnUpdate();
}
