using nkast.Aether.Physics2D.Dynamics;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;

namespace Vek.Engine.Physics;

/// <summary>
/// A shape that meets others on the ground plane: solid, or a trigger that only reports who comes and goes. It belongs to the nearest
/// <see cref="RigidBody"/> on its object or above; without one it stays where its object is put.
/// </summary>
public abstract class Collider : Component
{
    /// <summary>The physics package can't hold thinner shapes; a collider scaled to nothing is this wide.</summary>
    protected const float SmallestSize = 0.01f;

    private Vector3 _center;
    private bool _isTrigger;

    private static int _lastNumber;

    protected Collider() => Link = new ColliderLink(this);

    /// <summary>In the object's own space.</summary>
    public Vector3 Center
    {
        get => _center;
        set
        {
            _center = value;
            Reshape();
        }
    }

    public bool IsTrigger
    {
        get => _isTrigger;
        set
        {
            _isTrigger = value;
            Reshape();
        }
    }

    /// <summary>The body that moves it, or null.</summary>
    public RigidBody? Body => Object.InParents<RigidBody>();

    /// <summary>The box around it in the world.</summary>
    public Bounds Bounds => new(WorldCenter, HalfSize);

    internal ColliderLink Link { get; }

    /// <summary>Its own, from the start.</summary>
    internal int Number { get; } = ++_lastNumber;

    protected Vector3 WorldCenter => Transform.TransformPoint(_center);

    /// <summary>Half of the box around it in the world.</summary>
    protected abstract Vector3 HalfSize { get; }

    /// <summary>Its nearest point on the plane, at the height of the one asked for; that point itself when it lies inside.</summary>
    public Vector3 ClosestPoint(Vector3 point)
    {
        var center = WorldCenter;
        var turn = Quaternion.Euler(0f, Transform.EulerAngles.y, 0f);
        var nearest = center + turn * Nearest(turn.Inverse * (point - center));
        return new Vector3(nearest.x, point.y, nearest.z);
    }

    /// <summary>Adds the shape to a body of the physics package, on which it has this pose.</summary>
    internal abstract void Build(Body body, in PlanePose pose, List<Fixture> fixtures);

    /// <summary>The nearest point of the shape, both seen from its centre in its own directions but in units of the world.</summary>
    protected abstract Vector3 Nearest(Vector3 point);

    /// <summary>Half of the box around something that turns with this object.</summary>
    protected Vector3 AroundTurned(Vector3 half)
    {
        var (sin, cos) = MathF.SinCos(Transform.EulerAngles.y * Vector2.Deg2Rad);
        (sin, cos) = (MathF.Abs(sin), MathF.Abs(cos));
        return new Vector3(half.x * cos + half.z * sin, half.y, half.x * sin + half.z * cos);
    }

    /// <summary>The next step of the physics takes the shape anew.</summary>
    protected void Reshape() => Link.IsCurrent = false;

    protected override void OnEnabled() => PhysicsSpace.Add(this);

    protected override void OnDisabled() => PhysicsSpace.Remove(this);
}
