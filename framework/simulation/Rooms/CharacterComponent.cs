/*
 * Takes movement and property requests from clients, checks that the sender controls the
 * character, and writes the reported values into the world. Both movement handlers lead to Move,
 * which measures the lag, updates the character's trust and copies the fields that the client
 * filled in. Property changes go through Apply, and only while IsCharacterSetPropertyEnabled is
 * set. Init must run before any handler, because it fetches the world from the room and attaches
 * this object to it, so that character destruction can be broadcast.
 */
using Vek.Cloud.Messages;
using Vek.Cloud.Players;
using Vek.Cloud.Server;
using Vek.Core.Geometry;
using Vek.Core.Logging;
using Vek.Core.Time;
using Vek.Network;
using Vek.Network.GameServer;
using Vek.Network.Server;
using Vek.Simulation.Characters;
using Vek.Simulation.Damage;
using Vek.Simulation.Messages;
using Vek.Simulation.World;

namespace Vek.Simulation.Rooms;

/// <summary>
/// Applies clients' reports about the characters that they control. Reported positions are accepted unless the game corrects them.
/// </summary>
public sealed class CharacterComponent : IContextComponent
{
    // A report that is much older than the ping suggests indicates a wrong clock.
    private const float MaxLagToPing = 1.5f;

    private RoomContext _roomContext = null!;
    private GameWorld _gameWorld = null!;

    /// <param name="timestamp">The time of the reported position, as a server timestamp in milliseconds.</param>
    public delegate Vector2 CharacterPositionPredictor(Character character, Vector2 newPosition, long timestamp);

    public delegate Vector2 CharacterPositionValidator(Character character, Vector2 newPosition);

    /// <summary>Raised with the game-specific byte of a movement report.</summary>
    public event Action<Character, byte>? OnUserDataProcess;

    /// <summary>Extrapolates a vehicle's reported position to the current time.</summary>
    public CharacterPositionPredictor? PredictCharacterPosition { get; set; }

    /// <summary>Corrects a reported position to a valid one. Runs before the predictor.</summary>
    public CharacterPositionValidator? ValidateCharacterPosition { get; set; }

    /// <summary>Allows clients to change their characters' stats, as in training.</summary>
    public bool IsCharacterSetPropertyEnabled { get; set; }

    public void Init(BaseContext context)
    {
        _roomContext = (RoomContext)context;
        // GameWorld is created together with its component, so this works whether or not that
        // component's own Init has run.
        _gameWorld = _roomContext.GameWorldComponent.GameWorld;
        _gameWorld.AttachHandlers(this);
    }

    [RequestHandler(RequestCode.Battle.CharacterMovement)]
    public INetworkResponse? OnMovementRequest(INetworkRequest request, IClientPeer peer)
    {
        // A peer that has no actor is ignored, because Move needs the actor for its ping and lag
        // data.
        if (peer.GetActor() is { } actor)
            Move(((CharacterMovementRequest)request).Movement, peer, actor);

        return null;
    }

    [RequestHandler(RequestCode.Battle.CharacterBatchMovement)]
    public INetworkResponse? OnMovementBatchRequest(INetworkRequest request, IClientPeer peer)
    {
        if (peer.GetActor() is not { } actor)
            return null;

        // Each entry goes through the whole of Move, so control is checked per entry and one
        // refused character does not stop the rest. Each accepted entry also adds its own lag
        // sample: three accepted movements add three.
        foreach (var movement in ((CharacterBatchMovementRequest)request).Data.Params)
            Move(movement, peer, actor);

        return null;
    }

    [RequestHandler(RequestCode.Battle.CharacterSetProperty)]
    public INetworkResponse? OnCharacterSetProperty(INetworkRequest request, IClientPeer peer)
    {
        Log.Info("OnCharacterSetProperty IsCharacterSetPropertyEnabled = " + IsCharacterSetPropertyEnabled);
        if (!IsCharacterSetPropertyEnabled)
            return null;

        var change = (CharacterSetPropertyRequest)request;
        // An unknown ID is logged, while a character that the peer does not control is skipped
        // without a message.
        var character = _gameWorld.CharacterSystem.GetCharacterById(change.CharacterId.Value);
        if (character == null)
            Log.Error("OnCharacterSetProperty : Character is null, characterId = " + change.CharacterId.Value);
        else if (_roomContext.IsControlledBy(peer, character))
            Apply(change, character);

        return null;
    }

    [CharacterDestroyedHandler]
    public void OnCharacterDestroyed(Character character)
    {
        var notification = NetworkPool.GetOperation<CharacterDestroyedEvent>();
        // Only the ID is sent here; the final state of the character is queued separately by
        // GameWorldComponent.
        notification.CharacterId.Value = character.CharacterId;
        _roomContext.Broadcast(notification);
    }

    /// <summary>Updates the character's trust from its lag, with hysteresis between the two thresholds.</summary>
    private static void ValidateTrustMode(Character character)
    {
        // Both comparisons are strict, so a lag equal to a threshold or between the two leaves
        // Trust as it was.
        if (character.Lag > GameConfig.Network.TrustBehaviour.MaxPing)
            character.Trust = false;

        if (character.Lag < GameConfig.Network.TrustBehaviour.MinPing)
            character.Trust = true;
    }

