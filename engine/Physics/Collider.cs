using nkast.Aether.Physics2D.Dynamics;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;

namespace Vek.Engine.Physics;

/// <summary>
/// A collision shape on the ground plane: solid, or a trigger that only reports overlaps. It moves with the nearest <see cref="RigidBody"/>
/// on its object or an ancestor; without one it is static.
/// </summary>
public abstract class Collider : Component
{
    /// <summary>Minimum size of a shape: the physics library doesn't support thinner ones.</summary>
    protected const float MinSize = 0.01f;

    private Vector3 _center;
    private bool _isTrigger;

    private static int _lastNumber;

    protected Collider() => Link = new ColliderLink(this);

    /// <summary>The shape's centre in local space.</summary>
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

    /// <summary>The rigid body that moves this collider, or null.</summary>
    public RigidBody? Body => Object.InParents<RigidBody>();

    /// <summary>The axis-aligned bounding box in world space.</summary>
    public Bounds Bounds => new(WorldCenter, HalfSize);

    internal ColliderLink Link { get; }

    /// <summary>A unique id, assigned on construction.</summary>
    internal int Number { get; } = ++_lastNumber;

    protected Vector3 WorldCenter => Transform.TransformPoint(_center);

    /// <summary>Half extents of the world-space bounding box.</summary>
    protected abstract Vector3 HalfSize { get; }

    /// <summary>
    /// Returns the closest point of the shape on the plane, at the height of <paramref name="point"/>; that point itself if it is inside.
    /// </summary>
    public Vector3 ClosestPoint(Vector3 point)
    {
        var center = WorldCenter;
        var turn = Quaternion.Euler(0f, Transform.EulerAngles.y, 0f);
        var nearest = center + turn * Nearest(turn.Inverse * (point - center));
        return new Vector3(nearest.x, point.y, nearest.z);
    }

    /// <summary>Adds the shape's fixtures to a physics body, at a pose relative to that body.</summary>
    internal abstract void Build(Body body, in PlanePose pose, List<Fixture> fixtures);

    /// <summary>
    /// Returns the closest point of the shape. Both points are relative to its centre and along its own axes, in world units.
    /// </summary>
    protected abstract Vector3 Nearest(Vector3 point);

    /// <summary>Returns the axis-aligned half extents of a box that is rotated by this object's yaw.</summary>
    protected Vector3 AroundTurned(Vector3 half)
    {
        var (sin, cos) = MathF.SinCos(Transform.EulerAngles.y * Vector2.Deg2Rad);
        (sin, cos) = (MathF.Abs(sin), MathF.Abs(cos));
        return new Vector3(half.x * cos + half.z * sin, half.y, half.x * sin + half.z * cos);
    }

    /// <summary>Marks the shape to be rebuilt in the next physics step.</summary>
    protected void Reshape() => Link.IsCurrent = false;

    protected override void OnEnabled() => PhysicsSpace.Add(this);

    protected override void OnDisabled() => PhysicsSpace.Remove(this);
}
