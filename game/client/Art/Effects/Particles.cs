using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Engine.Particles;

namespace Grimtread.Client.Art.Effects;

/// <summary>Recipes for the particle systems that battle effects are made of. Sizes are diameters in units.</summary>
public static class Particles
{
    /// <summary>Adds a child that holds the systems and plays them as one.</summary>
    public static ParticleGroup AddParticles(this Transform parent, string name, params ReadOnlySpan<ParticleSystem> systems)
    {
        var holder = new SceneObject(name, parent);
        foreach (var system in systems)
        {
            system.PlaysAtOnce = false;
            system.Duration = system.Rate > 0f ? system.Duration : 0f;
            holder.Add(system);
        }

        return holder.Add<ParticleGroup>();
    }

    public static ParticleGroup PlayingOnEnable(this ParticleGroup group, float delay = 0f)
    {
        (group.PlaysOnEnable, group.Delay) = (true, delay);
        return group;
    }

    /// <summary>Moves the group and points its emitters: pitch -90 is up, yaw 180 is back.</summary>
    public static ParticleGroup Placed(this ParticleGroup group, Vector3 position, float pitch = 0f, float yaw = 0f)
    {
        (group.Transform.LocalPosition, group.Transform.LocalRotation) = (position, Quaternion.Euler(pitch, yaw, 0f));
        return group;
    }

    /// <summary>Turns a burst into a steady stream with the given rate in particles per second.</summary>
    public static ParticleSystem Streaming(this ParticleSystem system, float rate)
    {
        (system.Burst, system.Rate) = (0, rate);
        return system;
    }

    /// <param name="angle">Degrees off the forward axis; 180 is every direction.</param>
    /// <param name="box">The box in which particles start.</param>
    public static ParticleSystem Emitting(this ParticleSystem system, float angle, Vector3 box = default)
    {
        system.Emitter = new Emitter { Angle = angle, Scale = box };
        return system;
    }

    public static ParticleSystem Flash(float size, float seconds, Color? color = null) => new()
    {
        Burst = 1,
        StartSize = size,
        StartSpeed = 0f,
        StartLifetime = seconds,
        StartColor = color ?? EffectLooks.Warm,
        ColorOverLifetime = EffectLooks.FadeOut,
        SharedMaterial = EffectLooks.Glow,
    };

    public static ParticleSystem Fireball(int count, float size, float seconds = 0.55f) => new()
    {
        Burst = count,
        StartSize = new(size * 0.32f, size * 0.6f),
        EndSize = 0.85f,
        StartSpeed = new(size * 0.7f, size * 2.3f),
        Drag = 4.5f,
        Gravity = -2f,
        StartLifetime = new(seconds * 0.55f, seconds),
        Emitter = Everywhere(size * 0.25f),
        ColorOverLifetime = EffectLooks.Fire,
        SharedMaterial = EffectLooks.Fireball,
        SortingOrder = 1,
    };

    public static ParticleSystem Smoke(int count, float size, float seconds = 1.3f) => new()
    {
        Burst = count,
        StartSize = new(size * 0.35f, size * 0.55f),
        EndSize = 1.8f,
        StartSpeed = new(size * 0.2f, size * 0.8f),
        Drag = 2f,
        Gravity = -2.4f,
        StartLifetime = new(seconds * 0.6f, seconds),
        Emitter = Everywhere(size * 0.3f),
        ColorOverLifetime = EffectLooks.Soot,
        SharedMaterial = EffectLooks.Cloud,
    };

    /// <summary>Soft clouds of one colour: dust, gas, steam.</summary>
    public static ParticleSystem Haze(int count, float size, float speed, float seconds, Color color) => new()
    {
        Burst = count,
        StartSize = new(size * 0.4f, size * 0.6f),
        EndSize = 2f,
        StartSpeed = new(speed * 0.4f, speed),
        Drag = 3f,
        Gravity = -0.7f,
        StartLifetime = new(seconds * 0.6f, seconds),
        Emitter = Everywhere(size * 0.15f),
        StartColor = color,
        ColorOverLifetime = EffectLooks.FadeInOut,
        SharedMaterial = EffectLooks.Cloud,
    };

    /// <param name="color">Null for glowing metal.</param>
    public static ParticleSystem Sparks(int count, float speed, float size = 0.16f, Color? color = null) => new()
    {
        Burst = count,
        StartSize = new(size * 0.7f, size * 1.3f),
        StartSpeed = new(speed * 0.4f, speed),
        Gravity = 12f,
        Drag = 1f,
        StartLifetime = new(0.18f, 0.42f),
        Look = ParticleLook.Stretched,
        Stretch = 0.06f,
        Emitter = Everywhere(0.1f),
        StartColor = color ?? Color.White,
        ColorOverLifetime = color == null ? EffectLooks.Sparks : EffectLooks.FadeOut,
        SharedMaterial = EffectLooks.Puff,
        SortingOrder = 2,
    };

    public static ParticleSystem Debris(int count, float speed, float size = 0.28f) => new()
    {
        Burst = count,
        StartSize = new(size * 0.5f, size),
        StartSpeed = new(speed * 0.5f, speed),
        Gravity = 20f,
        StartLifetime = new(0.5f, 0.9f),
        Emitter = Everywhere(0.2f),
        StartColor = Color.Hex("#4B403C"),
        SharedMaterial = EffectLooks.Puff,
    };

