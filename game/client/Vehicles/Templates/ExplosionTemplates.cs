using Grimtread.Client.Art.Effects;
using Grimtread.Client.Art.Registries;
using Grimtread.Client.Art.Vehicles;
using Grimtread.Client.Battle.MapObjects.Destroyables;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.Vehicles.Abilities;
using Grimtread.Client.Vehicles.Projectiles;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Engine.Particles;
using Vek.Engine.Physics;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Vehicles.Templates;

/// <summary>The templates of hits, misses, explosions and other short effects.</summary>
internal static class ExplosionTemplates
{
    public const float BombFallSeconds = 0.4f;
    private const float ShortLife = 1f;
    private const float BlastLife = 2.6f;

    // The diameter of the art that is scaled by a radius.
    private const float UnitDiameter = 2f;

    public static void Register()
    {
        RegisterHits(ExplosionsRegistry.Instance!);
        RegisterBlasts(ExplosionsRegistry.Instance!);
        var effects = EffectsRegistry.Instance!;
        Simple(effects.DestructionRegular, ShortLife, () => [Particles.Haze(7, 2f, 5f, 0.9f, EffectLooks.Ash), Particles.Debris(10, 8f)]);
        Simple(
            effects.LandingDust, ShortLife,
            () => [Particles.Haze(6, 0.9f, 3f, 0.7f, EffectLooks.Dust), Particles.ShockWave(1.4f, EffectLooks.Dust)]);
        Simple(
            effects.VehicleInvisible, 1.5f,
            () => [Particles.Haze(12, 3f, 7f, 1f, EffectLooks.Electric), Particles.ShockWave(7f, EffectLooks.Electric)]);
        Simple(
            effects.LandingVehicle, BlastLife,
            () =>
            [
                Particles.Haze(16, 2.6f, 13f, 0.9f, EffectLooks.Dust), Particles.Debris(14, 11f), Particles.Sparks(12, 14f),
                Particles.ShockWave(7.2f, EffectLooks.Aim), Particles.Stain(5f, 2f),
            ],
            sound: "leap-landing");
    }

    private static void RegisterHits(ExplosionsRegistry names)
    {
        Simple(names.BulletHit, ShortLife, () => [Particles.Fireball(3, 1.5f, 0.2f), Particles.Sparks(6, 12f, 0.15f)]);
        Simple(names.BulletMiss, ShortLife, () => [Particles.Haze(2, 0.9f, 1.5f, 0.35f, EffectLooks.Dust)]);
        Simple(names.CannonHit, 1.4f, () => [.. Particles.Burst(2.4f), Particles.Debris(4, 9f, 0.22f)]);
        Simple(names.CannonMiss, ShortLife, () => [Particles.Haze(5, 1.5f, 4f, 0.6f, EffectLooks.Ash), Particles.Fireball(3, 1.1f, 0.2f)]);
        Simple(names.BulletMegaHit, ShortLife, () => [Particles.Sparks(12, 16f, 0.2f), Particles.ShockWave(4f, EffectLooks.Aim)]);
        Simple(
            names.DashSparks, ShortLife,
            () => [Particles.Flash(6f, 0.15f), Particles.Sparks(28, 20f, 0.22f), Particles.ShockWave(6f, EffectLooks.Aim)], "ram");
        Simple(names.LightningHit, ShortLife, () => Discharge(3.6f));
        Simple(names.Lightning, ShortLife, () => Discharge(5f));
        Simple(EffectsRegistry.Instance!.LightningShockWave, ShortLife, () => [Particles.ShockWave(6f, EffectLooks.Electric, 0.4f)]);
    }

