/*
 * Adds an explosion and its sound to the death of a laser when the caller asks for them.
 */
using Grimtread.Client.Vehicles.Projectiles;
using Grimtread.Model.Battle;
using Vek.Engine.Objects;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Unplaced.Arena;

/// <summary>The view of a laser shot.</summary>
public sealed class StandardLaserBehaviour : LaserBehaviour
{
    public override void Die(bool spawnExplosion)
    {
        // Ability ammo skips this sound but still gets the explosion below.
        if (spawnExplosion && !Ammo.AmmoConfig.IsAbility())
            Owner.ObjectFactory().SpawnAmmoExplosionAudioEffect(Transform.Position, Owner);

        base.Die(spawnExplosion);
        if (spawnExplosion)
            Owner.ObjectFactory().SpawnExplosion(Transform.Position);
    }
}
