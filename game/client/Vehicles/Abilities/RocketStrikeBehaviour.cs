using Grimtread.Client.Art.Effects;
using Grimtread.Client.Vehicles.Projectiles;
using Grimtread.Model.Battle.Ammunition;
using Vek.Engine.Objects;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Client;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Vehicles.Abilities;

/// <summary>One rocket of a salvo. The first one shows the warning for all of them.</summary>
public sealed class RocketStrikeBehaviour : ThrownAbilityBehaviour
{
    public SceneObject Rocket = null!;
    public ParticleGroup Trail = null!;

    /// <summary>Seconds in which the trail fades after the impact.</summary>
    public float DestroyTime = 1f;

    public override void Setup(ICharacterBehaviour owner, Ammo ammo)
    {
        Rocket.SetActive(true);
        base.Setup(owner, ammo);
        Trail.Play();
        if (ammo is { ShotIndex: 0, ExtendedUserData: not null })
            ShotEffects.ShowWarning(ammo.GetRocketStrikeIncomingStrikePosition().ToVector3(), AimRadius, LandingTime, owner);
    }

    public override void Die(bool spawnExplosion)
    {
        Rocket.SetActive(false);
        Trail.Stop();
        DieAfter(DestroyTime);
    }

    protected override void OnLanded() =>
        Owner.ObjectFactory().SpawnRocketStrikeExplosion(LandingPosition)?.Setup(Ammo.AmmoConfig.ExplosionRadius);
}
