using Grimtread.Client.Art.Effects;
using Grimtread.Client.Art.Registries;
using Grimtread.Client.Art.Vehicles;
using Grimtread.Client.Vehicles.Abilities;
using Grimtread.Client.Vehicles.Projectiles;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Vehicles.Templates;

/// <summary>The templates of everything that flies straight, and of the artillery shell.</summary>
internal static class ShotTemplates
{
    public static void Register()
    {
        var names = AmmoRegistry.Instance!;
        RegisterBullet<StandardBulletBehaviour>(
            names.LightBullet, size: 2.6f, trailWidth: 0.22f, trailSeconds: 0.07f, hitScale: 1f, isCannon: false);
        RegisterBullet<StandardBulletBehaviour>(
            names.Turret, size: 2.6f, trailWidth: 0.22f, trailSeconds: 0.07f, hitScale: 1f, isCannon: false);
        RegisterBullet<StandardBulletBehaviour>(
            names.Buck, size: 1f, trailWidth: 0.24f, trailSeconds: 0.06f, hitScale: 1.1f, isCannon: false);
        RegisterBullet<StandardBulletBehaviour>(names.MediumBullet, size: 1.8f, trailWidth: 0.4f, trailSeconds: 0.12f, hitScale: 1f);
        RegisterBullet<StandardBulletBehaviour>(names.HeavyBullet, size: 1.8f, trailWidth: 0.5f, trailSeconds: 0.14f, hitScale: 1.2f);
        RegisterBullet<StandardBulletBehaviour>(names.SuperHeavyBullet, size: 2f, trailWidth: 0.6f, trailSeconds: 0.16f, hitScale: 1.4f);
        RegisterBullet<StandardBulletBehaviour>(names.DestroyerBullet, size: 2.2f, trailWidth: 0.34f, trailSeconds: 0.26f, hitScale: 1.3f);
        RegisterBullet<ShotgunBehaviour>(names.Shotgun, size: 0.7f, trailWidth: 0.5f, trailSeconds: 0.1f, hitScale: 0.8f);
        RegisterBullet<PiercingStrikeBehaviour>(names.PiercingStrike, size: 1.1f, trailWidth: 0.6f, trailSeconds: 0.22f, hitScale: 1f);
        RegisterBullet<KnockOutStrikeBehaviour>(names.KnockOutStrike, size: 1.4f, trailWidth: 0.8f, trailSeconds: 0.18f, hitScale: 1.2f);
        WeaponParts.RegisterAmmo(
            names.Rocket, root => new ExplosiveBulletBehaviour { Colorizer = AddRockets(root, 1.3f, 0f), HitEffectScale = 0.6f });
        WeaponParts.RegisterAmmo(
            names.Torpedo, root => new ExplosiveBulletBehaviour { Colorizer = AddRockets(root, 2f, 0f), IsCannonBullet = true });
        WeaponParts.RegisterAmmo(names.DoubleRocket, root => new DoubleRocketBehaviour { Colorizer = AddRockets(root, 2f, -0.7f, 0.7f) });
        WeaponParts.RegisterAmmo(names.Flame, BuildFlame);
        WeaponParts.RegisterAmmo(names.Artillery, BuildShell);
        WeaponParts.RegisterAmmo(names.ChainLightning, BuildLightning);
    }

    /// <summary>Adds a rocket with its exhaust and returns what takes the team colour.</summary>
    public static Renderer[] AddRocket(Transform parent, float length, float sideOffset = 0f)
    {
        var body = parent.AddMesh("rocket", OrdnanceModels.Rocket, EffectLooks.Painted, Vector3.Right * sideOffset, Vector3.One * length);
        var exhaust =
            body.Transform.AddMesh("exhaust", EffectMeshes.Tracer, EffectLooks.Trail, Vector3.Forward * -0.6f, Vector3.One * 0.36f);
        return [body, exhaust, body.Object.AddTrail(0.3f * length, 0.16f)];
    }

    /// <param name="size">
    /// The tracer's width as a multiple of the bullet's: thin bullets would be invisible from the camera's height.
    /// </param>
    private static void RegisterBullet<T>(
        string name, float size, float trailWidth, float trailSeconds, float hitScale, bool isCannon = true)
        where T : StandardBulletBehaviour, new() => WeaponParts.RegisterAmmo(name, root =>
    {
        root.AddShotTrigger(0.2f);
        var container = root.Transform.AddChild("scaled");
        var tracer = container.AddMesh("tracer", EffectMeshes.Tracer, EffectLooks.Trail, scale: Vector3.One * size);
        tracer.SortingOrder = 1;
        return new T
        {
            Colorizer = root.AddColorizer(tracer, root.AddTrail(trailWidth, trailSeconds)),
            ScaleContainer = container,
            IsCannonBullet = isCannon,
            HitEffectScale = hitScale,
        };
    });

    private static AmmoTeamColorizer AddRockets(SceneObject root, float length, params float[] sideOffsets)
    {
        root.AddShotTrigger(0.2f);
        return root.AddColorizer([.. sideOffsets.SelectMany(offset => AddRocket(root.Transform, length, offset))]);
    }

    private static AmmoBehaviour BuildFlame(SceneObject root)
    {
        root.AddShotTrigger(0.3f);
        var embers = Particles.Sparks(0, 5f, 0.3f, Color.White).Streaming(45f);
        embers.SortingOrder = 0; // behind the jet, whose outline has the same colour
        root.Transform.AddParticles("embers", embers).PlayingOnEnable();
        return new StandardFlameBehaviour { Colorizer = root.AddColorizer(embers) };
    }

    private static AmmoBehaviour BuildShell(SceneObject root)
    {
        root.Add(new GroundShadow { Size = new Vector2(0.6f, 0.6f), Height = 0f });
        var shell = root.Transform.AddMesh("shell", OrdnanceModels.Rocket, EffectLooks.Painted, scale: new Vector3(2.2f, 2.2f, 1.2f));
        return new StandardGrenadeBehaviour { Colorizer = root.AddColorizer(shell, root.AddTrail(0.55f, 0.2f)) };
    }

    private static AmmoBehaviour BuildLightning(SceneObject root)
    {
        root.AddShotTrigger(0.4f);
        var bolt = root.Transform.AddMesh("bolt", EffectMeshes.Bolt, EffectLooks.Trail, scale: Vector3.One * 4.5f);
        var sparks = Particles.Sparks(0, 8f, 0.2f, Color.White).Streaming(90f);
        root.Transform.AddParticles("sparks", sparks, Particles.Flash(2.6f, 0.08f, EffectLooks.Electric).Streaming(30f)).PlayingOnEnable();
        return new ChainLightningBehaviour { Colorizer = root.AddColorizer(bolt, sparks, root.AddTrail(0.3f, 0.3f)) };
    }
}
