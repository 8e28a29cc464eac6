/*
 * Ends a pellet with a sound and either a hit or a miss effect, chosen by the spawnExplosion flag.
 * A touched character that can be hit is kicked if it is a vehicle, and the pellet then dies with
 * the flag set.
 */
using Grimtread.Client.Vehicles.Projectiles;
using Grimtread.Model.Abilities;
using Vek.Engine.Objects;

namespace Grimtread.Client.Vehicles.Abilities;

/// <summary>A pellet of the shotgun ability, which kicks the vehicle that it hits.</summary>
public sealed class ShotgunBehaviour : StandardBulletBehaviour
{
    public override void Die(bool spawnExplosion)
    {
        var (factory, position) = (Owner.ObjectFactory(), Transform.Position);
        factory.SpawnAmmoExplosionAudioEffect(position, Owner);
        base.Die(spawnExplosion);
        if (spawnExplosion)
            factory.SpawnBulletMegaHit(position);
        else
            factory.SpawnMiss(position, true, 1f);
    }

    protected override void HandleHitWithCharacter(SceneObject character)
    {
        // Piercing ammunition, objects without a character and characters that can't be hit leave
        // the pellet flying.
        if (Ammo.AmmoConfig.IsCharacterPiercing || character.FindCharacter() is not { } victim || !IsCollisionPossible(victim))
            return;

        var config = BattleConfigs.Ability<AbilityShotgunConfig>(Ammo);
        // Measured from where the shot started, so the kick pushes the victim away from there.
        var direction = (victim.Character.Position - Ammo.StartPosition).Normalized;
        (victim as VehicleBehaviour)?.Control.Kick(direction * config.KickDistance, config.KickDuration);
        Die(true);
    }
}
