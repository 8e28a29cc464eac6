/*
 * Adds an artillery explosion, sized by the ammunition, after the piercing shell's own death,
 * whatever the value of spawnExplosion.
 */
using Grimtread.Client.Vehicles.Projectiles;
using Vek.Engine.Objects;

namespace Grimtread.Client.Vehicles.Abilities;

/// <summary>A piercing shell that ends in an explosion.</summary>
public sealed class KnockOutStrikeBehaviour : PiercingStrikeBehaviour
{
    public override void Die(bool spawnExplosion)
    {
        base.Die(spawnExplosion);
        Owner.ObjectFactory().SpawnArtilleryExplosion(Transform.Position, Ammo.AmmoConfig.ExplosionRadius);
    }
}