    /// <summary>Short streaks of fire along the forward axis.</summary>
    public static ParticleSystem Blaze(int count, float size, float angle = 16f) => new()
    {
        Burst = count,
        StartSize = new(size * 0.3f, size * 0.5f),
        EndSize = 0.5f,
        StartSpeed = new(size * 5f, size * 15f),
        StartLifetime = new(0.07f, 0.13f),
        ColorOverLifetime = EffectLooks.Sparks,
        SharedMaterial = EffectLooks.Puff,
        Look = ParticleLook.Stretched,
        Stretch = 0.07f,
        Emitter = new Emitter { Angle = angle },
        SortingOrder = 1,
    };

    /// <summary>A steady stream of flames along the forward axis.</summary>
    public static ParticleSystem Flames(float rate, float size, float speed, float seconds, float endSize = 0.35f) => new()
    {
        Rate = rate,
        StartSize = new(size * 0.6f, size),
        EndSize = endSize,
        StartSpeed = new(speed * 0.8f, speed),
        Drag = 1f,
        Gravity = -1.5f,
        StartLifetime = new(seconds * 0.6f, seconds),
        Emitter = new Emitter { Angle = 14f },
        ColorOverLifetime = EffectLooks.Flame,
        SharedMaterial = EffectLooks.Tongue,
        SortingOrder = 1,
        Look = ParticleLook.Stretched,
        Stretch = MathF.Min(0.45f, size / speed),
    };

    /// <summary>A steady stream of small bright dots that rise.</summary>
    public static ParticleSystem Motes(float rate, float size, Color color, float width) => new()
    {
        Rate = rate,
        StartSize = new(size * 0.6f, size),
        EndSize = 0.4f,
        StartSpeed = 0f,
        Gravity = -5f,
        StartLifetime = new(0.5f, 0.9f),
        Emitter = new Emitter { Scale = new Vector3(width, 0.4f, width) },
        StartColor = color,
        ColorOverLifetime = EffectLooks.FadeOut,
        SharedMaterial = EffectLooks.Puff,
        SortingOrder = 2,
    };

    /// <summary>Flakes that appear throughout a box and drift down.</summary>
    public static ParticleSystem Snowfall(Vector3 box) => new()
    {
        Rate = 130f,
        StartSize = new(0.14f, 0.26f),
        StartSpeed = new(1f, 3f),
        Gravity = 2f,
        Drag = 0.8f,
        StartLifetime = new(2.5f, 3.5f),
        Emitter = new Emitter { Scale = box, Angle = 180f },
        StartColor = Color.Hex("#F6F9FF"),
        ColorOverLifetime = EffectLooks.FadeInOut,
        SharedMaterial = EffectLooks.Puff,
    };

    /// <summary>A ring that expands over the ground to the given diameter.</summary>
    public static ParticleSystem ShockWave(float size, Color color, float seconds = 0.28f) => new()
    {
        Burst = 1,
        StartSize = size * 0.4f,
        EndSize = 2.6f,
        StartSpeed = 0f,
        StartLifetime = seconds,
        Look = ParticleLook.Lying,
        StartColor = color,
        ColorOverLifetime = EffectLooks.FadeOut,
        SharedMaterial = EffectLooks.Wave,
        SortingOrder = 1,
    };

    public static ParticleSystem Stain(float size, float seconds, Color? color = null) => new()
    {
        Burst = 1,
        StartSize = size,
        StartSpeed = 0f,
        StartLifetime = seconds,
        Look = ParticleLook.Lying,
        StartColor = color ?? Color.Hex("#33261F").WithAlpha(0.6f),
        ColorOverLifetime = EffectLooks.FadeOut,
        SharedMaterial = EffectLooks.Mark,
    };

    /// <summary>The particle systems of an explosion in the air.</summary>
    public static ParticleSystem[] Burst(float size) =>
        [Flash(size * 1.5f, 0.11f), Smoke(4, size), Fireball(8, size, 0.42f), Sparks(8, size * 4f, size * 0.07f)];

    /// <summary>The particle systems of an explosion on the ground. Its shock wave ends at the damage radius.</summary>
    public static ParticleSystem[] Blast(float size) =>
    [
        Flash(size * 1.25f, 0.12f), Smoke(6, size * 0.85f), Fireball(12, size * 0.85f), Sparks(12, size * 3.4f, size * 0.045f),
        Debris(8, size * 2.6f, size * 0.08f), ShockWave(size, EffectLooks.Aim), Stain(size * 0.8f, 2.4f),
    ];

    /// <summary>A fire that burns along the forward axis from a patch of the given width: flames, embers and a column of smoke.</summary>
    public static ParticleSystem[] Bonfire(float width)
    {
        var patch = new Vector3(width * 0.6f, width * 0.6f, 0f);
        var smoke = Smoke(0, width * 1.3f, 1.7f).Streaming(7f).Emitting(25f, patch);
        (smoke.StartSpeed, smoke.Drag) = (new(3.5f, 5f), 1.2f);
        return [Flames(34f, width * 0.68f, 2.8f, 0.55f).Emitting(18f, patch), smoke, Motes(7f, 0.14f, EffectLooks.Warm, width)];
    }

    private static Emitter Everywhere(float width) => new() { Scale = Vector3.One * width, Angle = 180f };
}
