using Grimtread.Client.Vehicles.Movement;
using Vek.Core.Geometry;
using Vek.Engine.Physics;

namespace Grimtread.Client.Vehicles.Deployables;

/// <summary>Drives a tracked mine with the vehicles' driving model and the mine's own constants.</summary>
public sealed class TrackedMineMovement : TrackedMinePart
{
    public RigidBody Body = null!;

    private readonly VehicleSlowDownBehaviour _slowDown = new();
    private VehicleMoveZoneResolver _moveZones = null!;
    private DrivingModel? _driving;

    /// <summary>The move input that the bot logic writes.</summary>
    public BotMoveInputResolver BotMoveInputResolver => field ??= new BotMoveInputResolver(Behaviour);

    /// <summary>False until the mine's start delay has passed.</summary>
    public bool CanMove { get; set; }

    /// <summary>The input that the mine drives by; zero while it cannot move.</summary>
    public Vector2 MoveInput => CanMove ? BotMoveInputResolver.MoveInput : Vector2.Zero;

    public Vector2 SmoothVelocity => _driving?.SmoothVelocity ?? Vector2.Zero;

    public Vector2 InstantVelocity => _driving?.InstantVelocity ?? Vector2.Zero;

    public Vector2 LocalInstantVelocity => _driving?.LocalInstantVelocity ?? Vector2.Zero;

    protected override void OnCreated()
    {
        base.OnCreated();
        _moveZones = new VehicleMoveZoneResolver(Behaviour);
    }

    protected override void OnSetup()
    {
        BotMoveInputResolver.LastMoveInput = Character.Direction;
        _driving = new DrivingModel(Body, BotMoveInputResolver);
        _slowDown.Setup(Behaviour);
    }

    protected override void StopUpdate() => Body.Velocity = Vector3.Zero;

    protected override void OnViewUpdate(float deltaTime) => BotMoveInputResolver.OnUpdate();

    protected override void OnViewFixedUpdate(float deltaTime)
    {
        _driving!.MeasureVelocity(deltaTime);
        Behaviour.IsMoving = !InstantVelocity.IsZero;
        var (config, multiplier) = (Behaviour.AbilityConfig, _slowDown.Multiplier);
        var maxSpeed = (config.Speed + _slowDown.Adder) * multiplier;
        _driving.Parameters = new DrivingParameters
        {
            FrontWheelOffset = 0.75f,
            SideWheelOffset = 0.42f,
            RearWheelOffset = 0.75f,
            ForwardMaxSpeed = maxSpeed,
            RearMaxSpeed = maxSpeed,
            Acceleration = config.Acceleration * multiplier,
            ChangeDirAcceleration = 20f,
            Braking = config.Braking,
            SideFriction = 15f,
            SteeringLerp = 7.5f * multiplier,
            MaxAngularSpeed = 4200f,
            MaxSteeringAngle = 100f,
            SpeedCoef = 1f,
            IsInMoveZone = _moveZones.IsInMoveZone,
            SkidsInMoveZone = true,
        };
        _driving.Simulate(deltaTime, CanMove);
    }

    protected override void OnTriggerEnter(Collider other) => _moveZones.OnAreaEnter(other);

    protected override void OnTriggerExit(Collider other) => _moveZones.OnAreaExit(other);

    protected override void OnContactBegin(Contact contact) => BotMoveInputResolver.OnContactBegin(contact);

    protected override void OnContactStay(Contact contact) => BotMoveInputResolver.OnContactStay(contact);

    protected override void OnContactEnd(Contact contact) => BotMoveInputResolver.OnContactEnd(contact);
}
