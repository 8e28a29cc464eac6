/*
 * Turns the script's requests into world objects. SpawnUnit must find three things for the
 * vehicle: its entry in the tutorial rules, the character config registered under that entry's
 * index, and a bot owner that drives it. If one is missing, it logs an error and spawns nothing.
 * DropCollectable likewise rejects an undefined type before it spawns the item and informs the
 * room.
 */
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Owners;
using Grimtread.Model.Maps;
using Grimtread.Model.Rules;
using Grimtread.Model.Vehicles;
using Grimtread.Server.Battle.Results;
using Grimtread.Server.Battle.Spawning;
using Vek.Core.Geometry;
using Vek.Core.Logging;
using Vek.Simulation.Owners;
using Vek.Simulation.Rooms;
using Vek.Simulation.World;

namespace Grimtread.Server.Battle.Modes.Tutorial;

/// <summary>Spawns the enemies and collectables that the tutorial's script asks for.</summary>
public sealed class TutorialSpawner(RoomContext room)
{
    private readonly GameWorld _world = room.GameWorldComponent.GameWorld;

    /// <summary>Spawns an enemy with the given id, owned by the first bot that has this vehicle.</summary>
    public void SpawnUnit(int characterId, VehicleConfig.Identifier vehicleIdentifier, Vector2 spawnPosition, float spawnAngle)
    {
        var units = GameConfigStorage.ConfigModel.Tutorial.Vehicles;
        // If a vehicle is listed more than once, the last entry wins: in the list A, B, A, vehicle
        // A gives index 2. The index selects both the character config, and with it the health,
        // and the damage multiplier below, so the two stay matched. An unlisted vehicle gives -1.
        var index = units.FindLastIndex(unit => unit.VehicleIdentifier == vehicleIdentifier);
        var configs = room.ConfigComponent.CharacterConfigStorage;
        if (index < 0 || configs.GetConfig(OrvaneConfigurator.CharacterTutorialVehicleConfigId(index)) is not { } config)
        {
            Log.Error("cannot find orvane config for " + vehicleIdentifier);
            return;
        }

        if (GetBotOwner(vehicleIdentifier) is not { } owner)
        {
            Log.Error("tutorial spawner :: no bot of the battle drives " + vehicleIdentifier);
            return;
        }

        var point = new SpawnPoint(spawnPosition, spawnAngle);
        // Switches off the generated id and uses the requested one, so that the enemy can be
        // recognised later, as TutorialScore does.
        var description = point.Describe(config, owner.OwnerId, Teams.Second, units[index].DamageMultiplier)
            with
        { GenerateCharacterId = false, CharacterId = characterId };
        // When no character was created there is nothing to adjust. Otherwise the immortal period
        // is set to 0, so the player can damage the enemy at once.
        if (_world.CharacterSystem.CreateCharacter(description) is { } enemy)
            _world.CharacterSystem.SetCharacterImmortalPeriod(enemy, 0);
    }

    public void DropCollectable(Vector2 position, CollectableType collectableType)
    {
        // The type is cast from a number in the client's request, so a value outside the enum can
        // arrive here.
        if (!Enum.IsDefined(collectableType))
        {
            Log.Error($"unknown type {collectableType}");
            return;
        }

        // Origin and target are the same point, so the item lies exactly where the script wants
        // it.
        room.SpawnCollectable(CollectableSpawning.GetConfigId(collectableType), position, position);
        room.BroadcastSpawnedInfo();
    }

    /// <summary>
    /// The pattern also drops owners without opponent data, so a real player who drives the same
    /// vehicle is not chosen.
    /// </summary>
    private Owner? GetBotOwner(VehicleConfig.Identifier vehicle) =>
        _world.OwnerSystem.GetOwner(owner => owner.GetOpponent() is { IsBot: true } bot && bot.VehicleIdentifier == vehicle);
}
