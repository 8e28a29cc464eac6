/*
 * Replaces the thrown ability's explosion with a rocket strike blast, sized to the fragment's
 * explosion radius.
 */
using Grimtread.Client.Vehicles.Projectiles;

namespace Grimtread.Client.Vehicles.Abilities;

public sealed class DoubleRocketFragmentBehaviour : ThrownAbilityBehaviour
{
    protected override void SpawnExplosion() =>
        Owner.ObjectFactory().SpawnRocketStrikeExplosion(LandingPosition)?.Setup(Ammo.AmmoConfig.ExplosionRadius);
}
