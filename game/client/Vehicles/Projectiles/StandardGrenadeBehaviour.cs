using Grimtread.Model.Battle;
using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Client;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Vehicles.Projectiles;

/// <summary>The view of an artillery shell, with a warning circle where it will land.</summary>
public sealed class StandardGrenadeBehaviour : GrenadeBehaviour
{
    public AmmoTeamColorizer? Colorizer;

    private readonly GearMarkers _gearMarkers = new();

    public static float CalculateArcHeight(float distance) => 0.7f * distance;

    public override void Setup(ICharacterBehaviour owner, Ammo ammo)
    {
        base.Setup(owner, ammo);
        ArcHeight = CalculateArcHeight(Vector2.Distance(StartPosition.ToVector2(), ammo.AimPoint));
        ShotEffects.ShowWarning(LandingPosition, ammo.AmmoConfig.ExplosionRadius, LandingTime, owner);
        Colorizer?.Setup(owner);
        _gearMarkers.Attach(Transform, ammo, owner.ObjectFactory());
    }

    public override void Die(bool spawnExplosion)
    {
        if (spawnExplosion && !Ammo.AmmoConfig.IsAbility())
            Owner.ObjectFactory().SpawnAmmoExplosionAudioEffect(Transform.Position, Owner);

        _gearMarkers.Release();
        base.Die(spawnExplosion);
    }

    protected override void SpawnExplosion() =>
        Owner.ObjectFactory().SpawnArtilleryExplosion(Transform.Position, Ammo.AmmoConfig.ExplosionRadius);
}
