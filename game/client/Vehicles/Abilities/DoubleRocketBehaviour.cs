/*
 * Colours the rockets for the owner's team at setup, and at death plays the blast sound and spawns
 * a double explosion turned as the rockets were, scaled to the ammunition's explosion radius.
 */
using Grimtread.Client.Vehicles.Projectiles;
using Vek.Engine.Objects;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Client;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Vehicles.Abilities;

/// <summary>A pair of rockets that explode side by side. Their fragments are ammunition of their own.</summary>
public sealed class DoubleRocketBehaviour : BulletBehaviour
{
    public AmmoTeamColorizer? Colorizer;

    public override void Setup(ICharacterBehaviour owner, Ammo ammo)
    {
        base.Setup(owner, ammo);
        Colorizer?.Setup(owner);
    }

    public override void Die(bool spawnExplosion)
    {
        // Read before base.Die, so the explosion gets the pose of the impact whatever the base
        // does to the view.
        var (factory, position, rotation) = (Owner.ObjectFactory(), Transform.Position, Transform.Rotation);
        factory.SpawnAmmoExplosionAudioEffect(position, Owner);
        base.Die(spawnExplosion);
        var explosion = factory.SpawnDoubleRocketExplosion(position);
        explosion?.Transform.Rotation = rotation;
        explosion?.Setup(Ammo.AmmoConfig.ExplosionRadius);
    }
}
