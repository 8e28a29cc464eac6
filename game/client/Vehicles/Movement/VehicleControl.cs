using System.Collections;
using Grimtread.Client.Battle.Characters;
using Grimtread.Client.Battle.Events;
using Grimtread.Client.Battle.Input;
using Grimtread.Client.Battle.MapObjects.Structures;
using Grimtread.Client.Session.Requests;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Messages;
using Vek.Core.Geometry;
using Vek.Core.Logging;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Engine.Physics;
using Vek.Network;
using Vek.Simulation.Client;
using Vek.Simulation.Messages;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Vehicles.Movement;

/// <summary>
/// Connects a vehicle with its simulated character: reports the movement of a locally driven vehicle, and steers a remote one toward its
/// simulated position. Also sends the hero's collisions and applies knockback.
/// </summary>
public sealed class VehicleControl : VehiclePart
{
    private const float TeleportDistance = 10f;

    // A remote vehicle that is this far behind and gets no closer for this long has caught on an obstacle that its driver went around.
    private const float StuckDistance = 3.5f;
    private const float StuckDistanceAtRest = 1f;
    private const float MaxStuckSeconds = 0.75f;
    private const float MinApproachSpeed = 2f; // units per second

    // A remote vehicle that an opponent holds up for this long has met it on this screen only. It drives through it instead of jumping.
    private const float MaxBlockedSeconds = 0.5f;

    private const float SteeringSmoothing = 10f;
    private const float SettlingLerp = 8f;
    private const float SettlingEaseSeconds = 0.3f;
    private const float MaxSettlingTurn = 360f; // degrees per second
    private const float DashPositionLerp = 14f;
    private const float DashSnapDistanceSquared = 0.01f;
    private const float MinSpeedFactor = 0.2f;

    /// <summary>The solid colliders; the first is a sphere.</summary>
    public Collider[] CollisionColliders = [];

    /// <summary>The trigger that shots and dashes hit.</summary>
    public Collider HitCollider = null!;

    public RigidBody PhysicsBody = null!;

    private readonly BrakingLead _brakingLead = new();

    private readonly List<VehicleBehaviour> _passed = []; // those that this remote one drives through
    private CharacterMovementData _movementData = new();
    private Vector2 _moveVector;
    private float _distance;
    private float _stuckSeconds;

    private Vector2 HeroMoveInput => Behaviour.Battle.InputController.MoveState is { InDeathZone: false } state
        ? (state.Direction * state.AbsoluteAmplitude).Normalized
        : Vector2.Zero;

    private Vector2 BotMoveInput => Behaviour.Movement.IsStopped ? Vector2.Zero : Behaviour.Movement.MoveInput.Normalized;

    private VehicleSlowDownBehaviour SlowDown => Behaviour.Movement.SlowDownBehaviour;

    private bool CanDrive => !Behaviour.IsStunned && !Behaviour.IsKnockedOut;

    private ExtendedCharacterSynchronizer? Synchronizer =>
        CharacterManager.Instance.SyncManager.GetSynchronizer(Character.CharacterId) as ExtendedCharacterSynchronizer;

    /// <summary>Copies the pose of a locally driven vehicle into its character and reports it.</summary>
    /// <param name="instantly">Sends the report now instead of with the frame's batch.</param>
    public void SendVehicleData(float deltaTime, bool instantly)
    {
        Character.MoveInput = !CanDrive ? Vector2.Zero // or the others would extrapolate its position
            : Behaviour.IsHeroOwner ? HeroMoveInput
            : BotMoveInput;
        Character.Direction = Behaviour.Direction2d;
        Character.Position = Behaviour.Position2d;
        CheckDrift(deltaTime);
        _movementData.Direction.Value = Character.Direction;
        _movementData.Aim.Value = Character.Aim;
        _movementData.IsAiming = Behaviour.IsAiming;
        _movementData.MoveInput.Value = Character.MoveInput;
        _movementData.Position.Value = Behaviour.Position2d;
        _movementData.UserData.Value = (byte)Behaviour.GetAbilityIndicator();
        OrvaneEngine.Instance.SendCharacterMovement(Character.CharacterId, _movementData, instantly);
    }

