using nkast.Aether.Physics2D.Dynamics;
using Vek.Core.Geometry;

namespace Vek.Engine.Physics;

/// <summary>A sphere collider, scaled by the largest axis of its object's scale.</summary>
public sealed class SphereCollider : Collider
{
    private float _radius = 0.5f;

    public float Radius
    {
        get => _radius;
        set
        {
            _radius = value;
            Reshape();
        }
    }

    private float WorldRadius
    {
        get
        {
            var scale = Transform.Scale;
            return _radius * MathF.Max(MathF.Abs(scale.x), MathF.Max(MathF.Abs(scale.y), MathF.Abs(scale.z)));
        }
    }

    protected override Vector3 HalfSize => Vector3.One * WorldRadius;

    internal override void Build(Body body, in PlanePose pose, List<Fixture> fixtures) =>
        fixtures.Add(body.CreateCircle(MathF.Max(WorldRadius, MinSize), 1f, pose.Position));

    protected override Vector3 Nearest(Vector3 point)
    {
        var flat = new Vector3(point.x, 0f, point.z);
        return flat.Length <= WorldRadius ? flat : flat.Normalized * WorldRadius;
    }
}
