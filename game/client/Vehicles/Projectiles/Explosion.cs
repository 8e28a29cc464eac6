using Grimtread.Client.Battle.Events;
using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Engine.Physics;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Vehicles.Projectiles;

/// <summary>Base of the explosion, hit and area views. With a sphere trigger it pushes loose props away, but never characters.</summary>
public class Explosion : Component
{
    /// <summary>The impulse at the centre.</summary>
    public float PropsExplosionForce = 200f;

    protected override void OnEnabled() => new ExplosionEvent(ExplosionEvent.ObjectStatus.Enabled, this).Launch();

    protected override void OnDisabled() => new ExplosionEvent(ExplosionEvent.ObjectStatus.Disabled, this).Launch();

    protected override void OnTriggerEnter(Collider other)
    {
        if (other.IsTrigger || other.Object.Layer == ClientConfig.Layer.Character.Id || other.Get<RigidBody>() is not { } body
            || Get<SphereCollider>() is not { } sphere)
            return;

        var offset = (body.Transform.Position - Transform.Position).ToVector2();
        var strength = 1f - MathOperations.Clamp01(offset.Length / (sphere.Radius * Transform.LocalScale.z));
        body.Velocity += offset.Normalized.ToVector3() * (PropsExplosionForce * strength / body.Mass);
    }
}