    public void SendCollision(VehicleBehaviour collidedVehicle, Vector2 collisionPoint) => SendCollision(
        collidedVehicle, DamageModifierOf(Behaviour, collisionPoint), DamageModifierOf(collidedVehicle, collisionPoint),
        collidedVehicle.Character.Position - Character.Position);

    /// <summary>Reports a collision with a radar or container.</summary>
    public void SendCollision(StandardCharacterBehaviour other) => SendCollision(
        other, 0f, BattleConfigs.Game.Collisions.FrontDamageModifier, other.Character.Position - Character.Position);

    public void SendCollision(StandardCharacterBehaviour other, float ownModifier, float otherModifier, Vector2 direction)
    {
        var request = NetworkPool.GetOperation<VehicleCollisionRequest>();
        request.FirstCharacterId.Value = Character.CharacterId;
        request.FirstVehicleDamageModifier.Value = WithinWireRange(ownModifier);
        request.SecondCharacterId.Value = other.Character.CharacterId;
        request.SecondVehicleDamageModifier.Value = WithinWireRange(otherModifier);
        request.CollisionDirection.Value = direction.IsZero ? Behaviour.Direction2d : direction;
        request.Send();
    }

    /// <summary>
    /// Applies knockback on this client only. The server's correction, suspended meanwhile, moves the vehicle the rest of the way.
    /// </summary>
    public void Kick(Vector2 deltaPos, float duration)
    {
        if (Synchronizer is { } synchronizer)
            synchronizer.DisableSync(duration);
        else
            Log.Error("character synchronizer is null");

        _brakingLead.Reset();
        if (IsOn)
            StartRoutine(KickRoutine(deltaPos, duration));
    }

    public void SendKick(Vector2 deltaPos, float duration)
    {
        var request = NetworkPool.GetOperation<SpecialInfluenceRequest>();
        request.VehicleId.Value = Character.CharacterId;
        request.KickPosition.Value = Behaviour.Position2d + deltaPos;
        request.KickDuration.Value = duration;
        request.Send();
    }

    public void EnableCollisions()
    {
        foreach (var collider in CollisionColliders)
            collider.IsEnabled = true;

        FriendlyCollisions.Ignore(Behaviour);
    }

    public void DisableCollisions()
    {
        foreach (var collider in CollisionColliders)
            collider.IsEnabled = false;
    }

    protected override void OnSetup()
    {
        (_movementData, _moveVector, _stuckSeconds) = (new CharacterMovementData(), Vector2.Zero, 0f);
        _brakingLead.Reset();
        _passed.Clear();
    }

    protected override void OnViewUpdate(float deltaTime)
    {
        EndPassing();
        if (IsDrivenLocally)
        {
            SlowDown.MoveFactor = 1f;
            SendVehicleData(deltaTime, instantly: false);
            return;
        }

        SlowDown.SynchronizationFactor = 1f;
        var input = Behaviour.Movement.BotMoveInputResolver!.InputController.MoveState;
        var target = _brakingLead.Update(Character, Behaviour.Velocity.Length, Config.Braking, deltaTime);
        var offset = Character.Position - Behaviour.Position2d;
        var isDashing = Character.IsAbilityDashActive();
        var isOnTracks = !isDashing && !Behaviour.IsLeaping;
        var isSettling = isOnTracks && (_brakingLead.RestSeconds > 0f || !CanDrive);
        UpdateStuckTime(offset.Length, isOnTracks ? isSettling ? StuckDistanceAtRest : StuckDistance : float.PositiveInfinity, deltaTime);
        if (isDashing)
        {
            PredictDash(offset, input, deltaTime);
        }
        else if (offset.Length > TeleportDistance || _stuckSeconds > MaxStuckSeconds)
        {
            PhysicsBody.MovePosition(Character.Position.ToVector3());
            Behaviour.Direction2d = Character.Direction;
        }
        else if (isSettling)
        {
            Settle(offset, input, deltaTime);
        }
        else
        {
            Steer(target - Behaviour.Position2d, input, deltaTime);
        }
    }

