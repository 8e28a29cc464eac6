using Grimtread.Client.Art.Effects;
using Grimtread.Client.Art.Registries;
using Grimtread.Client.Art.Vehicles;
using Grimtread.Client.Battle.Visibility;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.Vehicles.Abilities;
using Grimtread.Client.Vehicles.Movement;
using Grimtread.Client.Vehicles.Projectiles;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Engine.Particles;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Vehicles.Templates;

/// <summary>The templates of effects that last: burning and poisoned ground, smoke, thrown tracks and gear effects.</summary>
internal static class AreaTemplates
{
    // These effects end themselves or are ended by their owner; their time to live is only a safety net.
    private const float MaxLifetime = 600f;
    private const float UnitDiameter = 2f;

    private static readonly Color SmokeColor = Color.Hex("#E4E1DA");

    private static readonly Gradient LastingHaze = new(
        (0f, Color.White.WithAlpha(0f)), (0.02f, Color.White), (0.86f, Color.White), (1f, Color.White.WithAlpha(0f)));

    public static void Register()
    {
        var (names, effects) = (ExplosionsRegistry.Instance!, EffectsRegistry.Instance!);
        RegisterLingering<NapalmExplosion>(
            names.Napalm, "burning", Particles.Blast,
            () =>
            [
                OverArea(Particles.Flames(130f, 0.42f, 1.2f, 0.55f)),
                OverArea(Particles.Smoke(0, 0.6f).Streaming(7f)),
                Particles.Stain(UnitDiameter, 1.5f).Streaming(2f),
            ]);
        RegisterLingering<PollutionExplosion>(
            names.Pollution, "gas",
            size =>
            [
                Particles.Sparks(20, size * 2f, 0.07f, EffectLooks.Poison),
                Particles.Haze(9, size * 0.5f, size * 1.6f, 1f, EffectLooks.Poison),
                Particles.Stain(size * 1.3f, 1.5f, EffectLooks.Poison.WithAlpha(0.6f)),
            ],
            () =>
            [
                OverArea(Particles.Haze(0, 0.55f, 0.3f, 1.4f, EffectLooks.Poison).Streaming(18f)),
                OverArea(Particles.Stain(0.7f, 1.6f, EffectLooks.Poison.WithAlpha(0.6f)).Streaming(9f)),
            ]);
        WeaponParts.RegisterEffect(names.SmokeGrenade, MaxLifetime, BuildSmoke);
        WeaponParts.RegisterEffect(effects.SmokeHidingArea, MaxLifetime, BuildHidingArea);
        WeaponParts.RegisterEffect(effects.DestroyedTracks, MaxLifetime, BuildThrownTracks);
        RegisterGearEffects(effects);
    }

    private static void RegisterLingering<T>(
        string name, string sound, Func<float, ParticleSystem[]> splash, Func<ParticleSystem[]> systems)
        where T : LingeringExplosion, new() => WeaponParts.RegisterEffect(name, MaxLifetime, root =>
    {
        var art = root.Transform.AddChild("art", Vector3.Up * 0.3f);
        art.AddParticles("splash", splash(UnitDiameter * 0.7f)).PlayingOnEnable();
        root.Add(new T
        {
            ScaleFactor = UnitDiameter,
            ScaleItems = [art],
            Particles = art.AddParticles("area", systems()).Placed(Vector3.Zero, pitch: -90f).PlayingOnEnable(),
            Zone = root.Transform.AddZone(),
            Source = root.AddSource(AudioSourceType.Ammo),
            Sound = WeaponParts.Sound(sound),
        });
    });

    /// <summary>Spreads a system over the circle of the unit diameter, leaving room for the particles' own size.</summary>
    private static ParticleSystem OverArea(ParticleSystem system)
    {
        system.Emitter = new Emitter { Angle = 15f, Scale = new Vector3(0.8f, 0.8f, 0f) * UnitDiameter, IsRound = true };
        return system;
    }

    private static void BuildSmoke(SceneObject root)
    {
        var puffs = OverArea(Particles.Haze(0, 1.6f, 0.6f, 2.2f, SmokeColor).Streaming(3f));
        (puffs.Burst, puffs.SharedMaterial) = (5, EffectLooks.Smoke);
        var smoke = root.Transform.AddParticles("smoke", puffs).Placed(Vector3.Up * 0.5f, pitch: -90f).PlayingOnEnable();
        root.Add(new SmokeGrenadeExplosion { ScaleFactor = UnitDiameter, ScaleItems = [smoke.Transform], Smoke = smoke });
        root.Add(new ExplosionSound { Source = root.AddSource(AudioSourceType.Ammo), Clip = WeaponParts.Sound("smoke", 0.6f) });
    }

    private static void BuildHidingArea(SceneObject root)
    {
        const int corners = 12;
        var area = root.Transform.AddChild("area").Inactive();
        var shape = area.AddChild("shape");
        for (var i = 0; i < corners; i++)
            shape.AddChild("corner", Vector2.Up.Rotated(360f * i / corners).ToVector3());

        // One layer covers the whole area, so that a few puffs over it suffice: software renderers are slow with many layers.
        var haze = Particles.Stain(UnitDiameter * 1.08f, 0f, SmokeColor);
        (haze.ColorOverLifetime, haze.SharedMaterial, haze.SortingOrder) = (LastingHaze, EffectLooks.Smoke, -1);
        root.Transform.AddParticles("haze", haze).Placed(Vector3.Up).PlayingOnEnable();
        root.Add(new SmokeGrenadeHidingArea
        {
            ScaleFactor = UnitDiameter,
            Haze = haze,
            HidingArea = area.Object.Add(new HidingArea
            {
                HidingAreaType = HidingArea.Type.Smoke, ShapeParent = shape, RenderersParent = area,
            }),
        });
    }

    private static void BuildThrownTracks(SceneObject root)
    {
        root.Transform.AddParticles("sparks", Particles.Sparks(20, 12f), Particles.Debris(10, 8f))
            .Placed(Vector3.Up * 0.5f).PlayingOnEnable();
        root.Add(new KnockOutStrikeDestroyedTracks
        {
            Tracks = root.Transform.AddMesh("tracks", OrdnanceModels.ThrownTracks, EffectLooks.Painted).Transform,
        });
    }

    private static void RegisterGearEffects(EffectsRegistry names)
    {
        WeaponParts.RegisterEffect(names.GearVehicle, MaxLifetime, root =>
        {
            root.Add<VehicleMovementDirectionEffect>();
            root.Transform.AddParticles("motes", Particles.Motes(20f, 0.4f, Color.White, 2.2f))
                .Placed(new(0f, 1f, -0.8f)).PlayingOnEnable();
        });
        WeaponParts.RegisterEffect(names.GearAmmo, MaxLifetime, root =>
            root.Transform.AddParticles("sparks", Particles.Sparks(0, 5f, 0.26f, Color.White).Streaming(90f)).PlayingOnEnable());
    }
}
