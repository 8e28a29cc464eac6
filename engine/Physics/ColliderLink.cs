using nkast.Aether.Physics2D.Dynamics;
using Vek.Core.Geometry;

namespace Vek.Engine.Physics;

/// <summary>Keeps the shape that the physics package has of a collider in line with its object.</summary>
internal sealed class ColliderLink(Collider collider)
{
    private readonly List<Fixture> _fixtures = new(1);
    private Body? _standing;
    private PlanePose _pose;
    private Vector3 _scale;
    private int _layer;
    private int _version = -1;

    /// <summary>False when the collider's own values have changed since the last step.</summary>
    public bool IsCurrent { get; set; }

    /// <summary>The body that moves it; null for one that stands by itself.</summary>
    public RigidBody? Rigid { get; private set; }

    private RigidBody? Mover => collider.Body is { IsOn: true } rigid ? rigid : null;

    /// <summary>To call when a body may have been switched on or off above it.</summary>
    public void FindBody(World world)
    {
        Leave(world);
        Rigid = Mover;
    }

    public void Follow(World world)
    {
        var transform = collider.Transform;
        var layer = collider.Object.Layer;
        if (IsCurrent && _version == transform.Version && _layer == layer)
            return;

        if (Rigid != Mover)
            FindBody(world); // its object was hung below another one

        var pose = PlanePose.Of(transform.TransformPoint(collider.Center), transform.Rotation);
        if (Rigid == null)
        {
            _standing ??= world.CreateBody();
            _standing.SetTransform(pose.Position, pose.Angle);
            pose = default;
        }
        else
        {
            // Both as the scene shows them now: between two steps, and while the body is told to move, that is not where the solver has it.
            pose = pose.From(PlanePose.Of(Rigid.Transform.Position, Rigid.Transform.Rotation));
        }

        var isResized = (transform.Scale - _scale).SqrLength > 1e-6f;
        (_scale, _version) = (transform.Scale, transform.Version);
        if (IsCurrent && !isResized && _layer == layer && pose.IsNear(_pose))
            return;

        _layer = layer;
        _pose = pose;
        IsCurrent = true;
        Build(Rigid?.Body ?? _standing!);
    }

    public void Leave(World world)
    {
        Clear();
        if (_standing != null)
            world.Remove(_standing);

        _standing = null;
        IsCurrent = false;
    }

    private void Build(Body body)
    {
        Clear();
        if (body == _standing)
        {
            // The package lets two standing bodies pass unseen; a trigger has to see both kinds.
            body.BodyType = collider.IsTrigger ? BodyType.Dynamic : BodyType.Static;
            body.FixedRotation = true;
            body.SleepingAllowed = false;
        }

        collider.Build(body, _pose, _fixtures);
        foreach (var fixture in _fixtures)
        {
            fixture.Tag = collider;
            fixture.Friction = 0f;
            fixture.Restitution = 0f;
        }

        Rigid?.RestoreMass(); // shapes bring a weight of their own
    }

    private void Clear()
    {
        foreach (var fixture in _fixtures)
        {
            if (fixture.Body.World != null) // else the body has gone and took its shapes along
                fixture.Body.Remove(fixture);
        }

        _fixtures.Clear();
    }
}
