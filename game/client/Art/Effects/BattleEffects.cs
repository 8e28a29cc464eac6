/*
 * Builds the particle effects for explosions, hits and muzzle flashes, and the continuous dust and
 * smoke of vehicles. Creating an instance builds the pools of its three effects up front: 12
 * explosions of five systems each, and 24 hits and 24 muzzle flashes of three each, 204 systems
 * together. Showing an effect later only replays pooled objects. Dust and Smoke instead attach one
 * system to the given vehicle and return it for the caller to control.
 */
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;
using Vek.Engine.Objects;
using Vek.Engine.Particles;

namespace Grimtread.Client.Art.Effects;

/// <summary>What flashes, burns, smokes and flies about. Short and bright, then gone.</summary>
public sealed class BattleEffects
{
    private static readonly Material Puff = new("puff");
    /// <summary>
    /// A separate material on the same shader as Puff, because setting _Softness on Puff itself
    /// would also change the flames, sparks and debris that share it.
    /// </summary>
    private static readonly Material Cloud = SoftPuff();
    private static readonly Material Glow = new("glow");

    private static readonly Gradient Fire = new(
        (0f, Color.Hex("#FFFBE6")), (0.14f, Color.Hex("#FFDC6A")), (0.4f, Color.Hex("#FF9A33")), (0.65f, Color.Hex("#D9522B")),
        (0.85f, Color.Hex("#5E4038")), (1f, Color.Hex("#4E413C").WithAlpha(0f)));

    /// <summary>
    /// Starts transparent and is densest at a tenth of the lifetime. Explosion smoke lives 0.9 to
    /// 1.6 seconds, so it peaks after 0.09 to 0.16 seconds, about when the 0.16 second flash ends,
    /// and does not hide the start of the blast.
    /// </summary>
    private static readonly Gradient Soot = new(
        (0f, Color.Hex("#3E3534").WithAlpha(0f)), (0.1f, Color.Hex("#463C3A").WithAlpha(0.75f)),
        (0.55f, Color.Hex("#7C6E65").WithAlpha(0.45f)), (1f, Color.Hex("#A59686").WithAlpha(0f)));

    private static readonly Gradient Sand = new(
        (0f, Color.Hex("#EAD0A0").WithAlpha(0.1f)), (0.12f, Color.Hex("#EAD0A0").WithAlpha(0.7f)),
        (0.5f, Color.Hex("#E3C692").WithAlpha(0.5f)), (1f, Color.Hex("#DDBE8A").WithAlpha(0f)));

    private static readonly Gradient Sparks = new(
        (0f, Color.Hex("#FFF6D0")), (0.5f, Color.Hex("#FFB545")), (1f, Color.Hex("#E2502A").WithAlpha(0f)));

    private static readonly Gradient Flash = new((0f, Color.Hex("#FFE9B0")), (1f, Color.Hex("#FF9A3C").WithAlpha(0f)));

    /// <summary>
    /// The layers end one after another: flash, sparks, fire, debris, then smoke after at most 1.6
    /// seconds. A thirteenth explosion within that time takes over the object of the first, so
    /// raise the count of 12 if more must overlap.
    /// </summary>
    public Effect Explosion { get; } = new("explosion", 12, static root =>
    {
        Add(
            root,
            new ParticleSystem
            {
                Burst = 1, StartSize = 7f, StartSpeed = 0f, StartLifetime = 0.16f, ColorOverLifetime = Flash, SharedMaterial = Glow,
            });
        Add(root, new ParticleSystem
        {
            Burst = 9, StartSize = new(1.1f, 1.9f), EndSize = 1.5f, StartSpeed = new(0.6f, 2.6f), Drag = 2f, Gravity = -2.2f,
            StartLifetime = new(0.9f, 1.6f),
            Emitter = Everywhere(1f), ColorOverLifetime = Soot, SharedMaterial = Cloud,
        });
        // Sorting order puts the fire at 1 above the smoke, which keeps the default, and the
        // sparks at 2 above both.
        Add(root, new ParticleSystem
        {
            Burst = 13, StartSize = new(0.9f, 1.9f), EndSize = 0.55f, StartSpeed = new(1f, 5f), Drag = 4f, Gravity = -2f,
            StartLifetime = new(0.35f, 0.65f),
            Emitter = Everywhere(0.7f), ColorOverLifetime = Fire, SharedMaterial = Puff, SortingOrder = 1,
        });
        Add(root, SparksFlying(20, 14f, 0.16f));
        // Debris falls under its positive gravity, whereas the negative values of the smoke and
        // fire make them rise.
        Add(root, new ParticleSystem
        {
            Burst = 12, StartSize = new(0.14f, 0.32f), StartSpeed = new(5f, 10f), Gravity = 20f, StartLifetime = new(0.5f, 0.9f),
            Emitter = Everywhere(0.2f), StartColor = Color.Hex("#4B403C"), SharedMaterial = Puff,
        });
    });

