using Vek.Engine.Objects;

namespace Grimtread.Client.Vehicles.Projectiles;

/// <summary>The view of a rocket or another bullet with splash damage.</summary>
public sealed class ExplosiveBulletBehaviour : StandardBulletBehaviour
{
    public override void Die(bool spawnExplosion)
    {
        base.Die(spawnExplosion);
        Owner.ObjectFactory().SpawnExplosiveHit(Transform.Position)?.Setup(Ammo.AmmoConfig.ExplosionRadius);
    }
}
