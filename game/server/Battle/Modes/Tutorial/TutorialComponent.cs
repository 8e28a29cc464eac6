/*
 * Carries out what the client's script asks for: charging the ability, wounding the vehicle,
 * spawning an enemy and dropping a collectable. Each request has its own handler, which unpacks
 * it, acts on the world or passes the values to TutorialSpawner, and returns null instead of a
 * response. Pickups and destroyed enemies are left to TutorialScore, which the constructor
 * attaches to the world.
 */
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Abilities;
using Grimtread.Model.Battle.PowerUps;
using Grimtread.Model.Maps;
using Grimtread.Model.Messages;
using Grimtread.Server.Battle.Room;
using Grimtread.Server.Battle.Spawning;
using Vek.Network.GameServer;
using Vek.Network.Server;
using Vek.Simulation.Rooms;

namespace Grimtread.Server.Battle.Modes.Tutorial;

/// <summary>The scripted first battle. The script runs on the client; the room carries out its requests and produces no result.</summary>
public sealed class TutorialComponent : BaseGameModeComponent
{
    // The hit is only for show; the health is then set to the fraction.
    private const int WoundDamage = 200;
    /// <summary>
    /// Applied to the maximum health and cut to a whole number: a maximum of 1001 gives 800.
    /// </summary>
    private const float WoundedHealth = 0.8f;

    private readonly TutorialSpawner _spawner;

    public TutorialComponent(RoomContext room)
        : base(room)
    {
        _spawner = new TutorialSpawner(room);
        World.AttachHandlers(new TutorialScore(room));
        // Keeps the spawn component from bringing in the bots, so that enemies appear when the
        // script requests them.
        SpawnComponent.SetSpawnOnlyRealPlayers(true);
        room.CharacterComponent.IsCharacterSetPropertyEnabled = true;
    }

    public override IWinConditions Conditions { get; } = new OpenEndedWinConditions();

    public override void OnBattleStart() => World.RequireSystem<PowerUpSystem>().Activate();

    [RequestHandler(BattleRequestCode.TutorialFillAbilityPower)]
    public INetworkResponse? OnTutorialFillAbilityPower(INetworkRequest request, IClientPeer peer)
    {
        // When no character is found for this peer and id, the request has no effect.
        if (GetControlledCharacter(peer, ((TutorialFillAbilityPowerRequest)request).CharacterId.Value) is { } character)
            World.RequireSystem<AbilitySystem>().ChargeAbility(character);

        return null;
    }

    [RequestHandler(BattleRequestCode.TutorialMakeVehicleDamaged)]
    public INetworkResponse? OnTutorialMakeVehicleDamaged(INetworkRequest request, IClientPeer peer)
    {
        var character = GetControlledCharacter(peer, ((TutorialMakeVehicleDamagedRequest)request).CharacterId.Value);
        // Only a vehicle at full health is wounded, so a repeated request does not hit one that is
        // still damaged.
        if (character == null || character.Health != character.MaxHealth)
            return null;

        // The hit must come first, because SetHealth then overwrites what it left: with a maximum
        // of 1000 the vehicle ends at 800. In the reverse order the hit would be taken off the
        // 800.
        World.DamageSystem.ProcessDamage(character, damager: null, WoundDamage, DamageType.Regular);
        World.HealthSystem.SetHealth(character, (int)(character.MaxHealth * WoundedHealth));
        return null;
    }

    [RequestHandler(BattleRequestCode.TutorialSpawnUnit)]
    public INetworkResponse? OnTutorialSpawnUnit(INetworkRequest request, IClientPeer peer)
    {
        var unit = (SpawnTutorialUnitRequest)request;
        // The character id comes from the script, not from the server. TutorialScore relies on
        // this when it looks for the enemy that drops the booster.
        _spawner.SpawnUnit(unit.CharacterId.Value, unit.VehicleIdentifier.Value, unit.SpawnPosition.Value, unit.SpawnAngle.Value);
        return null;
    }

    [RequestHandler(BattleRequestCode.TutorialSpawnCollectable)]
    public INetworkResponse? OnTutorialDropResource(INetworkRequest request, IClientPeer peer)
    {
        var collectable = (SpawnTutorialCollectableRequest)request;
        // The cast accepts any number, so DropCollectable checks that the type is defined before
        // it spawns anything.
        _spawner.DropCollectable(collectable.SpawnPosition.Value, (CollectableType)collectable.CollectableType.Value);
        return null;
    }
}
