using nkast.Aether.Physics2D.Dynamics;
using Vek.Core.Geometry;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;

namespace Vek.Engine.Physics;

/// <summary>
/// Moves its object, with the colliders on it and below it, over the ground plane. Solid things stop it and are pushed by it, heavier
/// ones less; nothing rubs, bounces or falls. Height and tilt are the game's own. Fixed steps see the true pose, the frame
/// between them one on the way from the last step to this one.
/// </summary>
public sealed class RigidBody : Component
{
    // A frame that moves the object less far than this nudges it, since what the frame sees lags behind; further is a jump.
    private const float LongestNudge = 1f;

    // In one step; whatever goes further has been put there and is not shown on the way.
    private const float LongestStride = 4f;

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

    /// <summary>Units a second on the plane. After a step: what the obstacles left of it.</summary>
    public Vector3 Velocity
    {
        get => _velocity;
        set => _velocity = new Vector3(value.x, 0f, value.z);
    }

    /// <summary>Whether a push may turn it as well, as it does with loose things. A vehicle turns by itself only.</summary>
    public bool TurnsWhenPushed { get; set; }

    /// <summary>How fast a push is forgotten, a share of the speed for each second; 0 glides on for ever.</summary>
    public float Damping { get; set; }

    /// <summary>For shots: its triggers also meet what lies between its places in two steps.</summary>
    public bool IsFast { get; set; }

    /// <summary>Kept for its reader; on a plane it changes nothing.</summary>
    public Vector3 CenterOfMass { get; set; }

    internal Body Body => _body!;

    internal PlanePose Pose => new(Body.Position, Body.Rotation);

    internal Vector3 VelocityBeforeStep { get; private set; }

    /// <summary>How far it came in the last step, however it was moved.</summary>
    internal Vector3 Flight { get; private set; }

    /// <summary>Puts it there in the next step.</summary>
    public void MovePosition(Vector3 position) => _moveTo = position;

    /// <summary>Turns it in the next step.</summary>
    public void MoveRotation(Quaternion rotation) => _turnTo = rotation;

    protected override void OnEnabled()
    {
        _body = PhysicsSpace.Add(this);
        _body.SleepingAllowed = false;
        PhysicsSpace.ChangeHands(this);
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
        PhysicsSpace.ChangeHands(this);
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

    /// <summary>Takes over what frames have done to the object and gives it its true pose again.</summary>
    internal void ShowTruth()
    {
        TakeFrameChanges();
        Show(_position, _rotation);
    }

    internal void ShowBetweenSteps()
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
        if ((_position - _lastPosition).Length > LongestStride)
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
            var way = position - _shownPosition;
            if (way.Length > LongestNudge)
                way = position - _position;

            _lastPosition = way.Length > LongestNudge ? position : _lastPosition + way;
            _position += way;
        }

        if (Transform.Rotation != _shownRotation)
            _lastRotation = _rotation = Transform.Rotation;
    }

    private void Show(Vector3 position, Quaternion rotation)
    {
        if (position != _shownPosition || rotation != _shownRotation)
            Transform.SetPositionAndRotation(position, rotation);

        _shownPosition = Transform.Position; // below a parent the way there and back may round
        _shownRotation = Transform.Rotation;
    }
}
