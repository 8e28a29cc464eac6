using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Messages;
using Grimtread.Model.Rules;
using Grimtread.Server.Battle.Room;
using Vek.Core.Logging;
using Vek.Core.Time;
using Vek.Network.GameServer;
using Vek.Network.Server;
using Vek.Simulation.Characters;
using Vek.Simulation.Rooms;

namespace Grimtread.Server.Battle.Relays;

/// <summary>Turns the collisions that clients report into ram damage, at most once per pair and cooldown.</summary>
public sealed class VehicleComponent(RoomContext room, RoomConfiguratorComponent configurator) : RoomComponent(room)
{
    private const float MaxDamageModifier = 3;

    private readonly List<CollisionData> _collisions = [];
    private readonly List<Func<Character, Character, bool>> _collisionHandlers = [];

    /// <summary>Whether reported collisions are processed. Only the tutorial can change it.</summary>
    public bool IsEnabled { get; private set; } = true;

    private static GameConfigModel.CollisionsModel Config => GameConfigStorage.ConfigModel.Collisions;

    /// <summary>Adds a handler that sees every collision first. If it returns true, the collision causes no ram damage.</summary>
    public void AddCollisionHandler(Func<Character, Character, bool> handler) => _collisionHandlers.Add(handler);

    [RequestHandler(BattleRequestCode.VehicleCollision)]
    public INetworkResponse? OnCharacterCollisionRequest(INetworkRequest request, IClientPeer peer)
    {
        if (!IsEnabled)
            return null;

        var collision = (VehicleCollisionRequest)request;
        var first = World.CharacterSystem.GetCharacterById(collision.FirstCharacterId.Value);
        var second = World.CharacterSystem.GetCharacterById(collision.SecondCharacterId.Value);
        if (first == null || second == null)
        {
            Log.Info("Cannot find vehicle for collisions");
            return null;
        }

        if (first == second || !(Drives(peer, first) || Drives(peer, second)) || !Proximity.AreNear(first, second))
            return null;

        if (IsClaimed(first, second) || first.TeamIndex == second.TeamIndex || !TryRecord(first, second))
            return null;

        Ram(first, second, collision.FirstVehicleDamageModifier.Value);
        Ram(second, first, collision.SecondVehicleDamageModifier.Value);
        return null;
    }

    [RequestHandler(BattleRequestCode.EnableVehicleCollision)]
    public INetworkResponse? OnEnableVehicleCollisionRequest(INetworkRequest request, IClientPeer peer)
    {
        if (configurator.GameMode == GameMode.Tutorial)
            IsEnabled = ((EnableVehicleCollisionsRequest)request).EnableCollisions.Value;

        return null;
    }

    protected override void OnInit() =>
        Room.CharacterComponent.OnUserDataProcess += static (character, state) => character.SetAbilityIndicator(state);

    /// <summary>
    /// Returns the configured modifier that the client's report selects: front or side for a vehicle, front or 0 for the rest.
    /// </summary>
    private static float GetDamageModifier(Character victim, float reported)
    {
        float front = Config.FrontDamageModifier;
        float alternative = victim is Vehicle ? Config.SideDamageModifier : 0;
        var modifier = MathF.Abs(reported - alternative) < MathF.Abs(reported - front) ? alternative : front;
        return Math.Clamp(modifier, 0, MaxDamageModifier);
    }

    private bool Drives(IClientPeer peer, Character character) => character is Vehicle && Room.IsControlledBy(peer, character);

    private bool IsClaimed(Character first, Character second)
    {
        var isClaimed = false;
        foreach (var handler in _collisionHandlers)
            isClaimed |= handler(first, second);

        return isClaimed;
    }

    /// <summary>Records a collision of the pair. Returns false while their last one is cooling down.</summary>
    private bool TryRecord(Character first, Character second)
    {
        _collisions.RemoveAll(static collision => TimeInfo.LocalTimestamp - collision.Timestamp >= Config.Cooldown * 1000);
        var pair = (Math.Min(first.CharacterId, second.CharacterId), Math.Max(first.CharacterId, second.CharacterId));
        foreach (var collision in _collisions)
        {
            if (collision.Pair == pair)
                return false;
        }

        _collisions.Add(new CollisionData(pair, TimeInfo.LocalTimestamp));
        return true;
    }

    private void Ram(Character victim, Character rammer, float reportedModifier)
    {
        var ramDamage = (rammer as Vehicle)?.VehicleConfig?.RamDamage ?? 0;
        var damage = (int)(GetDamageModifier(victim, reportedModifier) * ramDamage);
        World.DamageSystem.ProcessDamage(victim, rammer, damage, DamageType.Collision);
    }

    private readonly record struct CollisionData((int, int) Pair, long Timestamp);
}
