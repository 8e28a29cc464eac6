using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Physics;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Vehicles.Movement;

/// <summary>
/// The kinematic driving model of vehicles and tracked mines. Each step it computes a velocity on a turning circle and a rotation, and
/// leaves collisions to the physics engine.
/// </summary>
public sealed class DrivingModel(RigidBody body, IMoveInputResolver input)
{
    private const float VelocitySmoothing = 5f;
    private const float MinMoveSeconds = 0.2f;
    private const float MinMoveSpeedRatio = 0.7f;
    private const float StraightAngle = 1f;
    private const float SharpTurnSpeedRatio = 0.75f;
    private const float MoveZoneFriction = 0.1f;
    private const float MoveZoneBraking = 0.35f;
    private const float MoveZoneGrip = 5f;

    // A wall takes the part of the velocity that points into it on every step. Up to this ratio that loss is not carried over to the
    // next step, where it would add up until the body crawls.
    private const float MaxWallRecovery = 1.25f;

    private Vector2 _previousPosition = body.Transform.Position.ToVector2();
    private float _timeSinceStartMoving = 100f;
    private float _speed;

    /// <summary>The driving parameters, which the owner sets before each step.</summary>
    public DrivingParameters Parameters { get; set; }

    public Vector2 SmoothVelocity { get; private set; }

    /// <summary>The velocity measured over the last physics step.</summary>
    public Vector2 InstantVelocity { get; private set; }

    /// <summary><see cref="InstantVelocity"/> in the body's frame, y forward.</summary>
    public Vector2 LocalInstantVelocity { get; private set; }

    private Vector2 Forward => body.Transform.Forward.ToVector2();

    private Vector2 Heading => input.IsForwardMoving ? Forward : -Forward;

    private float MaxSpeed => input.IsForwardMoving ? Parameters.ForwardMaxSpeed : Parameters.RearMaxSpeed;

    private Vector2 Velocity
    {
        get => body.Velocity.ToVector2();
        set => body.Velocity = value.ToVector3();
    }

    public void MeasureVelocity(float deltaTime)
    {
        var position = body.Transform.Position.ToVector2();
        InstantVelocity = (position - _previousPosition) / deltaTime;
        LocalInstantVelocity = InstantVelocity.RelativeTo(Forward);
        SmoothVelocity = Vector2.Lerp(SmoothVelocity, InstantVelocity, VelocitySmoothing * deltaTime);
        _previousPosition = position;
    }

    /// <summary>Reads the move input and drives, or brakes when there is none.</summary>
    public void Simulate(float deltaTime, bool canMove = true)
    {
        var wasStopped = input.IsStopped;
        input.UpdateInput(deltaTime);
        if (wasStopped && !input.IsStopped)
            _timeSinceStartMoving = 0f;

        _timeSinceStartMoving += deltaTime;
        if (canMove && !input.IsStopped)
        {
            ProcessMove(deltaTime);
            return;
        }

        if (!Parameters.IsWheeled)
            RotateToDirection(input.LastMoveInput, deltaTime, AnimationCurveFactory.Instance.RotateLerp);

        if (_timeSinceStartMoving < MinMoveSeconds)
            Velocity = Heading * (MaxSpeed * MinMoveSpeedRatio);
        else
            ProcessStop(deltaTime, 1f);
    }

    /// <summary>Turns toward the direction and applies the velocity.</summary>
    public void Move(Vector2 direction, Vector2 velocity, float deltaTime)
    {
        RotateToDirection(direction, deltaTime, null);
        Velocity = Parameters is { IsInMoveZone: true, SkidsInMoveZone: true } ? Skid(velocity, deltaTime) : velocity;
    }

    /// <param name="stopModifier">Factor on the braking.</param>
    public void ProcessStop(float deltaTime, float stopModifier)
    {
        if (Velocity.IsZero)
            return;

        var braking = Parameters.SpeedCoef * Parameters.Braking * stopModifier * (Parameters.IsInMoveZone ? MoveZoneBraking : 1f);
        Velocity = Vector2.MoveTowards(ApplySideFriction(Velocity, deltaTime), Vector2.Zero, braking * deltaTime);
    }

