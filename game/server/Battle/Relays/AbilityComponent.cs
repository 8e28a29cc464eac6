using Grimtread.Model.Abilities;
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Abilities;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Lifecycle;
using Grimtread.Model.Battle.Validation;
using Grimtread.Model.Messages;
using Grimtread.Server.Battle.Room;
using Vek.Core.Collections;
using Vek.Core.Geometry;
using Vek.Core.Logging;
using Vek.Core.Time;
using Vek.Network;
using Vek.Network.Dispatch;
using Vek.Network.GameServer;
using Vek.Network.Server;
using Vek.Simulation.Characters;
using Vek.Simulation.Damage;
using Vek.Simulation.Rooms;

namespace Grimtread.Server.Battle.Relays;

/// <summary>Activates abilities on request, runs the dash, and tells the clients which ability each vehicle has.</summary>
public sealed class AbilityComponent(RoomContext room, VehicleComponent vehicleComponent) : RoomComponent(room)
{
    // The client ends a dash. The server does so only when that report fails to come: after 1.4 times the flight, plus a delay.
    private const float DashTimeoutFactor = 1400;
    private const long DashTimeoutDelay = 200;
    private const long StunResetDelay = 100;

    private readonly Dictionary<Character, Dash> _dashes = [];

    private AbilitySystem Abilities => field ??= World.RequireSystem<AbilitySystem>();

    /// <summary>Sends the peer the abilities of all existing vehicles.</summary>
    public void Refresh(IClientPeer peer)
    {
        Log.Info("ability: refresh for peer id = " + peer.PeerId);
        Abilities.ForEachAbility(ability =>
        {
            Log.Info($"ability: send {ability.CharacterId} / {ability.BaseAbilityConfig.ConfigId.GetDescription()}");
            peer.Send(CreateSetupEvent(ability));
        });
    }

    [UpdateHandler(33)]
    public void Update()
    {
        var added = Abilities.PopAddedAbilities();
        for (var i = 0; i < added.Count; i++)
            Room.Broadcast(CreateSetupEvent(added[i]));
    }

    [RequestHandler(BattleRequestCode.ActivateAbility)]
    public INetworkResponse? OnActivateAbilityRequest(INetworkRequest request, IClientPeer peer)
    {
        var activation = (ActivateAbilityRequest)request;
        if (activation.AbilityId.Value is < AbilityConfig.Identifier.Mines or > AbilityConfig.Identifier.ChainLightning)
            throw new ArgumentOutOfRangeException(nameof(request), activation.AbilityId.Value, "Not an ability.");

        if (GetControlledCharacter(peer, activation.VehicleId.Value) is not { } vehicle
            || !Abilities.ActivateAbility(vehicle.CharacterId, activation.Aim.Value))
        {
            return null;
        }

        if (Abilities.GetAbilityByCharacterId(vehicle.CharacterId)?.CurrentAbilityConfig is AbilityDashConfig dash)
            StartDash(vehicle, dash);

        var activated = NetworkPool.GetOperation<AbilityActivatedEvent>();
        activated.CharacterId.Value = (byte)vehicle.CharacterId;
        Room.Broadcast(activated);
        return null;
    }

    [RequestHandler(BattleRequestCode.DeactivateAbility)]
    public INetworkResponse? OnDeactivateAbilityRequest(INetworkRequest request, IClientPeer peer)
    {
        var deactivation = (DeactivateAbilityRequest)request;
        if (deactivation.AbilityId.Value != AbilityConfig.Identifier.Dash)
            throw new ArgumentOutOfRangeException(nameof(request), deactivation.AbilityId.Value, "Only a dash can be ended.");

        if (World.CharacterSystem.GetCharacterById(deactivation.VehicleId.Value) is not { } vehicle)
            Log.Info("Cannot find vehicle for dash ability; vehicleId = " + deactivation.VehicleId.Value);
        else if (Room.IsControlledBy(peer, vehicle))
            EndDash(vehicle);

        return null;
    }

