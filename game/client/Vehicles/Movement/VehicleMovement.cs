/*
 * Chooses on each physics step which one of three movers controls the vehicle: the dash first,
 * then the leap, otherwise normal driving with suspension. OnSetup builds the input resolver,
 * driving model and movers anew for each use of the view, while the move zone counter is created
 * once and only reset. The step first measures the velocity, then publishes the moving, dashing
 * and leaping flags on the behaviour, then refreshes the driving parameters and runs the mover.
 * Trigger and contact callbacks are passed on to the helpers that need them.
 */
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle.Characters;
using Vek.Core.Geometry;
using Vek.Core.Logging;
using Vek.Engine.Objects;
using Vek.Engine.Physics;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Vehicles.Movement;

/// <summary>Moves a vehicle's rigid body on each physics step: driving, dashing or leaping.</summary>
public sealed class VehicleMovement : VehiclePart
{
    /// <summary>
    /// Compared with a squared length, so the vehicle counts as moving above a speed of 0.1.
    /// </summary>
    private const float MinMovingSpeedSquared = 0.01f;
    private const float SideFriction = 4f;

    /// <summary>The mesh root, which the suspension tilts.</summary>
    public Transform VisualTransform = null!;

    public float FrontWheelOffset = 1.5f;
    public float SideWheelOffset = 0.92f;
    public float RearWheelOffset = 1.5f;
    public float AngularSpeedModifier = 1f;
    public bool IsWheelVehicle;

    // All are created in OnSetup. Listeners of the hero's creation may read the properties below before that.
    private IMoveInputResolver? _input;
    private DrivingModel? _driving;
    private VehicleDashMovement? _dash;
    private VehicleLeapMovement? _leap;
    private VehicleSuspension? _suspension;
    private VehicleMoveZoneResolver _moveZones = null!;

    /// <summary>Raised when the measured forward speed changes its sign.</summary>
    public event Action? OnChangeForwardMoving;

    public VehicleSlowDownBehaviour SlowDownBehaviour { get; } = new();

    /// <summary>The resolver that bots and the remote prediction write to; null for the hero's vehicle.</summary>
    public BotMoveInputResolver? BotMoveInputResolver => _input as BotMoveInputResolver;

    /// <summary>
    /// This and the properties below fall back to a vehicle that stands still and faces forward
    /// until OnSetup has run.
    /// </summary>
    public Vector2 SmoothVelocity => _driving?.SmoothVelocity ?? Vector2.Zero;

    public Vector2 InstantVelocity => _driving?.InstantVelocity ?? Vector2.Zero;

    public Vector2 LocalInstantVelocity => _driving?.LocalInstantVelocity ?? Vector2.Zero;

    public Vector2 MoveInput => _input?.MoveInput ?? Vector2.Zero;

    public bool IsStopped => _input?.IsStopped ?? true;

    public bool IsForwardMoving => _input?.IsForwardMoving ?? true;

    private RigidBody Body => Behaviour.Control.PhysicsBody;

    /// <param name="direction">A unit vector.</param>
    public void ActivateDash(Vector2 direction, AbilityDashConfig config)
    {
        // The input is turned to the dash direction as well, so that the resolver's move direction
        // agrees with the dash. Needs a finished OnSetup.
        _input!.LastMoveInput = _input.MoveInput = direction;
        _input.RefreshMoveDirection();
        _dash!.Activate(direction, config);
    }

    public void InstantRotate(Vector2 direction)
    {
        // A zero vector has no heading, so the present rotation is kept.
        if (direction.IsZero)
            return;

        _input!.LastMoveInput = direction;
        Transform.Rotation = direction.ToRotation();
        Body.MoveRotation(Transform.Rotation); // replaces a turn that this step has already asked for
    }

    public void ShiftPosition(Vector2 offset)
    {
        if (!IsOn || _driving == null)
            return;

        // Moves the view first and then copies its position to the character, so that the two stay
        // equal.
        Behaviour.Position2d += offset;
        Character.Position = Behaviour.Position2d;
    }

    /// <summary>Makes the hero's vehicle ignore the move input until it is set up again.</summary>
    public void ForceStop() => _input?.IsForceStop = true;

    protected override void OnCreated()
    {
        base.OnCreated();
        // Created here and not in OnSetup, because the trigger callbacks use it without a null
        // check.
        _moveZones = new VehicleMoveZoneResolver(Behaviour);
        // Subscribed once per view; doing this in OnSetup would add another handler with each
        // reuse.
        Behaviour.OnChangeLeaping += OnChangeLeaping;
    }

    /// <summary>
    /// Ends the dash and its subscription to kick events while the view is out of use.
    /// </summary>
    protected override void OnDisabled() => _dash?.OnStop();

