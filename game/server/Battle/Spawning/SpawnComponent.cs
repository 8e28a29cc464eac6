/*
 * Turns battle events into vehicles: the battle start spawns the owners at once, a destruction
 * queues its owner, and a periodic update spawns those whose time has come. Both routes end in
 * SpawnCharacter, which joins a point from the spawn map with the owner's vehicle configuration.
 * The setters only store values that the handlers read later, so a new respawn time leaves queued
 * entries alone, and SetDisabled must come before OnBattleStart to suppress the first spawns.
 */
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Owners;
using Grimtread.Server.Battle.Room;
using Vek.Core.Logging;
using Vek.Network;
using Vek.Network.Dispatch;
using Vek.Network.Server;
using Vek.Simulation.Characters;
using Vek.Simulation.Owners;
using Vek.Simulation.Rooms;
using Vek.Simulation.World;

namespace Grimtread.Server.Battle.Spawning;

/// <summary>Spawns the participants' vehicles at the battle start and again after their destruction. The game mode sets it up.</summary>
public sealed class SpawnComponent(RoomContext room, RoomConfiguratorComponent configurator) : RoomComponent(room)
{
    private readonly SpawnMap _spawnMap = new(room.GameWorldComponent.GameWorld);
    private readonly RespawnQueue _spawnQueue = new();
    private readonly HashSet<int> _noRespawnOwnerIds = [];
    private float _playerRespawnTime;
    private bool _spawnOnlyRealPlayers;
    private bool _spawnRandom;
    /// <summary>
    /// Stops respawns only; OnBattleStart does not read it, so the first vehicles still appear.
    /// </summary>
    private bool _noRespawn;
    private bool _disabled;

    public void SetPlayerRespawnTime(float seconds) => _playerRespawnTime = seconds;

    /// <summary>Disables or enables all spawning.</summary>
    public void SetDisabled(bool value) => _disabled = value;

    public void SetSpawnOnlyRealPlayers(bool value) => _spawnOnlyRealPlayers = value;

    /// <summary>Uses the map's spawn points in turn instead of choosing by team and sector.</summary>
    public void SetSpawnRandom(bool value) => _spawnRandom = value;

    public void SetNoRespawn(bool value) => _noRespawn = value;

    public void SetNoRespawn(int ownerId) => _noRespawnOwnerIds.Add(ownerId);

    public void OnBattleStart()
    {
        // Loading comes before the check so that the points are there if spawning is enabled later
        // in the battle.
        _spawnMap.Load(configurator.MapIdentifier);
        if (_disabled)
            return;

        foreach (var owner in World.OwnerSystem.Owners)
            SpawnCharacter(owner);
    }

    [CharacterDestroyedHandler]
    public void OnCharacterDestroyed(Character character)
    {
        // An owner without an opponent passes this test, because null does not match the pattern,
        // but SpawnCharacter drops it later.
        if (character is not Vehicle || World.OwnerSystem.GetOwner(character.OwnerId) is not { } owner
            || owner.GetOpponent() is { IsNpc: true })
        {
            return;
        }

        // Must precede the loop, since SendDueTime sends nothing for an owner that is not queued.
        _spawnQueue.Enqueue(owner, _playerRespawnTime);
        foreach (var teammate in World.OwnerSystem.GetOwnersByTeamIndex(character.TeamIndex))
        {
            if (Room.OwnerComponent.GetPeer(teammate) is { } peer)
                _spawnQueue.SendDueTime(peer, owner, character.DamagerOwnerId);
        }
    }

    [UpdateHandler(100)]
    public void UpdateDelayedActions()
    {
        // Entries stay queued meanwhile, so overdue ones are served on the first update after
        // respawns are allowed again.
        if (_noRespawn || _disabled)
            return;

        while (_spawnQueue.TryDequeueDue(out var owner))
        {
            // The owner has already left the queue, so a barred one loses its entry instead of
            // being tested again at each update.
            if (!_noRespawnOwnerIds.Contains(owner.OwnerId))
                SpawnCharacter(owner);
        }
    }

    [OnPeerBindHandler]
    public void OnPeerBind(IClientPeer peer)
    {
        if (configurator.GetOwnerForPeer(peer) is { } owner)
        {
            _spawnQueue.SendDueTime(peer, owner);
            return;
        }

        Log.Error("Cannot find owner for new peer");
        peer.Disconnect(DisconnectCode.BattleFinished);
    }

    private void SpawnCharacter(Owner owner)
    {
        // The negated pattern rejects a missing opponent as well as an NPC.
        if (owner.GetOpponent() is not { IsNpc: false } opponent || (opponent.IsBot && _spawnOnlyRealPlayers))
            return;

        var point = _spawnRandom ? _spawnMap.GetRandomSpawnFor(opponent) : _spawnMap.GetSpawnPointFor(opponent);
        if (Room.FindVehicleConfig(owner) is not { } config)
            return;

        var description = point.Describe(config, owner.OwnerId, opponent.TeamIndex, opponent.GetDamageMultiplier());
        if (World.CharacterSystem.CreateCharacter(description) is { } vehicle)
            World.CharacterSystem.GrantSpawnProtection(vehicle);
    }
}