    [RequestHandler(BattleRequestCode.CharacterSelfDestroy)]
    public INetworkResponse? OnSelfDestroyRequest(INetworkRequest request, IClientPeer peer)
    {
        var characterId = ((CharacterSelfDestroyRequest)request).CharacterId.Value;
        if (World.CharacterSystem.GetCharacterById(characterId) is not { } character)
            Log.Info("ability component :: self destroy -> character is null, characterId = " + characterId);
        else if (character is TrackedMine mine && IsTriggered(mine))
            World.HealthSystem.SetHealth(mine, 0);

        return null;
    }

    protected override void OnInit() => vehicleComponent.AddCollisionHandler(OnVehicleCollision);

    private static AbilitySetupEvent CreateSetupEvent(Ability.Base ability)
    {
        var setup = NetworkPool.GetOperation<AbilitySetupEvent>();
        setup.CharacterId.Value = (byte)ability.CharacterId;
        setup.AbilityId.Value = (short)ability.BaseAbilityConfig.ConfigId;
        return setup;
    }

    /// <summary>
    /// Whether the mine is armed and its explosion reaches an enemy, who can have seen it. Every client that shows the mine may report it,
    /// and repeats that until the mine explodes.
    /// </summary>
    private bool IsTriggered(TrackedMine mine)
    {
        if (World.RequireSystem<BattleInfoSystem>().GetPlayerInfo(mine.OwnerId)?.VehicleSlot.GetAbilityConfig(-1)
                is not AbilityTrackedMineConfig config
            || TimeInfo.GlobalTimestamp - mine.DeployedTimestamp < config.StartDelay * 1000
            || !Room.RequireComponent<AntiCheatComponent>().HasBeenInSight(mine, config.StartDelay))
        {
            return false;
        }

        var explosion = new Circle(mine.Position, config.ExplosionRadius);
        return World.CharacterSystem.CharacterControls.Any(other => other.Character is not Chest
            && DamageSystem.IsEnemy(mine.TeamIndex, other.Character)
            && other.Fixture.Shape.Overlaps(explosion));
    }

    private void StartDash(Character vehicle, AbilityDashConfig config)
    {
        EndDash(vehicle);
        vehicle.ActivateAbilityDash(config.Damage, config.FreezeDuration);
        var timeout = (long)(config.MaxRange * DashTimeoutFactor / config.Speed) + DashTimeoutDelay;
        _dashes.Add(vehicle, new Dash([], Room.Schedule(() => EndDash(vehicle), timeout)));
    }

    private void EndDash(Character vehicle)
    {
        if (!_dashes.Remove(vehicle, out var dash))
            return;

        dash.Timeout.Dispose();
        vehicle.DeactivateAbilityDash();
    }

    private bool OnVehicleCollision(Character first, Character second)
    {
        var isFirstDashing = KickIfDashing(first, second);
        var isSecondDashing = KickIfDashing(second, first);
        if (isFirstDashing && isSecondDashing)
        {
            EndDash(first);
            EndDash(second);
        }

        return isFirstDashing || isSecondDashing;
    }

    /// <summary>Returns whether the attacker is dashing. It kicks each victim once per dash.</summary>
    private bool KickIfDashing(Character attacker, Character victim)
    {
        if (!_dashes.TryGetValue(attacker, out var dash))
            return false;

        if (dash.Kicked.Add(victim))
            Kick(attacker, victim);

        return true;
    }

    private void Kick(Character attacker, Character victim)
    {
        var stunDuration = attacker.GetAbilityDashStunDuration();
        if (World.DamageSystem.CanHarm(attacker.TeamIndex, victim))
        {
            victim.SetDashStun(stunDuration);
            Room.Schedule(() => EndDash(victim), AmmoComponent.TimeImprecision); // until then, the victim's client may not know
        }

        Room.Schedule(ResetExpiredStun, (long)(stunDuration * 1000) + StunResetDelay);
        World.DamageSystem.ProcessDamage(victim, attacker, attacker.GetAbilityDashDamage(), DamageType.Ability);

        void ResetExpiredStun()
        {
            if (!victim.IsDashStunActive())
                victim.ResetDashStun();
        }
    }

    private sealed record Dash(HashSet<Character> Kicked, IDisposable Timeout);
}
