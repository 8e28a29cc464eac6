using Grimtread.Model;
using Grimtread.Model.Battle.PowerUps;
using Grimtread.Model.Battle.Vehicles;
using Grimtread.Model.Battle.Waves;
using Grimtread.Model.Rules;
using Grimtread.Server.Battle.Room;
using Grimtread.Server.Battle.Spawning;
using Vek.Cloud.Server;
using Vek.Network.Server;
using Vek.Simulation.Rooms;

namespace Grimtread.Server.Battle.Modes.Waves;

/// <summary>The wave mode: the players fight ever stronger bots together until the last player is destroyed.</summary>
public sealed class BattleIOComponent : BaseGameModeComponent
{
    // The tutorial restores a player's health when it falls below this fraction.
    private const float TutorialMinHealth = 0.5f;

    private readonly ChestSpawner _chestSpawner;
    private readonly BoosterSpawner _boosterSpawner;
    private readonly BattleIOScore _score;
    private readonly BattleIOWinConditions _conditions;

    public BattleIOComponent(RoomContext room)
        : base(room)
    {
        var rules = GameConfigStorage.ConfigModel.BattleIO;
        var enemies = room.RequireComponent<IOSpawnComponent>();
        GameIndex = Configurator.Opponents.Where(opponent => opponent is { IsBot: false, IsNpc: false })
            .Aggregate(0, (highest, player) => Math.Max(highest, player.GameModeGameIndex));
        _chestSpawner = new ChestSpawner(room);
        _boosterSpawner = new BoosterSpawner(room, rules.BoosterRespawnTime);
        World.AttachHandlers(new SupplyPickups(World, rules.HealthRestoreFactor));
        _score = new BattleIOScore(room, enemies, _chestSpawner);
        _conditions = new BattleIOWinConditions(room, enemies, _score);
        SpawnComponent.SetDisabled(true);
        enemies.Enable(GameIndex, _chestSpawner);
    }

    public override IWinConditions Conditions => _conditions;

    /// <summary>The number of wave battles that the most experienced player has played; it scales the enemies.</summary>
    public int GameIndex { get; }

    public override void OnBattleStart()
    {
        _boosterSpawner.Setup();
        _chestSpawner.SpawnChests(restore: false);
        World.RequireSystem<PowerUpSystem>().ActivateForRealPlayers();
        World.RequireSystem<IODamageSystem>().Activate(GameIndex);
    }

    public override void OnPeerBind(IClientPeer peer) => _score.SendScore(peer);

    /// <summary>Ends a solo run when its player leaves: a room inside the client can't be joined again. What was earned counts.</summary>
    [OnPeerLeftHandler]
    public void OnPeerLeft(IClientPeer peer)
    {
        if (Room.Passport.IsOfflineMode && GameplayComponent.IsBattleStarted && Configurator.GameMode == GameMode.BattleIO)
            _conditions.UnconditionalFinish();
    }

    protected override void OnBattleUpdate(int delta)
    {
        if (Configurator.GameMode == GameMode.BattleIOTutorial)
            HealPlayers();

        _boosterSpawner.OnUpdate();
    }

    private void HealPlayers()
    {
        var vehicles = World.RequireSystem<VehicleSystem>().Vehicles;
        for (var i = 0; i < vehicles.Count; i++)
        {
            var vehicle = vehicles[i];
            if (vehicle.Health < TutorialMinHealth * vehicle.MaxHealth && World.OwnerSystem.GetOwner(vehicle.OwnerId).IsRealPlayer())
                World.HealthSystem.SetMaxHealth(vehicle);
        }
    }
}