    protected override void OnContactBegin(Contact contact)
    {
        if (!Behaviour.IsValid || !Behaviour.IsHeroOwner)
            return;

        var collisions = BattleConfigs.Game.Collisions;
        if (contact.RelativeVelocity.SqrLength <= collisions.MinSpeed * collisions.MinSpeed
            || contact.Other.Object.InParents<StandardCharacterBehaviour>() is not { IsAlive: true } other
            || other.Character.TeamIndex == Character.TeamIndex)
            return;

        if (other is VehicleBehaviour vehicle)
            SendCollision(vehicle, contact.Point.ToVector2());
        else if (other is ContainerBehaviour || (other is RadarBehaviour && Behaviour.IsDashing))
            SendCollision(other);
    }

    protected override void OnContactStay(Contact contact)
    {
        if (_stuckSeconds <= MaxBlockedSeconds || IsDrivenLocally
            || contact.Other.Object.InParents<VehicleBehaviour>() is not { } other || other.Character.TeamIndex == Character.TeamIndex
            || !IsPast(other))
            return;

        _stuckSeconds = 0f;
        _passed.Add(other);
        FriendlyCollisions.SetIgnored(Behaviour, other, true);
    }

    // The modifiers come from the configuration, and the request's fields throw outside their range.
    private static float WithinWireRange(float modifier) =>
        Math.Clamp(modifier, Converters.RamDamageModifierConverter.MinValue, Converters.RamDamageModifierConverter.MaxValue);

    /// <summary>
    /// Returns the ram damage modifier for a contact point. It is a side hit when it lies between the diagonals of the vehicle's footprint.
    /// </summary>
    private static float DamageModifierOf(VehicleBehaviour vehicle, Vector2 point)
    {
        var diagonal = MathF.Atan(vehicle.VehicleConfig.SizeX / vehicle.VehicleConfig.SizeY) * Vector2.Rad2Deg;
        var angle = Vector2.Angle(point - vehicle.Position2d, vehicle.Direction2d);
        var collisions = BattleConfigs.Game.Collisions;
        return angle > diagonal && angle < 180f - diagonal ? collisions.SideDamageModifier : collisions.FrontDamageModifier;
    }

    /// <summary>Slows a locally driven vehicle and pulls it back while the server's position is too far behind.</summary>
    private void CheckDrift(float deltaTime)
    {
        var allowed = BattleConfigs.Game.Synchronization.ClientSlowdownRange;
        var excess = Vector2.Distance(Behaviour.Position2d, Character.ServerPosition) - allowed;
        var factor = SlowDown.SynchronizationFactor;
        if (excess <= 0f || Behaviour.IsDashing || Behaviour.IsLeaping)
        {
            SlowDown.SynchronizationFactor = MathF.Min(1f, factor + 2f * deltaTime);
            return;
        }

        new BadConnectionEvent().Launch();
        SlowDown.SynchronizationFactor = MathF.Max(MinSpeedFactor, factor - (factor >= 0.6f ? 1.7f : 1.2f) * deltaTime);
        Behaviour.Position2d = Vector2.Lerp(Behaviour.Position2d, Character.ServerPosition, excess * deltaTime * 0.5f);
    }

    /// <summary>Returns how much faster than it drives a remote vehicle makes up this distance: 1 up to a unit, 3 from four on.</summary>
    private static float CatchUpFactor(float distance) => MathOperations.Lerp(1f, 3f, (distance - 1f) / 3f);

    private void UpdateStuckTime(float distance, float allowedDistance, float deltaTime)
    {
        var isApproaching = distance < _distance - MinApproachSpeed * deltaTime;
        _distance = distance;
        if (distance <= allowedDistance)
            _stuckSeconds = 0f;
        else if (!isApproaching)
            _stuckSeconds += deltaTime;
    }

