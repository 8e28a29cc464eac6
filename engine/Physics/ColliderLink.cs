using nkast.Aether.Physics2D.Dynamics;
using Vek.Core.Geometry;

namespace Vek.Engine.Physics;

/// <summary>Keeps a collider's fixtures in the physics library in sync with its object.</summary>
internal sealed class ColliderLink(Collider collider)
{
    private readonly List<Fixture> _fixtures = new(1);
    private Body? _staticBody;
    private PlanePose _pose;
    private Vector3 _scale;
    private int _layer;
    private int _version = -1;

    /// <summary>False when the collider's own values have changed since the last step.</summary>
    public bool IsCurrent { get; set; }

    /// <summary>The rigid body that moves the collider, or null for a static one.</summary>
    public RigidBody? Rigid { get; private set; }

    private RigidBody? Mover => collider.Body is { IsOn: true } rigid ? rigid : null;

    /// <summary>
    /// Re-attaches the collider. Call it when a rigid body on its object or an ancestor may have been enabled or disabled.
    /// </summary>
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
            FindBody(world); // its object was reparented

        var pose = PlanePose.Of(transform.TransformPoint(collider.Center), transform.Rotation);
        if (Rigid == null)
        {
            _staticBody ??= world.CreateBody();
            _staticBody.SetTransform(pose.Position, pose.Angle);
            pose = default;
        }
        else
        {
            // Use the scene's pose for both: between steps, or while a move is pending, the solver's pose differs from it.
            pose = pose.From(PlanePose.Of(Rigid.Transform.Position, Rigid.Transform.Rotation));
        }

        var isResized = (transform.Scale - _scale).SqrLength > 1e-6f;
        (_scale, _version) = (transform.Scale, transform.Version);
        if (IsCurrent && !isResized && _layer == layer && pose.IsNear(_pose))
            return;

        _layer = layer;
        _pose = pose;
        IsCurrent = true;
        Build(Rigid?.Body ?? _staticBody!);
    }

    public void Leave(World world)
    {
        Clear();
        if (_staticBody != null)
            world.Remove(_staticBody);

        _staticBody = null;
        IsCurrent = false;
    }

    private void Build(Body body)
    {
        Clear();
        if (body == _staticBody)
        {
            // The library ignores pairs of static bodies, but a trigger must detect static colliders too.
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

        Rigid?.RestoreMass(); // adding fixtures recomputes the mass
    }

    private void Clear()
    {
        foreach (var fixture in _fixtures)
        {
            if (fixture.Body.World != null) // else the body was removed together with its fixtures
                fixture.Body.Remove(fixture);

            fixture.Tag = null; // the library's free tree nodes still refer to the fixture, and would keep a whole map alive
        }

        _fixtures.Clear();
    }
}
