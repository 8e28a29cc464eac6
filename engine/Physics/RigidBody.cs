using nkast.Aether.Physics2D.Dynamics;
using Vek.Core.Geometry;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;

namespace Vek.Engine.Physics;

/// <summary>
/// Moves its object and the colliders under it on the ground plane, colliding with solid colliders and pushing other bodies by mass. There
/// is no friction, bounce or gravity; height and tilt are left to game code. Fixed steps see the simulated pose, and updates an
/// interpolated one.
/// </summary>
public sealed class RigidBody : Component
{
    // A move outside the fixed step that is shorter than this is applied as an offset, since the interpolated pose lags; a longer one is a
    // teleport.
    private const float MaxNudge = 1f;

    // A move longer than this in one step is a teleport and is not interpolated.
    private const float MaxInterpolatedMove = 4f;

    private Body? _body;
    private float _mass = 1f;
    private Vector3 _velocity;
    private Vector3? _moveTo;
    private Quaternion? _turnTo;

    private Vector3? _solvedPosition;
    private Vector3 _lastPosition;
    private Quaternion _lastRotation;
    private Vector3 _position;
    private Quaternion _rotation;
    private Vector3 _shownPosition;
    private Quaternion _shownRotation;

    public float Mass
    {
        get => _mass;
        set
        {
            _mass = value;
            RestoreMass();
        }
    }

    /// <summary>Velocity on the plane in units per second. After a step it reflects the collisions.</summary>
    public Vector3 Velocity
    {
        get => _velocity;
        set => _velocity = new Vector3(value.x, 0f, value.z);
    }

    /// <summary>Whether collisions can rotate the body, as with loose props. Vehicles leave it off.</summary>
    public bool TurnsWhenPushed { get; set; }

    /// <summary>Fraction of the linear and angular speed lost per second; 0 for no damping.</summary>
    public float Damping { get; set; }

    /// <summary>For projectiles: whether its triggers also detect what they passed through between two steps.</summary>
    public bool IsFast { get; set; }

    internal Body Body => _body!;

    internal PlanePose Pose => new(Body.Position, Body.Rotation);

    internal Vector3 VelocityBeforeStep { get; private set; }

    /// <summary>The distance vector covered in the last step, however the body was moved.</summary>
    internal Vector3 Flight { get; private set; }

    /// <summary>Moves the body to a position in the next step.</summary>
    public void MovePosition(Vector3 position) => _moveTo = position;

    /// <summary>Rotates the body in the next step.</summary>
    public void MoveRotation(Quaternion rotation) => _turnTo = rotation;

    protected override void OnEnabled()
    {
        _body = PhysicsSpace.Add(this);
        _body.SleepingAllowed = false;
        PhysicsSpace.ReattachColliders(this);
        _solvedPosition = null;
        _moveTo = null;
        _turnTo = null;
        _velocity = Vector3.Zero;
        _lastPosition = _position = _shownPosition = Transform.Position;
        _lastRotation = _rotation = _shownRotation = Transform.Rotation;
        RestoreMass();
    }

    protected override void OnDisabled()
    {
        PhysicsSpace.Remove(this);
        PhysicsSpace.ReattachColliders(this);
        PhysicsSpace.RemoveBody(Body);
        _body = null;
    }

    internal void RestoreMass()
    {
        if (_body == null)
            return;

        _body.FixedRotation = !TurnsWhenPushed;
        _body.Mass = _mass;
    }

    /// <summary>Absorbs changes made to the transform outside the fixed step, then restores the simulated pose.</summary>
    internal void RestoreSimulatedPose()
    {
        TakeFrameChanges();
        Show(_position, _rotation);
    }

    internal void Interpolate()
    {
        TakeFrameChanges();
        var fraction = FrameTime.StepFraction;
        Show(Vector3.Lerp(_lastPosition, _position, fraction), Quaternion.Lerp(_lastRotation, _rotation, fraction));
    }

    internal void BeginStep()
    {
        (_lastPosition, _lastRotation) = (_position, _rotation);
        if (Transform.Position != _shownPosition)
            _position = Transform.Position;

        if (Transform.Rotation != _shownRotation)
            _rotation = Transform.Rotation;

        _position = _moveTo ?? _position;
        _rotation = _turnTo ?? _rotation;
        (_moveTo, _turnTo) = (null, null);
        Flight = _solvedPosition is { } before ? _position - before : Vector3.Zero;
        _solvedPosition = _position;
        if ((_position - _lastPosition).Length > MaxInterpolatedMove)
            (_lastPosition, _lastRotation) = (_position, _rotation);

        var pose = PlanePose.Of(_position, _rotation);
        if (!pose.IsNear(Pose))
            Body.SetTransform(pose.Position, pose.Angle);

        VelocityBeforeStep = _velocity;
        Body.LinearVelocity = PlanePose.ToPlane(_velocity);
        Body.LinearDamping = Damping;
        Body.AngularDamping = Damping;
    }

    internal void EndStep()
    {
        _velocity = new Vector3(Body.LinearVelocity.X, 0f, Body.LinearVelocity.Y);
        _position = new Vector3(Body.Position.X, _position.y, Body.Position.Y);
        if (TurnsWhenPushed)
            _rotation = Quaternion.Euler(0f, -Body.Rotation * Vector2.Rad2Deg, 0f);

        Show(_position, _rotation);
    }

    private void TakeFrameChanges()
    {
        var position = Transform.Position;
        if (position != _shownPosition)
        {
            var delta = position - _shownPosition;
            if (delta.Length > MaxNudge)
                delta = position - _position;

            _lastPosition = delta.Length > MaxNudge ? position : _lastPosition + delta;
            _position += delta;
        }

        if (Transform.Rotation != _shownRotation)
            _lastRotation = _rotation = Transform.Rotation;
    }

    private void Show(Vector3 position, Quaternion rotation)
    {
        if (position != _shownPosition || rotation != _shownRotation)
            Transform.SetPositionAndRotation(position, rotation);

        _shownPosition = Transform.Position; // converting through a parent's space may round
        _shownRotation = Transform.Rotation;
    }
}
