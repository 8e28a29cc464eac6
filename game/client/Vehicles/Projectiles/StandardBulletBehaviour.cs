using Grimtread.Model.Battle.Ammunition;
using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Engine.Physics;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Client;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Vehicles.Projectiles;

/// <summary>The view of a bullet or shell: team colour, size, gear markers, and a hit or miss effect where it ends.</summary>
public class StandardBulletBehaviour : BulletBehaviour
{
    public AmmoTeamColorizer? Colorizer;

    /// <summary>The transform that is scaled to the bullet's width, or null for art of a fixed size.</summary>
    public Transform? ScaleContainer;

    public bool IsCannonBullet;
    public float HitEffectScale = 1f;

    private readonly GearMarkers _gearMarkers = new();

    public override void Setup(ICharacterBehaviour owner, Ammo ammo)
    {
        base.Setup(owner, ammo);
        Colorizer?.Setup(owner);
        _gearMarkers.Attach(Transform, ammo, owner.ObjectFactory());
        var width = ((Bullet)ammo).BulletConfig.Width;
        if (ScaleContainer == null || width <= 0f)
            return;

        ScaleContainer.LocalScale = Vector3.One * width;
        Get<SphereCollider>()?.Radius = width / 2f;
    }

    public override void Die(bool spawnExplosion)
    {
        var (factory, position) = (Owner.ObjectFactory(), Transform.Position);
        factory.SpawnAmmoExplosionAudioEffect(position, Owner);
        if (((Bullet)Ammo).IsCharacterTargetToHit && Ammo.HasGearEffect_Explosion())
            factory.SpawnArtilleryExplosion(position, Ammo.GetGearEffect_Explosion_Radius());

        _gearMarkers.Release();
        base.Die(spawnExplosion);
        if (spawnExplosion)
            factory.SpawnHit(position, IsCannonBullet, Direction, HitEffectScale);
        else
            factory.SpawnMiss(position, IsCannonBullet, HitEffectScale);
    }
}
