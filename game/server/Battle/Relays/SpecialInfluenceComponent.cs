using Grimtread.Model.Abilities;
using Grimtread.Model.Battle.Abilities;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Validation;
using Grimtread.Model.Battle.Vehicles;
using Grimtread.Model.Messages;
using Grimtread.Server.Battle.Room;
using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Network;
using Vek.Network.GameServer;
using Vek.Network.Server;
using Vek.Simulation.Characters;
using Vek.Simulation.Messages;
using Vek.Simulation.Obstacles;
using Vek.Simulation.Rooms;

namespace Grimtread.Server.Battle.Relays;

/// <summary>Relays dash kicks to the other clients, applies the moves of dynamic obstacles and announces instant reloads.</summary>
public sealed class SpecialInfluenceComponent(RoomContext room, VehicleComponent vehicles) : RoomComponent(room)
{
    private const float KickDurationSlack = 0.1f;

    // Times the flight at full range: a client gives up a dash after twice as long, and then brakes.
    private const float MaxDashFactor = 2.5f;

    private readonly Dictionary<Vehicle, Dash> _dashes = []; // the last of each vehicle

    [RequestHandler(BattleRequestCode.SpecialInfluence)]
    public INetworkResponse? OnSpecialInfluenceRequest(INetworkRequest request, IClientPeer peer)
    {
        var kick = (SpecialInfluenceRequest)request;
        if (World.CharacterSystem.GetCharacterById(kick.VehicleId.Value) is not { } victim || FindDash(kick, victim, peer) is not { } dash)
            return null;

        // The sender may have seen the victim elsewhere.
        var offset = Vector2.ClampLength(kick.KickPosition.Value - victim.Position, dash.KickDistance);
        var relay = NetworkPool.GetOperation<SpecialInfluenceEvent>();
        relay.VehicleId.Value = kick.VehicleId.Value;
        relay.KickPosition.Value = victim.Position + offset;
        relay.KickDuration.Value = kick.KickDuration.Value;
        Room.Broadcast(relay, except: peer);
        return null;
    }

    [RequestHandler(BattleRequestCode.DynamicObstacleChanged)]
    public INetworkResponse? OnDynamicObstacleChangedRequest(INetworkRequest request, IClientPeer peer)
    {
        var obstacles = World.DynamicObstacleSystem;
        foreach (var change in ((DynamicObstacleChangedRequest)request).Obstacles.Params)
        {
            var id = change.ObstacleId.Value;
            if (obstacles.GetObstacleControl(id) is not { } control || !MayChange(peer, control.DynamicObstacle, change))
                continue;

            if (change.Position.IsInitialized)
                obstacles.ChangeObstaclePosition(id, change.Position.Value);
            if (change.Direction.IsInitialized)
                obstacles.ChangeObstacleDirection(id, change.Direction.Value);
            if (change.ControlledOwnerId.IsInitialized)
                obstacles.ChangeObstacleControlledOwnerId(id, change.ControlledOwnerId.Value);
        }

        return null;
    }

    [AbilityUsedHandler]
    public void OnAbilityUsed(AbilityConfig ability, Vehicle vehicle)
    {
        if (ability is AbilityDashConfig dash)
            _dashes[vehicle] = new Dash(dash, TimeInfo.LocalTimestamp, []);
    }

    [VehicleDestroyedHandler]
    public void OnVehicleDestroyed(Vehicle vehicle) => _dashes.Remove(vehicle);

    [VehicleFastReloadHandler]
    public void OnVehicleFastReload(Vehicle vehicle, byte ammoCount)
    {
        if (Room.OwnerComponent.GetPeer(vehicle.OwnerId) is not { } peer)
            return;

        var reload = NetworkPool.GetOperation<FastReloadEvent>();
        reload.AmmoCount.Value = ammoCount;
        reload.CharacterId.Value = (byte)vehicle.CharacterId;
        peer.Send(reload);
    }

    /// <summary>
    /// Returns the dash that has caused a kick: of a vehicle that the sender drives, and that has touched the victim and not kicked it yet.
    /// Null if there is none, or if the kick is stronger.
    /// </summary>
    private AbilityDashConfig? FindDash(SpecialInfluenceRequest kick, Character victim, IClientPeer peer)
    {
        if (!kick.KickPosition.IsInitialized || !kick.KickDuration.IsInitialized)
            return null;

        var distance = Vector2.Distance(victim.Position, kick.KickPosition.Value);
        var duration = kick.KickDuration.Value;
        return _dashes.FirstOrDefault(entry => Room.IsControlledBy(peer, entry.Key)
            && World.DamageSystem.CanHarm(entry.Key.TeamIndex, victim)
            && vehicles.CanHaveTouched(entry.Key, victim)
            && entry.Value is var (dash, start, kicked)
            && TimeInfo.LocalTimestamp - start <= 1000 * (dash.MaxRange / dash.Speed * MaxDashFactor + AntiCheat.MaxRequestDelay)
            && distance <= dash.KickDistance + AntiCheat.DashSlack
            && duration >= 0
            && duration <= dash.KickDuration + KickDurationSlack
            && kicked.Add(victim)).Value?.Config;
    }

    /// <summary>
    /// Whether the peer may change the obstacle: its controlling owner and the master player may, and a free one can be claimed for the
    /// sender's owners.
    /// </summary>
    private bool MayChange(IClientPeer peer, DynamicObstacle obstacle, DynamicObstacleInfoParam change)
    {
        var isClaim = obstacle.ControlledOwnerId == 0 && change.ControlledOwnerId.IsInitialized;
        return Room.MasterPlayerComponent.Master?.Peer == peer
            || Room.IsControlledBy(peer, isClaim ? change.ControlledOwnerId.Value : obstacle.ControlledOwnerId);
    }

    private sealed record Dash(AbilityDashConfig Config, long StartTimestamp, HashSet<Character> Kicked);
}