    private void ProcessMove(float deltaTime)
    {
        var heading = Heading;
        var direction = input.GetMoveDir(heading);
        var steering = Math.Clamp(Vector2.SignedAngle(direction, heading), -Parameters.MaxSteeringAngle, Parameters.MaxSteeringAngle);
        var distance = AccelerateSpeed(deltaTime) * deltaTime * Parameters.SpeedCoef;
        var shift = MathF.Abs(steering) <= StraightAngle
            ? heading.Rotated(-steering) * distance
            : ShiftOnCircle(heading, steering, distance);
        Move(direction, shift / deltaTime, deltaTime);
    }

    private float AccelerateSpeed(float deltaTime)
    {
        var velocity = Velocity;
        var movesForward = Vector2.Dot(velocity, Forward) >= 0f;
        var speed = (movesForward == input.IsForwardMoving ? 1f : -1f) * velocity.Length / Parameters.SpeedCoef;
        if (input.IsAtObstacle && speed > 0f)
            speed = Math.Clamp(_speed, speed, speed * MaxWallRecovery);

        if (speed < 0f)
            speed += MathF.Min(-speed, Parameters.ChangeDirAcceleration * deltaTime * Parameters.SpeedCoef);

        var limit = MathF.Max(0f, MaxSpeed);
        return _speed = Math.Clamp(speed + Parameters.Acceleration * deltaTime, -limit, limit);
    }

    /// <summary>Returns the centre's displacement when the body drives the given distance along its turning circle.</summary>
    /// <param name="steering">Degrees, positive for a right turn.</param>
    private Vector2 ShiftOnCircle(Vector2 heading, float steering, float distance)
    {
        var parameters = Parameters;
        var inward = steering > 0f ? heading.PerpendicularClockwise() : heading.PerpendicularCounterClockwise();
        var rearWheel = inward * parameters.SideWheelOffset - heading * parameters.RearWheelOffset;
        var angle = MathF.Abs(steering);
        Vector2 center;
        if (angle <= 90f)
        {
            center = rearWheel + inward * ((parameters.FrontWheelOffset + parameters.RearWheelOffset) / MathF.Tan(angle * Vector2.Deg2Rad));
        }
        else
        {
            var sharpness = (angle - 90f) / 45f;
            center = Vector2.Lerp(rearWheel, inward * (3f * parameters.SideWheelOffset), sharpness);
            if (!parameters.IsWheeled)
                distance *= MathOperations.Lerp(1f, SharpTurnSpeedRatio, sharpness);
        }

        return center - center.Rotated(-PlaneMath.Sign(steering) * distance / center.Length * Vector2.Rad2Deg);
    }

    private void RotateToDirection(Vector2 target, float deltaTime, Curve? easing)
    {
        if (target.IsZero || !float.IsFinite(target.SqrLength))
            return;

        if (!input.IsForwardMoving)
            target = -target;

        var factor = Parameters.SteeringLerp * deltaTime * (easing?.Evaluate(Vector2.Angle(Forward, target) / 90f) ?? 1f);
        var wanted = target.LimitAngle(Forward, Parameters.MaxAngularSpeed * deltaTime * Parameters.SpeedCoef);
        body.MoveRotation(Quaternion.Lerp(body.Transform.Rotation, wanted.ToRotation(), factor));
    }

    private Vector2 Skid(Vector2 wanted, float deltaTime)
    {
        var direction = wanted.Normalized;
        var along = direction * Vector2.Dot(Velocity, direction);
        return ApplySideFriction(Vector2.MoveTowards(along, wanted, MoveZoneGrip * deltaTime) + Velocity - along, deltaTime);
    }

    private Vector2 ApplySideFriction(Vector2 velocity, float deltaTime)
    {
        var side = Vector2.Projection(velocity, Forward.PerpendicularClockwise());
        var friction = Parameters.SideFriction * deltaTime * (Parameters.IsInMoveZone ? MoveZoneFriction : 1f) * side.SqrLength;
        return velocity - side + Vector2.MoveTowards(side, Vector2.Zero, friction);
    }
}