    protected override void OnSetup()
    {
        // Restores collisions in case the previous use of the view ended in mid-leap, before
        // Deactivate could do so.
        Behaviour.Control.EnableCollisions();
        Body.Mass = Config.Mass;
        // Must come before InstantRotate, which writes to the resolver, and before the driving
        // model, which takes it as an argument.
        _input = Behaviour.IsHeroOwner
            ? new HeroMoveInputResolver(Behaviour, Behaviour.Battle.InputController)
            : new BotMoveInputResolver(Behaviour);
        InstantRotate(Character.Direction);
        _driving = new DrivingModel(Body, _input);
        // The old dash has to unsubscribe before it is replaced, or it would go on receiving kick
        // events for this vehicle.
        _dash?.OnStop();
        _dash = new VehicleDashMovement(Behaviour, _driving);
        _leap = new VehicleLeapMovement(Behaviour);
        _suspension = new VehicleSuspension(this, VisualTransform);
        _moveZones.Reset();
        SlowDownBehaviour.Setup(Behaviour);
    }

    protected override void StopUpdate() => Body.Velocity = Vector3.Zero;

    protected override void OnViewUpdate(float deltaTime) => _input!.OnUpdate();

    protected override void OnViewFixedUpdate(float deltaTime)
    {
        // Taken before the new measurement so that the two signs can be compared. Zero counts as
        // forward: going from 3 to -1 raises the event, going from 0 to 2 does not.
        var movedForward = LocalInstantVelocity.y >= 0f;
        _driving!.MeasureVelocity(deltaTime);
        if (movedForward != LocalInstantVelocity.y >= 0f)
            OnChangeForwardMoving?.Invoke();

        // Runs even when no dash is active, since delayed kicks and ignored collisions expire here
        // too.
        _dash!.UpdateTimers(deltaTime);
        Behaviour.IsMoving = InstantVelocity.SqrLength > MinMovingSpeedSquared;
        Behaviour.IsDashing = _dash.IsDashing;
        // The character's leap state sets this first and OnChangeLeaping then activates the mover,
        // whose own flag keeps it true until the landing, even if the character's state ends
        // sooner.
        Behaviour.IsLeaping = _leap!.IsLeaping;
        // Set before the branch because the dash and normal driving share this model.
        _driving.Parameters = GetDrivingParameters();
        if (_dash.IsActive)
        {
            _dash.Simulate(deltaTime);
        }
        else if (_leap.IsActive)
        {
            _leap.Simulate(deltaTime);
        }
        else
        {
            _driving.Simulate(deltaTime);
            // Updated only in normal driving, so the mesh keeps its last tilt during a dash or
            // leap.
            _suspension!.Update(deltaTime);
        }
    }

    protected override void OnTriggerEnter(Collider other)
    {
        _dash?.OnTriggerEnter(other);
        _moveZones.OnAreaEnter(other);
        _suspension?.OnAreaEnter(other);
    }

    protected override void OnTriggerExit(Collider other)
    {
        _dash?.OnTriggerExit(other);
        _moveZones.OnAreaExit(other);
        _suspension?.OnAreaExit(other);
    }

    protected override void OnContactBegin(Contact contact)
    {
        _dash?.OnContactBegin(contact);
        _input?.OnContactBegin(contact);
    }

    protected override void OnContactStay(Contact contact) => _input?.OnContactStay(contact);

    protected override void OnContactEnd(Contact contact) => _input?.OnContactEnd(contact);

    private DrivingParameters GetDrivingParameters()
    {
        // The adder is applied before the multiplier: a maximum speed of 10 with adder 2 and
        // multiplier 0.5 gives 6. Braking, direction-change acceleration and maximum angular speed
        // are not scaled by it. While the gun is aimed, reversing gets the forward speed limit.
        var (multiplier, adder) = (SlowDownBehaviour.Multiplier, SlowDownBehaviour.Adder);
        return new DrivingParameters
        {
            FrontWheelOffset = FrontWheelOffset,
            SideWheelOffset = SideWheelOffset,
            RearWheelOffset = RearWheelOffset,
            ForwardMaxSpeed = (Config.ForwardMaxSpeed + adder) * multiplier,
            RearMaxSpeed = ((Behaviour.IsAimingGun ? Config.ForwardMaxSpeed : Config.RearMaxSpeed) + adder) * multiplier,
            Acceleration = Config.Acceleration * multiplier,
            ChangeDirAcceleration = Config.ChangeDirAcceleration,
            Braking = Config.Braking,
            SideFriction = SideFriction,
            SteeringLerp = Config.Steering * multiplier,
            MaxAngularSpeed = Config.MaxAngularSpeed * AngularSpeedModifier,
            MaxSteeringAngle = BattleConfigs.Game.Vehicle.ChangeDirAngle,
            SpeedCoef = GameSpeedController.Instance.SpeedCoef,
            IsInMoveZone = _moveZones.IsInMoveZone,
            IsWheeled = IsWheelVehicle,
        };
    }

    private void OnChangeLeaping()
    {
        // Only the start matters here, as the leap ends itself in Simulate.
        if (!Behaviour.IsLeaping)
            return;

        if (Behaviour.AbilityConfig01 is AbilityLeapConfig config)
            _leap!.Activate(Character.GetLeapPosition(), config);
        else
            Log.Error("wrong ability");
    }
}