    public Effect Hit { get; } = new("hit", 24, static root =>
    {
        Add(root, new ParticleSystem
        {
            Burst = 4, StartSize = new(0.35f, 0.7f), EndSize = 0.3f, StartSpeed = new(1f, 3f), StartLifetime = new(0.12f, 0.2f),
            ColorOverLifetime = Fire,
            Emitter = Everywhere(0.1f), SharedMaterial = Puff, SortingOrder = 1,
        });
        Add(root, new ParticleSystem
        {
            Burst = 4, StartSize = new(0.4f, 0.7f), EndSize = 1.7f, StartSpeed = new(0.6f, 1.8f), Drag = 3f, Gravity = -1f,
            StartLifetime = new(0.35f, 0.6f),
            Emitter = Everywhere(0.1f), ColorOverLifetime = Sand, SharedMaterial = Cloud,
        });
        Add(root, SparksFlying(8, 9f, 0.1f));
    });

    /// <summary>
    /// The sparks and smoke leave in cones of 24 and 20 degrees instead of all around, so the
    /// rotation passed to Show decides where they fly.
    /// </summary>
    public Effect Muzzle { get; } = new("muzzle", 24, static root =>
    {
        Add(
            root,
            new ParticleSystem
            {
                Burst = 1, StartSize = 2.6f, StartSpeed = 0f, StartLifetime = 0.08f, ColorOverLifetime = Flash, SharedMaterial = Glow,
            });
        Add(root, new ParticleSystem
        {
            Burst = 5, StartSize = new(0.3f, 0.46f), EndSize = 0.5f, StartSpeed = new(6f, 15f), StartLifetime = new(0.06f, 0.11f),
            ColorOverLifetime = Sparks, SharedMaterial = Puff,
            Look = ParticleLook.Stretched, Stretch = 0.07f, Emitter = new Emitter { Angle = 24f }, SortingOrder = 1,
        });
        Add(root, new ParticleSystem
        {
            Burst = 3, StartSize = new(0.3f, 0.5f), EndSize = 2f, StartSpeed = new(1.5f, 4f), Drag = 4f, Gravity = -1f,
            StartLifetime = new(0.35f, 0.6f),
            Emitter = new Emitter { Angle = 20f }, ColorOverLifetime = Sand, SharedMaterial = Cloud,
        });
    });

    /// <summary>What wheels and tracks throw up; its owner sets the rate.</summary>
    public static ParticleSystem Dust(SceneObject vehicle, float width, float back) => Add(vehicle, new ParticleSystem
    {
        StartSize = new(0.5f, 0.85f), EndSize = 2.1f, StartSpeed = new(0.5f, 1.3f), Drag = 1.5f, Gravity = -0.5f,
        StartLifetime = new(0.55f, 1f),
        Emitter = new Emitter { Position = new Vector3(0f, 0.15f, -back), Scale = new Vector3(width, 0.1f, 0.4f), Angle = 50f },
        ColorOverLifetime = Sand, SharedMaterial = Cloud,
    });

    /// <summary>The smoke of a damaged engine.</summary>
    public static ParticleSystem Smoke(SceneObject vehicle, float back) => Add(vehicle, new ParticleSystem
    {
        PlaysAtOnce = false, Rate = 9f, StartSize = new(0.4f, 0.65f), EndSize = 2.6f, StartSpeed = new(0.2f, 0.6f), Gravity = -2.2f,
        Drag = 0.6f, StartLifetime = new(0.9f, 1.4f),
        Emitter = new Emitter { Position = new Vector3(0f, 1f, -back), Scale = new Vector3(0.5f, 0.1f, 0.3f), Angle = 60f },
        ColorOverLifetime = Soot, SharedMaterial = Cloud,
    });

    private static Material SoftPuff()
    {
        var cloud = new Material("puff") { Name = "cloud" };
        cloud.SetFloat("_Softness", 1f);
        return cloud;
    }

    /// <summary>
    /// The speed is an upper limit and the size a middle value: a hit's 9 and 0.1 give speeds from
    /// 3.6 to 9 and sizes from 0.07 to 0.13.
    /// </summary>
    private static ParticleSystem SparksFlying(int count, float speed, float size) => new()
    {
        Burst = count, StartSize = new(size * 0.7f, size * 1.3f), StartSpeed = new(speed * 0.4f, speed), Gravity = 12f, Drag = 1f,
        StartLifetime = new(0.2f, 0.5f),
        Look = ParticleLook.Stretched, Stretch = 0.06f, Emitter = Everywhere(0.1f), ColorOverLifetime = Sparks, SharedMaterial = Puff,
        SortingOrder = 2,
    };

    /// <summary>
    /// An angle of 180 sends particles in all directions; the width only sets the size of the
    /// region they start in.
    /// </summary>
    private static Emitter Everywhere(float width) => new() { Scale = Vector3.One * width, Angle = 180f };

    private static ParticleSystem Add(SceneObject root, ParticleSystem system)
    {
        // Bursts must wait for Effect.Show, or every pooled copy would go off when it is built.
        // This overrides whatever the caller set for the two properties; systems without a burst,
        // such as Dust and Smoke, keep their own values.
        if (system.Burst > 0)
            (system.PlaysAtOnce, system.Duration) = (false, 0f);

        return new SceneObject("particles", root.Transform).Add(system);
    }
}
