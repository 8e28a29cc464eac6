/*
 * Gives Collider a box footprint on the x-z ground plane; the box's height counts only in its
 * bounds. Setting the size just marks the shape as outdated, and Build later makes the polygon
 * from the transform's scale at that time.
 */
using nkast.Aether.Physics2D.Collision.Shapes;
using nkast.Aether.Physics2D.Common;
using nkast.Aether.Physics2D.Dynamics;
using Vector3 = Vek.Core.Geometry.Vector3;

namespace Vek.Engine.Physics;

/// <summary>A box collider that follows its object's yaw.</summary>
public sealed class BoxCollider : Collider
{
    private Vector3 _size = Vector3.One;

    /// <summary>Full size in local space.</summary>
    public Vector3 Size
    {
        get => _size;
        set
        {
            _size = value;
            Reshape();
        }
    }

    /// <summary>Half extents, scaled to world units.</summary>
    private Vector3 Half
    {
        get
        {
            var size = _size * Transform.Scale;
            // Without Abs, a negative scale would give Math.Clamp in Nearest a minimum above its
            // maximum, which throws.
            return new Vector3(MathF.Abs(size.x), MathF.Abs(size.y), MathF.Abs(size.z)) * 0.5f;
        }
    }

    protected override Vector3 HalfSize => AroundTurned(Half);

    internal override void Build(Body body, in PlanePose pose, List<Fixture> fixtures)
    {
        var half = Half;
        // The plane's y is the world's z, so half.y is left out.
        var (x, y) = (MathF.Max(half.x, MinSize), MathF.Max(half.z, MinSize));
        var corners = PolygonTools.CreateRectangle(x, y, pose.Position, pose.Angle);
        fixtures.Add(body.CreateFixture(new PolygonShape(corners, 1f)));
    }

    protected override Vector3 Nearest(Vector3 point)
    {
        var half = Half;
        return new Vector3(Math.Clamp(point.x, -half.x, half.x), 0f, Math.Clamp(point.z, -half.z, half.z));
    }
}