    /// <summary>
    /// Whether the simulated position is outside the other vehicle. While it is inside, the two ram each other, and without a collision
    /// they would be shown in one place for as long as they do.
    /// </summary>
    private bool IsPast(VehicleBehaviour other) =>
        Vector2.Distance(Character.Position, other.Position2d) > other.VehicleConfig.SizeY / 2f;

    private void EndPassing()
    {
        for (var i = _passed.Count - 1; i >= 0; i--)
        {
            var other = _passed[i];
            var apart = (Config.SizeY + other.VehicleConfig.SizeY) / 2f;
            if (Vector2.Distance(Behaviour.Position2d, other.Position2d) < apart && IsPast(other))
                continue;

            _passed.RemoveAt(i);
            if (other.Character.TeamIndex != Character.TeamIndex) // a pooled view may be serving a team-mate by now
                FriendlyCollisions.SetIgnored(Behaviour, other, false);
        }
    }

    private void Steer(Vector2 offset, InputState input, float deltaTime)
    {
        var distance = offset.Length;
        SlowDown.MoveFactor = distance < 1f ? MathF.Max(0f, 1.1f * distance - 0.1f) : CatchUpFactor(distance);
        _moveVector = Vector2.Lerp(_moveVector, offset, SteeringSmoothing * deltaTime);
        input.Direction = _moveVector.IsZero ? offset.Normalized : _moveVector;
        input.AbsoluteAmplitude = MathF.Min(distance, 1f);
    }

    /// <summary>
    /// Slides and turns the vehicle into its simulated pose. By driving it could only circle around a point inside its turning circle, and
    /// a stunned vehicle that was pushed away can't drive at all.
    /// </summary>
    private void Settle(Vector2 offset, InputState input, float deltaTime)
    {
        SlowDown.MoveFactor = input.AbsoluteAmplitude = 0f;
        _moveVector = Vector2.Zero;
        var ease = CanDrive ? MathF.Min(1f, _brakingLead.RestSeconds / SettlingEaseSeconds) : 1f;
        var slide = offset * MathF.Min(1f, SettlingLerp * ease * deltaTime);
        Behaviour.Position2d += Vector2.ClampLength(slide, Config.ForwardMaxSpeed * CatchUpFactor(offset.Length) * deltaTime);

        // A vehicle that was backing off has been shown driving forward, so it may have to turn around.
        var turn = Vector2.SignedAngle(Behaviour.Direction2d, Character.Direction) * MathF.Min(1f, SteeringSmoothing * deltaTime);
        var maxTurn = MaxSettlingTurn * deltaTime;
        Behaviour.Direction2d = Behaviour.Direction2d.Rotated(Math.Clamp(turn, -maxTurn, maxTurn));
    }

    private void PredictDash(Vector2 offset, InputState input, float deltaTime)
    {
        Behaviour.Position2d += offset * (offset.SqrLength <= DashSnapDistanceSquared ? 1f : MathF.Min(1f, DashPositionLerp * deltaTime));
        Transform.Rotation = Quaternion.Lerp(Transform.Rotation, Character.Direction.ToRotation(), SteeringSmoothing * deltaTime);
        input.Direction = _moveVector = Vector2.Lerp(_moveVector, Character.Direction, SteeringSmoothing * deltaTime);
        input.AbsoluteAmplitude = MathF.Min(offset.SqrLength, 1f);
    }

    private IEnumerator KickRoutine(Vector2 deltaPos, float duration)
    {
        var previous = 0f;
        for (var time = 0f; time < duration;)
        {
            if (!IsDrivenLocally && Character.IsAbilityDashActive())
            {
                Synchronizer?.DisableSync(0f); // the view has to follow the dash, which its driver began before being hit
                yield break;
            }

            time += FrameTime.Delta;
            var eased = duration * MathF.Sin(time * MathF.PI / 2f);
            Behaviour.Movement.ShiftPosition(deltaPos * (eased - previous));
            previous = eased;
            yield return null;
        }
    }
}
