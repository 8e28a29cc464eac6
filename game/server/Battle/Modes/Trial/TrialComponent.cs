/*
 * Runs the practice battle through one respawn queue. OnBattleStart puts the bot owners into it,
 * OnVehicleDestroyed puts in the owner of each wreck, and OnBattleUpdate takes out the owners that
 * are due and spawns those that are bots.
 */
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Owners;
using Grimtread.Model.Battle.Vehicles;
using Grimtread.Model.Rules;
using Grimtread.Server.Battle.Results;
using Grimtread.Server.Battle.Room;
using Grimtread.Server.Battle.Spawning;
using Vek.Simulation.Owners;
using Vek.Simulation.Rooms;

namespace Grimtread.Server.Battle.Modes.Trial;

/// <summary>Trial: one player practises against harmless bots that keep coming back at fixed positions. There is no result.</summary>
public sealed class TrialComponent : BaseGameModeComponent
{
    private readonly GameConfigModel.TrialModel _config = GameConfigStorage.ConfigModel.Trial;
    private readonly RespawnQueue _spawnQueue = new();

    public TrialComponent(RoomContext room)
        : base(room)
    {
        SpawnComponent.SetSpawnOnlyRealPlayers(true);
        SpawnComponent.SetPlayerRespawnTime(_config.PlayerRespawnTime);
        room.CharacterComponent.IsCharacterSetPropertyEnabled = true;
    }

    public override IWinConditions Conditions { get; } = new OpenEndedWinConditions();

    public override void OnBattleStart()
    {
        // The constructor limits the spawn component to real players, so the bots' first vehicles
        // must come from this queue as well.
        foreach (var owner in World.OwnerSystem.Owners.Where(IsBot))
            _spawnQueue.Enqueue(owner, delaySeconds: 0);
    }

    /// <summary>The player is queued and notified here too, but only the spawn component brings their vehicle back.</summary>
    [VehicleDestroyedHandler]
    public void OnVehicleDestroyed(Vehicle vehicle)
    {
        if (World.OwnerSystem.GetOwner(vehicle.OwnerId) is not { } owner)
            return;

        // The owner is queued before SendDueTime is called for it on the same queue.
        _spawnQueue.Enqueue(owner, _config.BotRespawnTime);
        if (Room.OwnerComponent.GetPeer(owner) is { } peer)
            _spawnQueue.SendDueTime(peer, owner, vehicle.DamagerOwnerId);
    }

    protected override void OnBattleUpdate(int delta)
    {
        // The loop takes out all due owners in one update, so several bots can return together. A
        // player's entry is simply dropped here.
        while (_spawnQueue.TryDequeueDue(out var owner))
        {
            if (IsBot(owner))
                SpawnBot(owner);
        }
    }

    /// <summary>
    /// An owner without opponent data does not match the pattern and counts as no bot.
    /// </summary>
    private static bool IsBot(Owner owner) => owner.GetOpponent() is { IsBot: true };

    private void SpawnBot(Owner owner)
    {
        // A bot returns only if the config lists its owner id with a spawn point and its vehicle
        // config is found. Otherwise it is skipped without a message, and since its entry has left
        // the queue, it is not tried again.
        var entry = _config.Bots?.Find(bot => bot.Identifier == owner.OwnerId);
        // The bot joins the second team, and the damage multiplier of 0 is what makes it harmless.
        if (entry?.SpawnPoint is { } point && Room.FindVehicleConfig(owner) is { } config)
            World.CharacterSystem.CreateCharacter(new SpawnPoint(point).Describe(config, owner.OwnerId, Teams.Second, damageMultiplier: 0));
    }
}