    /// <summary>
    /// Falls back to the ping when the timestamp lies in the future or too far in the past. With a
    /// ping of 100 the limit is 150: a lag of 120 or 150 is kept, while 151 or -5 gives 100. With a
    /// ping of 0 the result is 0 for any timestamp.
    /// </summary>
    private static long MeasureLag(long timestamp, int ping)
    {
        var lag = TimeInfo.GlobalTimestamp - timestamp;
        return lag < 0 || lag > ping * MaxLagToPing ? ping : lag;
    }

    private void Move(CharacterMovementParam movement, IClientPeer peer, Actor actor)
    {
        // Reports for unknown characters, or for those that the peer does not control, are dropped
        // before they can touch the actor's lag data.
        var control = _gameWorld.CharacterSystem.GetCharacterControl(movement.CharacterId.Value);
        if (control == null || !_roomContext.IsControlledBy(peer, control.Character))
            return;

        var character = control.Character;
        var timestamp = movement.Timestamp.Value;
        // Samples are collected per actor, so the characters of one player share the same lag
        // data. The character gets the value read back after the new sample, and this must happen
        // before ValidateTrustMode, which reads character.Lag.
        actor.GameWorldData.AddLagResult(MeasureLag(timestamp, actor.Ping));
        character.Lag = actor.GameWorldData.Lag;
        ValidateTrustMode(character);

        // A field that was not sent keeps its current value, so IsInitialized distinguishes
        // "unchanged" from a real zero or false. The position becomes the target of the movement
        // control and is not written to the character here.
        if (movement.Position.IsInitialized)
            control.TargetMovePoint = Correct(character, movement.Position.Value, timestamp);
        if (movement.Aim.IsInitialized)
            character.Aim = movement.Aim.Value;
        if (movement.IsAiming.IsInitialized)
            character.IsAiming = movement.IsAiming.Value;
        if (movement.MoveInput.IsInitialized)
            character.MoveInput = movement.MoveInput.Value;
        if (movement.Direction.IsInitialized)
            character.Direction = movement.Direction.Value;
        // Raised last, so handlers see the character with the other fields of this report already
        // applied.
        if (movement.UserData.IsInitialized)
            OnUserDataProcess?.Invoke(character, movement.UserData.Value);
    }

    /// <summary>
    /// Without a validator the position passes through unchanged. The predictor runs for vehicles
    /// only and starts from the validated position; its result becomes the target directly.
    /// </summary>
    private Vector2 Correct(Character character, Vector2 position, long timestamp)
    {
        position = ValidateCharacterPosition?.Invoke(character, position) ?? position;
        return character.CharacterType == CharacterType.Vehicle && PredictCharacterPosition is { } predict
            ? predict(character, position, timestamp)
            : position;
    }

    /// <summary>
    /// The order matters when a request sets several fields. Health is set before the health bonus,
    /// which then rescales it: if the request sets 50 and the bonus raises the maximum from 100 to
    /// 200, the result is 100. The increment comes after both, so it is added to the rescaled
    /// health.
    /// </summary>
    private void Apply(CharacterSetPropertyRequest change, Character character)
    {
        var health = _gameWorld.HealthSystem;
        if (change.Health.IsInitialized)
            health.SetHealth(character, change.Health.Value);
        // The requested period is multiplied by 1000 and any remaining fraction is cut, so 2.5
        // becomes 2500.
        if (change.ImmortalPeriod.IsInitialized)
            _gameWorld.CharacterSystem.SetCharacterImmortalPeriod(character, (long)(change.ImmortalPeriod.Value * 1000));
        if (change.HealthAdder.IsInitialized)
            ChangeHealthAdder(health, character, change.HealthAdder.Value);
        if (change.DamageAdder.IsInitialized)
            character.DamageAdder = change.DamageAdder.Value;
        if (change.HealthIncrement.IsInitialized)
            health.ProcessHeal(character, change.HealthIncrement.Value);
        if (change.DamageMultiplier.IsInitialized)
            character.DamageDealingMultiplier = change.DamageMultiplier.Value;
        if (change.HealthMultiplier.IsInitialized)
            character.HealthMultiplier = change.HealthMultiplier.Value;
        if (change.SpeedMultiplier.IsInitialized)
            character.SpeedMultiplier = change.SpeedMultiplier.Value;
        if (change.SpeedAdder.IsInitialized)
            character.SpeedAdder = change.SpeedAdder.Value;
        if (change.OwnerId.IsInitialized)
        {
            Log.Error($"Change newOwnerId from {character.OwnerId} to {change.OwnerId.Value}");
            character.OwnerId = change.OwnerId.Value;
        }
    }

    /// <summary>Changes the health bonus while preserving the health percentage.</summary>
    private static void ChangeHealthAdder(HealthSystem healthSystem, Character character, int healthAdder)
    {
        // The share must be taken before the bonus changes, because MaxHealth depends on it. The
        // cast to float prevents an integer division, which would give 0 for any health below the
        // maximum. For example, 33 of 100 is 0.33, and with a new maximum of 150 that is 49.5,
        // stored as 49.
        var health = (float)character.Health / character.MaxHealth;
        character.HealthAdder = healthAdder;
        healthSystem.SetHealth(character, (int)(health * character.MaxHealth));
    }
}
