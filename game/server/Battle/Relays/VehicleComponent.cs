using Grimtread.Model;
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Abilities;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Vehicles;
using Grimtread.Model.Messages;
using Grimtread.Model.Rules;
using Grimtread.Server.Battle.Room;
using Vek.Core.Logging;
using Vek.Network.GameServer;
using Vek.Network.Server;
using Vek.Simulation.Characters;
using Vek.Simulation.Damage;
using Vek.Simulation.Rooms;
using Vek.Simulation.World;

namespace Grimtread.Server.Battle.Relays;

/// <summary>Turns the collisions that clients report into ram damage.</summary>
public sealed class VehicleComponent(RoomContext room, RoomConfiguratorComponent configurator) : RoomComponent(room)
{
    private const int MaxDamageModifier = 3;

    private readonly RamDetector _rams = new(room.GameWorldComponent.GameWorld);
    private readonly List<Func<Character, Character, bool>> _collisionHandlers = [];

    /// <summary>Whether reported collisions are processed. Only the tutorial can change it.</summary>
    public bool IsEnabled { get; private set; } = true;

    private static GameConfigModel.CollisionsModel Config => GameConfigStorage.ConfigModel.Collisions;

    /// <summary>Adds a handler that sees every collision first. If it returns true, the collision causes no ram damage.</summary>
    public void AddCollisionHandler(Func<Character, Character, bool> handler) => _collisionHandlers.Add(handler);

    /// <summary>Returns whether a vehicle, which may be dashing, can have touched a character in the last moments.</summary>
    public bool CanHaveTouched(Vehicle vehicle, Character other) => _rams.CanHaveTouched(vehicle, other);

    [RequestHandler(BattleRequestCode.VehicleCollision)]
    public INetworkResponse? OnCharacterCollisionRequest(INetworkRequest request, IClientPeer peer)
    {
        if (!IsEnabled)
            return null;

        var collision = (VehicleCollisionRequest)request;
        var first = World.CharacterSystem.GetCharacterById(collision.FirstCharacterId.Value);
        var second = World.CharacterSystem.GetCharacterById(collision.SecondCharacterId.Value);
        if (first == null || second == null)
            Log.Info("Cannot find vehicle for collisions");
        else if (Drives(peer, first))
            Collide((Vehicle)first, second);
        else if (Drives(peer, second))
            Collide((Vehicle)second, first);

        return null;
    }

    [RequestHandler(BattleRequestCode.EnableVehicleCollision)]
    public INetworkResponse? OnEnableVehicleCollisionRequest(INetworkRequest request, IClientPeer peer)
    {
        if (configurator.GameMode == GameMode.Tutorial)
            IsEnabled = ((EnableVehicleCollisionsRequest)request).EnableCollisions.Value;

        return null;
    }

    [VehicleCreatedHandler]
    public void OnVehicleCreated(Vehicle vehicle) => _rams.Add(vehicle);

    [VehicleDestroyedHandler]
    public void OnVehicleDestroyed(Vehicle vehicle) => _rams.Remove(vehicle);

    [AbilityUsedHandler]
    public void OnAbilityUsed(AbilityConfig ability, Vehicle vehicle)
    {
        if (ability is AbilityDashConfig)
            _rams.StartDash(vehicle);
    }

    [WorldUpdateHandler]
    public void OnWorldUpdate(float seconds) => _rams.RecordTick();

    protected override void OnInit() =>
        Room.CharacterComponent.OnUserDataProcess += static (character, state) => character.SetAbilityIndicator(state);

    private bool Drives(IClientPeer peer, Character character) => character is Vehicle && Room.IsControlledBy(peer, character);

    private bool IsClaimed(Character first, Character second)
    {
        var isClaimed = false;
        foreach (var handler in _collisionHandlers)
            isClaimed |= handler(first, second);

        return isClaimed;
    }

    /// <summary>Processes a contact that the rammer's client reports. What it claims about the damage is ignored.</summary>
    private void Collide(Vehicle rammer, Character other)
    {
        if (!DamageSystem.CanHit(rammer.TeamIndex, other) || !_rams.CanHaveTouched(rammer, other))
            return;

        if (IsClaimed(rammer, other))
        {
            _rams.Claim(rammer, other);
            return;
        }

        if (!DamageSystem.IsEnemy(rammer.TeamIndex, other) || other is not (Vehicle or Chest) || _rams.Detect(rammer, other) is not { } ram)
            return;

        if (other is Vehicle vehicle)
            Damage(rammer, vehicle, ram.IsFromRammersSide);
        Damage(other, rammer, other is Vehicle && ram.IsFromVictimsSide);
    }

    private void Damage(Character victim, Vehicle rammer, bool isSideHit)
    {
        int modifier = isSideHit ? Config.SideDamageModifier : Config.FrontDamageModifier;
        var damage = Math.Clamp(modifier, 0, MaxDamageModifier) * (rammer.VehicleConfig?.RamDamage ?? 0);
        World.DamageSystem.ProcessDamage(victim, rammer, damage, DamageType.Collision);
    }
}
