/*
 * Gives Collider a capsule footprint on the x-z ground plane. WorldSize turns radius, height and
 * axis into a scaled radius and reach, from which the bounds, the fixtures and the closest point
 * follow. Lying along x or z, the capsule becomes a rectangle with a circle at each end. The
 * setters only mark the shape as outdated.
 */
using nkast.Aether.Physics2D.Collision.Shapes;
using nkast.Aether.Physics2D.Common;
using nkast.Aether.Physics2D.Dynamics;
using Vector3 = Vek.Core.Geometry.Vector3;

namespace Vek.Engine.Physics;

/// <summary>A capsule collider along one of its object's local axes.</summary>
public sealed class CapsuleCollider : Collider
{
    private float _radius = 0.5f;
    private float _height = 2f;
    private int _axis = 2;

    public float Radius
    {
        get => _radius;
        set
        {
            _radius = value;
            Reshape();
        }
    }

    /// <summary>Total length, including both caps.</summary>
    public float Height
    {
        get => _height;
        set
        {
            _height = value;
            Reshape();
        }
    }

    /// <summary>The local axis that the capsule lies along: 0 is x, 1 is y, 2 is z.</summary>
    public int Axis
    {
        get => _axis;
        set
        {
            _axis = value;
            Reshape();
        }
    }

    protected override Vector3 HalfSize
    {
        get
        {
            var (radius, reach) = WorldSize;
            // Only the line between the cap centres turns with the yaw, as the caps are round:
            // radius 0.5 and reach 1 along z at 90 degrees give half extents of 1.5, 0.5, 0.5.
            var along = AroundTurned(_axis == 0 ? new Vector3(reach, 0f, 0f) : new Vector3(0f, 0f, _axis == 2 ? reach : 0f));
            return along + new Vector3(radius, _axis == 1 ? radius + reach : radius, radius);
        }
    }

    /// <summary>The radius and the distance from the centre to each cap's centre, in world units.</summary>
    private (float Radius, float Reach) WorldSize
    {
        get
        {
            var scale = Transform.Scale;
            var (x, y, z) = (MathF.Abs(scale.x), MathF.Abs(scale.y), MathF.Abs(scale.z));
            // The radius takes the larger of the two scales across the axis, so the caps stay
            // round under uneven scaling.
            var (along, across) = _axis switch
            {
                0 => (x, MathF.Max(y, z)),
                1 => (y, MathF.Max(x, z)),
                _ => (z, MathF.Max(x, y)),
            };
            var radius = _radius * across;
            // Height 2 and radius 0.5 at scale 1 give a reach of 0.5; a height below the diameter
            // gives 0, a sphere.
            return (radius, MathF.Max(0f, _height * along * 0.5f - radius));
        }
    }

    internal override void Build(Body body, in PlanePose pose, List<Fixture> fixtures)
    {
        var (radius, reach) = WorldSize;
        radius = MathF.Max(radius, MinSize);
        // From above, an upright capsule is a circle, and a reach below MinSize would make the
        // rectangle too thin.
        if (_axis == 1 || reach < MinSize)
        {
            fixtures.Add(body.CreateCircle(radius, 1f, pose.Position));
            return;
        }

        var (sin, cos) = MathF.SinCos(pose.Angle);
        // Local z is the plane's y axis, which the pose's angle turns to (-sin, cos).
        var end = _axis == 0 ? new Vector2(cos, sin) * reach : new Vector2(-sin, cos) * reach;
        var (halfX, halfY) = _axis == 0 ? (reach, radius) : (radius, reach);
        fixtures.Add(body.CreateFixture(new PolygonShape(PolygonTools.CreateRectangle(halfX, halfY, pose.Position, pose.Angle), 1f)));
        fixtures.Add(body.CreateCircle(radius, 1f, pose.Position + end));
        fixtures.Add(body.CreateCircle(radius, 1f, pose.Position - end));
    }

    protected override Vector3 Nearest(Vector3 point)
    {
        var (radius, reach) = WorldSize;
        var flat = new Vector3(point.x, 0f, point.z);
        // The nearest point between the cap centres; the footprint is all that lies within the
        // radius of that line.
        var spine = _axis switch
        {
            0 => new Vector3(Math.Clamp(point.x, -reach, reach), 0f, 0f),
            1 => Vector3.Zero,
            _ => new Vector3(0f, 0f, Math.Clamp(point.z, -reach, reach)),
        };
        var away = flat - spine;
        return away.Length <= radius ? flat : spine + away.Normalized * radius;
    }
}