    private static void RegisterBlasts(ExplosionsRegistry names)
    {
        Simple(names.Regular, 1.4f, () => Particles.Burst(2.6f));
        Simple(names.Vehicle, BlastLife, () => [.. Particles.Blast(7f), Particles.Fireball(5, 4.5f, 0.95f), Particles.Smoke(5, 4f, 2.2f)]);
        WeaponParts.RegisterEffect(names.TrackedMine, BlastLife, root =>
        {
            AddParticles(root, Particles.Blast(UnitDiameter));
            AddSound(root, "explosion-large");
            AddSound(root, "mine-beep");
        });
        WeaponParts.RegisterEffect(names.Artillery, BlastLife, root =>
        {
            root.Tag = DestroyableBehaviour.ArtilleryExplosionTag;
            root.Add(new ExplosionTrigger { Collider = root.Add(new SphereCollider { Radius = 1f, IsTrigger = true }) });
            root.Add<Explosion>();
            AddParticles(root, Particles.Blast(UnitDiameter));
        });
        Scaled<ExplosiveBulletHit>(names.ExplosiveBulletHit, root => [AddParticles(root, Particles.Burst(UnitDiameter))]);
        Scaled<ExplosiveBulletHit>(
            names.DoubleRocket,
            root => [AddParticles(root, Particles.Blast(UnitDiameter), -0.7f), AddParticles(root, Particles.Blast(UnitDiameter), 0.7f)],
            "explosion-large");
        Scaled<RocketStrikeExplosion>(names.RocketStrike, root => [AddParticles(root, Particles.Blast(UnitDiameter))], "explosion-small");
        Scaled<FlashBangExplosion>(names.FlashBang, root => [AddParticles(root, Dazzle())], "flash-bang");
        WeaponParts.RegisterEffect(names.AirStrike, BlastLife + 1f, BuildAirStrike);
    }

    private static void BuildAirStrike(SceneObject root)
    {
        var art = root.Transform.AddChild("art");
        for (var i = 0; i < 3; i++)
        {
            const float height = 6f;
            var (spot, delay) = (Vector2.Up.Rotated(120f * i).ToVector3() * 0.42f, 0.09f * i);
            var bomb = Particles.Debris(1, 0f, 0.2f).Emitting(0f);
            (bomb.StartSpeed, bomb.StartLifetime, bomb.Gravity, bomb.Look) =
                (height / BombFallSeconds, BombFallSeconds, 0f, ParticleLook.Stretched);
            art.AddParticles("bomb", bomb)
                .Placed(spot + new Vector3(0f, 0.94f, 0.34f) * height, pitch: 70f, yaw: 180f).PlayingOnEnable(delay);
            art.AddParticles("blast", Particles.Blast(1.5f)).Placed(spot + Vector3.Up * 0.2f).PlayingOnEnable(BombFallSeconds + delay);
        }

        root.Add(new AirStrikeExplosion
        {
            ScaleFactor = UnitDiameter, ScaleItems = [art], LeftAngle = new(0f, -90f, 0f), RightAngle = new(0f, 90f, 0f),
        });
        root.Add(new AirStrikeExplosionAudio
        {
            BombSource = root.AddSource(AudioSourceType.Ammo), ExplosionClip = WeaponParts.Sound("air-strike"),
            AirStrikesDelay = BombFallSeconds,
        });
        AddSound(root, "bomb-whistle");
    }

    private static ParticleSystem[] Dazzle() =>
        [Particles.Flash(3.2f, 0.4f, Color.White), Particles.ShockWave(2f, Color.White), Particles.Sparks(22, 5f, 0.05f, Color.White)];

    private static ParticleSystem[] Discharge(float size) =>
        [Particles.Flash(size, 0.18f, EffectLooks.Electric), Particles.Sparks(14, size * 4f, 0.18f, EffectLooks.Electric)];

    private static void Simple(string name, float seconds, Func<ParticleSystem[]> systems, string? sound = null) =>
        WeaponParts.RegisterEffect(name, seconds, root =>
        {
            AddParticles(root, systems());
            AddSound(root, sound);
        });

    private static void Scaled<T>(string name, Func<SceneObject, Transform[]> build, string? sound = null)
        where T : ScaledExplosion, new() =>
        WeaponParts.RegisterEffect(name, BlastLife, root =>
        {
            root.Add(new T { ScaleFactor = UnitDiameter, ScaleItems = build(root) });
            AddSound(root, sound);
        });

    private static Transform AddParticles(SceneObject root, ParticleSystem[] systems, float sideOffset = 0f) =>
        root.Transform.AddParticles("particles", systems).Placed(new Vector3(sideOffset, 0.3f, 0f)).PlayingOnEnable().Transform;

    private static void AddSound(SceneObject root, string? sound)
    {
        if (sound != null)
            root.Add(new ExplosionSound { Source = root.AddSource(AudioSourceType.Ammo), Clip = WeaponParts.Sound(sound) });
    }
}
